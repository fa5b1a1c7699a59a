import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import type { DuelNames } from '#module/battle/items/DuelItem';
import {
  emptyView,
  INNER,
  iconButton,
  look,
  type Place,
  picture,
  richText,
  skin,
  text,
  wideList,
} from '../kit';
import { fullPanel } from './frames';
import { playerHead } from './playerHead';

const HEIGHT = 144;
const HEAD_SIDE = 80;

/**
 * A fight of two players that can be watched again, for a `DuelItem`. Its ground is bright on the left and dark on the
 * right, so a defeat of the left player mirrors it.
 */
export function duelRow(row: string, names: DuelNames, width = INNER): NodeSpec {
  const side = (i: 0 | 1): NodeSpec['children'] => {
    const direction = i ? 1 : -1;
    const head: Place = { x: direction * (width / 2 - HEAD_SIDE / 2 - 12), y: 14 };
    const words = { x: direction * (width / 2 - 184), size: [168, 34] } as const;
    return [
      playerHead(names.heads[i], { ...head, size: [HEAD_SIDE, HEAD_SIDE] }),
      picture(i ? 'rightResultImg' : 'leftResultImg', '', { x: head.x, y: -44, scale: 0.84 }),
      // English names are long: they take a second line.
      text(names.names[i], '', { ...words, size: [168, 56], y: 31 }),
      skin('scorePill', 'pill', { x: words.x, y: -18, size: [170, 40] }),
      richText(names.scores[i], '', { x: words.x, y: -18, fontSize: 20, color: '#f5c84c' }),
    ];
  };
  return {
    name: row,
    size: [width, HEIGHT],
    children: [
      skin('itemBg', 'duel', { size: [width, HEIGHT] }),
      ...(side(0) ?? []),
      ...(side(1) ?? []),
      iconButton(names.replay, 'kit/round', {
        y: 12,
        pictureSize: [62, 66],
        children: [picture('film', 'icon/film-frames', { size: [36, 36], y: 2 })],
      }),
      text('battleDate', '', { y: -54, size: [260, 28], fontSize: look.type.small, color: look.quiet }),
    ],
  };
}

/** The panel with the player's past fights of a mode. `cell` fills its rows. */
export const duelPanel = (
  name: string,
  cell: ComponentClass & { readonly names: DuelNames },
  hint: string,
): NodeSpec =>
  fullPanel(name, '战斗记录', [
    wideList('recordList', {
      top: 72,
      bottom: 32,
      cell: withParts(duelRow('record', cell.names), use(cell)),
      empty: emptyView('还没有对战记录', { icon: 'icon/crossed-swords', hint }),
    }),
  ]);
