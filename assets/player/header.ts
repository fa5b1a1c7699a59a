import type { NodeSpec } from '#engine/prefab/build';
import { use } from '#engine/prefab/build';
import { PlayerHeader } from '#module/player/items/PlayerHeader';
import { caption, card, group, INNER, look, picture, playerHead, progressBar, text } from '../component';
import { shows } from '../component/shows';

const HEIGHT = 258;
const LEFT = 178;
const HEAD = 140;
/** From the middle of the first line down. */
const [FIRST_LINE, LINE] = [70, 36];
const CAPTION = 116;

const facts = [
  ['lb_fightCap', '战力：'],
  ['lb_riskPass', '最高通关：'],
  ['lb_guildName', '联盟：'],
  ['lb_server', '区服：'],
  ['lb_id', 'ID：'],
] as const;

function line(name: string, caption: string, place: number): NodeSpec {
  const width = INNER - LEFT - 20;
  return group(`${name}Line`, { size: [width, LINE], top: FIRST_LINE + place * LINE, left: LEFT }, [
    text(`${name}Caption`, caption, {
      size: [CAPTION, 32],
      left: 0,
      align: 'left',
      fontSize: 22,
      color: look.quiet,
    }),
    text(name, '', { size: [width - CAPTION - 8, 32], left: CAPTION + 8, align: 'left', fontSize: 22 }),
  ]);
}

/** Below the signed-in player's head: the way to the next level. */
export function levelProgress(): NodeSpec {
  const size = [HEAD, 28] as const;
  const bar = progressBar('expProgress', { size, y: -HEAD / 2 - 40 });
  const numbers = caption('expText', '', { size: [HEAD - 12, 28], fontSize: 20 });
  numbers.parts = [...(numbers.parts ?? []), shows('expText')];
  return {
    ...bar,
    parts: [...(bar.parts ?? []), shows('expProgress')],
    children: [...(bar.children ?? []), numbers],
  };
}

/**
 * Who a player is: head, name and five facts. `buttons` stand at the head and behind the name, `headParts` are bound to
 * the head's record.
 */
export const playerHeader = (
  buttons: NodeSpec['children'] = [],
  headParts: NodeSpec['children'] = [],
): NodeSpec => {
  const head = playerHead('playerHead', { size: [HEAD, HEAD], left: 20, top: 24 });
  const header = card('playerHeader', { size: [INNER, HEIGHT] }, [
    { ...head, children: [...(head.children ?? []), ...headParts] },
    picture('img_frame', '', { size: [58, 58], left: 2, top: 4, angle: 14 }),
    text('lb_name', '', {
      size: [INNER - LEFT - 100, 42],
      left: LEFT,
      top: 20,
      align: 'left',
      fontSize: look.type.large,
    }),
    ...facts.map(([name, caption], place) => line(name, caption, place)),
    ...buttons,
  ]);
  return { ...header, parts: [...(header.parts ?? []), use(PlayerHeader)] };
};
