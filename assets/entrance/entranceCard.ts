/*
 * Builds the card of a challenge mode: a pressable root with a picture and name, a lock and two
 * lines of words on plates. Picture and name sit in the group `face`, which carries the
 * `GrayEffect`; lock and lines stay outside of that group.
 */
import { GrayEffect } from '#engine/effects/GrayEffect';
import { type NodeSpec, use } from '#engine/prefab/build';
import { CommonEntranceComponent } from '#module/entrance/items/CommonEntranceComponent';
import { caption, column, group, picture, pressable, share, skin, text } from '../component';

/**
 * Half of the row's width, for two cards side by side. The column of lines is 96 high, enough for
 * two plates of 44 and the gap of 6, which take 94.
 */
const WIDTH = share(2);

/** A line of white or coloured words on a dark plate. */
const line = (plate: string, name: string) =>
  skin(plate, 'pill', {
    size: [WIDTH - 28, 44],
    children: [text(name, '', { size: [WIDTH - 60, 34], fontSize: 22 })],
  });

/** A card that opens a challenge mode: a `CommonEntranceComponent`. */
export const entranceCard: NodeSpec = skin('entranceCard', 'cell_3', {
  size: [WIDTH, 400],
  parts: [use(CommonEntranceComponent), ...pressable()],
  children: [
    group('face', { parts: [use(GrayEffect)] }, [
      picture('glow', 'kit/glow', { size: [290, 290], y: 30, opacity: 150 }),
      picture('shade', 'kit/shadow', { size: [180, 42], y: -68 }),
      picture('img_bg', '', { size: [188, 188], y: 30 }),
      caption('name_lb', '', { size: [WIDTH - 24, 46], y: 160, fontSize: 32 }),
    ]),
    picture('lock', 'kit/lock', { size: [64, 64], x: 80, y: -40 }),
    column('lines', { size: [WIDTH, 96], y: -134, gap: 6, justify: 'end' }, [
      line('heidi_1', 'tip1_lb'),
      line('heidi_2', 'tip2_lb'),
    ]),
  ],
});
