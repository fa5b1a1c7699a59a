/*
 * Builds a cell whose texts and item picture start empty and whose tick starts hidden, leaving
 * just the card to see until they are filled.
 */
import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView8Component } from '#module/activity/items/ActView8Component';
import { caption, picture, skin, text } from '../kit';

/**
 * Shared by cell and card. Half the height is 68, so `itemNum`, reaching down to -48 - 16 = -64,
 * stays inside.
 */
const SIZE: readonly [number, number] = [112, 136];

/** A day of a calendar, five in a row. Its `ActView8Component` takes a `DayRecord`. */
export const dayCell = (name: string): NodeSpec => ({
  name,
  size: SIZE,
  parts: [use(ActView8Component)],
  children: [
    skin('itemBg', 'card', { size: SIZE }),
    text('dayTips', '', { size: [100, 30], y: 48, fontSize: 22 }),
    picture('itemIcon', '', { size: [60, 60], y: 1 }),
    caption('itemNum', '', { size: [100, 32], y: -48, fontSize: 24 }),
    picture('getImg', 'kit/tick', { size: [44, 44], x: 24, y: 4, active: false }),
  ],
});
