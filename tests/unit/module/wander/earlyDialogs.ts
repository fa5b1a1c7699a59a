import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { Node } from '#engine/scene/Node';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';
import { tapAt } from '../common/view/stage';
import { screenNow, textsIn } from './screen';
import { type Target, targets } from './targets';
import type { WholeGame } from './WholeGame';

/** Seconds after which a dialog has heard of every answer that was on its way. */
const ANSWER_TIME = 5;
/**
 * Screens that show the strength of other players, which grows meanwhile, or battles, which go on. The bag keeps the chosen
 * place, so a changed thing may have left it to another one.
 */
const IGNORED = /^OtherPlayer|^GuildApplication|Rank|Battle|^BagView contentNode/;

/**
 * Opens a dialog before an answer, and again after it. Returns what the first one still shows then if the second one
 * shows other numbers.
 */
export async function findOldDialog(game: WholeGame, opener: Target): Promise<string | undefined> {
  const early = await lookInto(game, opener);
  const late = early && (await lookInto(game, opener));
  // Other words belong to another thing, and some numbers change by themselves.
  if (!late || late === early || lookOf(late) !== lookOf(early)) return undefined;
  if (late !== (await lookInto(game, opener))) return undefined;
  return `${opener.name} opens a dialog before an answer: it shows ${early} instead of ${late}`;
}

/** Opens a dialog anew, and returns the numbers that it shows some seconds later if it is still open. */
async function lookInto(game: WholeGame, opener: Target): Promise<string | undefined> {
  const { name, at } = opener;
  const isBack = () => name.startsWith(`${screenNow()} `);
  for (const cover of [...UIMgr.Ins.place.covers].reverse()) {
    if (!isBack()) UIMgr.Ins.close(cover.name, false);
  }
  await game.pass(0.4);
  const isOpener = (other: Target) =>
    other.key === opener.key && other.text === opener.text && other.at.x === at.x && other.at.y === at.y;
  if (IGNORED.test(name) || !targets().some(isOpener)) return undefined;
  tapAt(at, clock.now() / 1000);
  await game.pass(0.4);
  const screen = screenNow();
  if (isBack() || IGNORED.test(screen)) return undefined;
  await game.pass(ANSWER_TIME);
  // After the answer, a tap that had to wait for it may have ordered more.
  while (game.line.isWaiting) await game.pass(1);
  // The answer may have opened a window with rewards above it.
  const view = UIMgr.Ins.getView(screen);
  return view && amountsIn(view.root);
}

/** The texts with numbers, except times and what the player owns. Reused list cells may have changed places. */
function amountsIn(root: Node): string {
  const owned = new Set(
    root.getComponentsInChildren(ResourceBarComponent).flatMap(({ node }) => textsIn(node)),
  );
  return textsIn(root)
    .filter((text) => /\d/.test(text) && !/\d\s*[:：天时分秒]/.test(text) && !owned.has(text))
    .sort()
    .join(' | ');
}

/** The texts without their numbers. Lists with other rows differ. */
const lookOf = (amounts: string): string =>
  amounts
    .replace(/[\d.]+/g, '')
    .split(' | ')
    .sort()
    .join();
