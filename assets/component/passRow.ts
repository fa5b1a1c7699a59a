import { SelectFilterItemDataComponent } from '#component/ui/tabbar/SelectFilterItemDataComponent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import type { Component, ComponentClass } from '#engine/scene/Component';
import { GameSpine } from '#extension/game/GameSpine';
import { button, group, INNER, model, picture, rows, skin, text } from '../kit';
import { itemCell } from './itemCell';
import { shows } from './shows';

/** The side of a cell that the glow fits. */
const EFFECT = 126;
const [HEIGHT, RAIL, FREE, CELL, GAP] = [120, 92, 108, 84, 12];

/** A gift in a step of a pass: grey with a tick once it is taken, with a lock while it isn't paid for. */
export function passCell(name = 'passCell', side = CELL): NodeSpec {
  // It is drawn for the largest cells.
  const effect = model('effect', '', { scale: side / EFFECT });
  const cell = itemCell('reward', { side, tappable: true });
  const mark = picture('mark', '', {
    size: [38, 38],
    x: side / 2 - 12,
    y: side / 2 - 14,
    parts: [shows('chosenImg')],
  });
  return {
    name,
    size: [side, side],
    parts: [use(SelectFilterItemDataComponent, { sp_effect: link(effect, GameSpine) })],
    children: [
      effect,
      group('face', { size: [side, side], parts: [shows('setGrey')] }, [
        { ...cell, parts: [...(cell.parts ?? []), shows('vo')] },
      ]),
      mark,
    ],
  };
}

/**
 * A step of a pass: the level on its rail, what it brings to all, and on violet what it brings to those who have paid, with
 * the button that claims. `hasFree`: off for passes without a free side.
 */
export function passRow(
  name: string,
  component: ComponentClass<Component & { data: unknown }>,
  { hasFree = true, width = INNER }: { hasFree?: boolean; width?: number } = {},
): NodeSpec {
  const left = -width / 2;
  const paidX = left + RAIL + (hasFree ? FREE + GAP : 0);
  const paidWidth = width / 2 - paidX;
  const freeX = left + RAIL + FREE / 2;
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(component)],
    children: [
      skin('rail', 'veil', { size: [10, HEIGHT + GAP], x: left + RAIL / 2 - 6 }),
      picture('disc', 'kit/round_gold', { size: [64, 67], x: left + RAIL / 2 - 6 }),
      text('lb_id', '', { size: [54, 40], x: left + RAIL / 2 - 6, y: 3, fontSize: 26 }),
      // Without a free side it is the ground of the gifts.
      skin('img_bg', 'card', {
        size: hasFree ? [FREE, HEIGHT] : [paidWidth, HEIGHT],
        x: hasFree ? freeX : paidX + paidWidth / 2,
      }),
      rows('gp_rewards_free', {
        size: [CELL, CELL],
        x: freeX,
        cell: passCell(),
        horizontal: true,
        active: hasFree,
      }),
      hasFree && skin('paidGround', 'card_violet', { size: [paidWidth, HEIGHT], x: paidX + paidWidth / 2 }),
      rows('gp_rewards_buy', {
        size: [3 * CELL + 16, CELL],
        x: paidX + 14,
        anchor: [0, 0.5],
        cell: passCell(),
        horizontal: true,
        gap: 18,
      }),
      button('btn_get', '', {
        kind: 'green',
        size: [148, 76],
        x: width / 2 - 86,
        fontSize: 26,
        active: false,
      }),
    ],
  };
}
