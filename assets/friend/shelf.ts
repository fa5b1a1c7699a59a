import { type NodeSpec, use } from '#engine/prefab/build';
import { CanStory } from '#module/friend/items/CanStory';
import { ShelfCan } from '#module/friend/items/ShelfCan';
import { clip, group, picture, pressable, progressBar, richText, skin, text } from '../component';
import { WIDTH } from './rows';

const HEIGHT = 280;
const CAN_X = [-186, 0, 186];
const CAN_SIZE = [138, 161] as const;

/** A place for a can on the shelf. All of it can be tapped. */
const canPlace = (name: string, x: number): NodeSpec => ({
  name,
  x,
  size: [180, 268],
  parts: pressable(ShelfCan),
  children: [
    picture('can_glow', 'kit/glow_gold', { size: [220, 220], y: 44, active: false }),
    picture('can_icon', '', { size: CAN_SIZE, y: 42 }),
    picture('can_dot', 'kit/dot', { x: 58, y: 104, active: false }),
    progressBar('can_bar', { size: [150, 22], y: -82, kind: 'gold', active: false }),
    skin('can_timeBg', 'toast', { size: [172, 38], y: -114, active: false }),
    richText('can_time', '', { y: -114, fontSize: 18 }),
  ],
});

/** Shows in three pictures how to get a can. It lets touches through to the shelf below it. */
const story = group('gp_noCan', { size: [WIDTH, HEIGHT], parts: [use(CanStory)] }, [
  skin('storyGround', 'stage', { size: [WIDTH, HEIGHT] }),
  group('scene1', { x: -186, y: 24 }, [
    picture('shadow1', 'kit/shadow', { size: [80, 20], x: -66, y: -44 }),
    picture('rabbit', 'icon/rabbit-face', { size: [76, 76], x: -66, y: -8 }),
    picture('alarm', 'icon/red-exclamation-mark', { size: [34, 34], x: -66, y: 52 }),
    picture('dust', 'icon/dashing-away', { size: [40, 40], x: -8, y: -32 }),
    picture('shadow2', 'kit/shadow', { size: [110, 26], x: 52, y: -54 }),
    picture('loot', 'thing/can_3', { size: [62, 72], x: 58, y: 56, angle: -6 }),
    picture('thief', 'icon/fox', { size: [98, 98], x: 52, y: -8, angle: -4 }),
  ]),
  picture('step1', 'kit/arrow_next', { size: [36, 28], x: -62, y: 8 }),
  group('scene2', { x: 30, y: 24 }, [
    picture('shadow3', 'kit/shadow', { size: [150, 28], x: 10, y: -54 }),
    picture('guard', 'icon/fox', { size: [92, 92], x: -20, y: -8 }),
    picture('prey', 'thing/can_3', { size: [56, 65], x: 44, y: -20 }),
    picture('watch', 'icon/alarm-clock', { size: [58, 58], x: 12, y: 72 }),
  ]),
  picture('step2', 'kit/arrow_next', { size: [36, 28], x: 118, y: 8 }),
  group('scene3', { x: 208, y: 36 }, [
    picture('storyGlow', 'kit/glow_gold', { size: [220, 220] }),
    picture('treats', 'thing/can_3_open', { size: CAN_SIZE }),
  ]),
  skin('storyPlate', 'card_light', {
    size: [WIDTH - 24, 48],
    y: -106,
    children: [
      text('storyWords', 'PS:暂无罐头，可通过占领罐头获得!', { size: [WIDTH - 60, 36], fontSize: 22 }),
    ],
  }),
]);

/** The shelf with the up to three cans that the player holds. */
export const canShelf = (top: number): NodeSpec =>
  skin('gp_cans', 'stage', {
    top,
    center: [0, undefined],
    size: [WIDTH, HEIGHT],
    children: [
      picture('board', 'thing/can_board', { size: [552, 54], y: -66 }),
      ...CAN_X.map((x, i) => canPlace(`gp_can${i}`, x)),
      clip('storyWindow', { size: [WIDTH, HEIGHT], radius: 28 }, [story]),
    ],
  });
