import { screens } from '#dev/screens';
import { settle } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { TextComponent } from '#engine/text/TextComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { cellOf } from '#framework/view/list/Cell';
import { UIMgr } from '#framework/view/UIMgr';
import { ReconnectMgr } from '#module/net/ReconnectMgr';
import { OnNewDayP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { seededRandom } from '../../server/seededRandom';
import { root, tapAt } from '../common/view/stage';
import { newPlayers } from './newPlayers';
import { textsIn } from './screen';
import { targets } from './targets';
import { WholeGame } from './WholeGame';

/** Seconds between two frames. One answer arrives in each. */
const FRAME_TIME = 0.2;
/** Number of frames before and after a load in which something must be drawn to count as steady. */
const STEADY_FRAMES = 5;
/** Number of frames after which a load counts as endless. */
const MAX_FRAMES = 1000;
/** Number of loads after which a change is no chance. */
const TRIES = 4;
/** Number of frames in which things may change by themselves. A load takes about as many. */
const CONTROL_FRAMES = 80;

/** Names of nodes that show battles, which go on while data load. */
const BATTLES = /^battle_(layer|pve_view)$/;

const ignore = () => {};
const withoutNumbers = (text: string) => text.replace(/\d+/g, '#');

/**
 * All drawn texts and pictures, with the names of their ancestors. The key also holds the place, and the texts in the same
 * row of a list: another opponent may have the same level.
 */
function drawnNow(): Map<string, string> {
  // Answers may have come since the last frame.
  settle();
  const found = new Map<string, string>();
  const visit = (node: Node, above: string, rowAbove: string) => {
    if (!node.active || !node.drawn || BATTLES.test(node.name)) return;
    const path = `${above}/${node.name}`;
    const row = cellOf(node) ? textsIn(node).join() : rowAbove;
    const text = node.getComponent(TextComponent);
    const sprite = node.getComponent(GameSprite);
    const content = text?.enabled ? text.string : sprite?.enabled ? sprite.source : '';
    if (content) {
      const { x, y } = node.toWorld();
      const name = `${path} "${content}"`;
      found.set(`${name} ${Math.round(x)},${Math.round(y)} ${row}`, name);
    }
    for (const child of node.children) visit(child, path, row);
  };
  for (const layer of root?.children ?? []) visit(layer, '', '');
  return found;
}

/** What has been drawn in each of the next frames. */
async function steadyNow(game: WholeGame): Promise<Map<string, string>> {
  const steady = drawnNow();
  for (let i = 1; i < STEADY_FRAMES; i++) {
    await game.pass(FRAME_TIME);
    const now = drawnNow();
    for (const key of steady.keys()) if (!now.has(key)) steady.delete(key);
  }
  return steady;
}

/** Lists what vanishes or moves for a moment until `isOver`, without numbers, as an amount may have changed at the next look. */
async function changesUntil(game: WholeGame, isOver: () => boolean): Promise<Set<string>> {
  const before = await steadyNow(game);
  const missing = new Set<string>();
  let frames = 0;
  do {
    if (++frames > MAX_FRAMES) throw new Error('The data never arrive');
    await game.pass(FRAME_TIME);
    const now = drawnNow();
    for (const key of before.keys()) if (!now.has(key)) missing.add(key);
  } while (!isOver());
  await game.pass(1);
  const after = await steadyNow(game);
  const back = [...missing].filter((key) => after.has(key));
  return new Set(back.map((key) => withoutNumbers(before.get(key) ?? '')));
}

/**
 * Lists what isn't drawn as before and after while `load` lets the client load its data anew. What also changes by itself
 * doesn't count.
 */
export async function blinks(game: WholeGame, load: () => void): Promise<string[]> {
  const changesOf = async () => {
    game.line.delay = FRAME_TIME;
    load();
    const changes = await changesUntil(game, () => !game.line.isWaiting);
    game.line.delay = 0;
    return changes;
  };
  let found = [...(await changesOf())];
  for (let i = 1; i < TRIES && found.length; i++) {
    let frames = 0;
    const natural = await changesUntil(game, () => ++frames > CONTROL_FRAMES);
    const again = await changesOf();
    found = found.filter((change) => again.has(change) && !natural.has(change));
  }
  return found;
}

/**
 * Opens each screen with its tabs, lets the client load all data anew, and lists what blinks. It loads as after a reconnect
 * and as at midnight by turns.
 */
export async function findBlinks(
  standing: keyof typeof newPlayers,
  names = screens.names(),
): Promise<string[]> {
  const game = await WholeGame.open(Date.UTC(2026, 0, 15, 4), seededRandom(1), () => {});
  newPlayers[standing](game.testPlayer.player);
  await game.login();
  await game.pass(5);
  const reconnect = () => ReconnectMgr.Ins.refresh(ignore, ignore);
  const beginDay = () => game.testPlayer.player.push(new OnNewDayP_PlayerInfo_S2C());
  const problems = new Map<string, string>();
  let checks = 0;
  const check = async (place: string) => {
    const load = checks++ % 2 ? beginDay : reconnect;
    // Lower screens still show what has been found there.
    for (const change of await blinks(game, load)) problems.set(change, problems.get(change) ?? place);
  };
  /** Tabs that have been tapped. Many screens have the same. */
  const tapped = new Set<string>();
  for (const screen of names) {
    for (const { name } of UIMgr.Ins.place.covers) UIMgr.Ins.close(name, false);
    await game.pass(0.4);
    // Some screens need things that the player doesn't have.
    screens.open(screen).catch(ignore);
    await game.pass(3);
    await check(screen);
    for (;;) {
      const tab = targets().find(({ kind, key }) => /tab/i.test(kind) && !tapped.has(key));
      if (!tab) break;
      tapped.add(tab.key);
      tapAt(tab.at);
      await game.pass(1);
      await check(`${screen}, ${tab.text}`);
    }
  }
  game.close();
  return [...problems].map(([change, place]) => `${place}: ${change}`);
}
