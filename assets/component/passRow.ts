import { SelectFilterItemDataComponent } from '#component/ui/tabbar/SelectFilterItemDataComponent';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { link, type NodeSpec, use, withParts } from '#engine/prefab/build';
import type { Component, ComponentClass } from '#engine/scene/Component';
import { GameSpine } from '#extension/game/GameSpine';
import { button, group, INNER, model, picture, rows, skin, text } from '../kit';
import { itemCell } from './itemCell';
import { shows } from './shows';

/** Side of the cell for which the glow is drawn. */
const GLOW_CELL_SIDE = 126;
const HEIGHT = 120;
const RAIL_WIDTH = 92;
const FREE_WIDTH = 108;
const CELL_SIDE = 84;
const GAP = 12;

/** A reward in a level of a pass: grey with a tick once it is taken, with a lock while it isn't paid for. */
export function passCell(name = 'passCell', side = CELL_SIDE): NodeSpec {
  const effect = model('effect', '', { scale: side / GLOW_CELL_SIDE });
  // A tap on a reward shows its details. It is no tap on the row, which may open the purchase.
  const cell = withParts(itemCell('reward', { side, tappable: true }), use(BlockInputEvents));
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
      group('face', { size: [side, side], parts: [shows('setGrey')] }, [withParts(cell, shows('vo'))]),
      mark,
    ],
  };
}

/**
 * A level of a pass: its number on a rail, its free reward, and on violet the rewards for players who have paid, with
 * the claim button. `hasFree`: off for passes without free rewards.
 */
export function passRow(
  name: string,
  component: ComponentClass<Component & { data: unknown }>,
  { hasFree = true, width = INNER }: { hasFree?: boolean; width?: number } = {},
): NodeSpec {
  const left = -width / 2;
  const paidX = left + RAIL_WIDTH + (hasFree ? FREE_WIDTH + GAP : 0);
  const paidWidth = width / 2 - paidX;
  const freeX = left + RAIL_WIDTH + FREE_WIDTH / 2;
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(component)],
    children: [
      skin('rail', 'veil', { size: [10, HEIGHT + GAP], x: left + RAIL_WIDTH / 2 - 6 }),
      picture('disc', 'kit/round_gold', { size: [64, 67], x: left + RAIL_WIDTH / 2 - 6 }),
      text('lb_id', '', { size: [54, 40], x: left + RAIL_WIDTH / 2 - 6, y: 3, fontSize: 26 }),
      // Without free rewards it is the ground of the paid ones.
      skin('img_bg', 'card', {
        size: hasFree ? [FREE_WIDTH, HEIGHT] : [paidWidth, HEIGHT],
        x: hasFree ? freeX : paidX + paidWidth / 2,
      }),
      rows('gp_rewards_free', {
        size: [CELL_SIDE, CELL_SIDE],
        x: freeX,
        cell: passCell(),
        horizontal: true,
        active: hasFree,
      }),
      hasFree && skin('paidGround', 'card_violet', { size: [paidWidth, HEIGHT], x: paidX + paidWidth / 2 }),
      rows('gp_rewards_buy', {
        size: [3 * CELL_SIDE + 16, CELL_SIDE],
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
