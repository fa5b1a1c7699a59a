import type { Frame } from '../rules';
import { fade, move, spin, stretch, turn } from './keys';
import { type Limb, type Motion, makeSkeleton } from './makeSkeleton';
import type { Stage } from './staged';

/** Size of a pet's workplace. Its lower edge is at the origin, and the screen puts the pet in front. */
const [WIDTH, HEIGHT] = [576, 514];

interface Tool {
  readonly picture: Frame;
  readonly side: number;
  readonly x: number;
  readonly y: number;
  /** Timelines of the tool's bone. */
  readonly motion: object;
}

const workplace =
  (ground: Frame, tools: readonly Tool[]): Stage =>
  async ({ picture }) => {
    const limbs: Limb[] = [
      {
        slot: 'ground',
        bone: 'root',
        texture: await picture(ground),
        y: HEIGHT / 2,
        width: WIDTH,
        height: HEIGHT,
      },
    ];
    for (const [i, { picture: name, side }] of tools.entries()) {
      const slot = `tool${i}`;
      limbs.push({ slot, bone: slot, texture: await picture(name), width: side, height: side });
    }
    const daiji: Motion = { bones: Object.fromEntries(tools.map(({ motion }, i) => [`tool${i}`, motion])) };
    return makeSkeleton({
      bones: tools.map(({ x, y }, i) => ({ name: `tool${i}`, x, y })),
      limbs,
      motions: { daiji },
      other: 'daiji',
      box: [-WIDTH / 2, 0, WIDTH, HEIGHT],
    });
  };

const falls = move([0, 0, 0], [0.7, 0, -46], [0.71, 0, 0]);

/** Seconds until the net falls, until it has landed, and until the capture is over. */
const [NET_FALL, NET_LANDING, CAPTURE_END] = [0.4, 0.64, 1];

/** A net comes down, and a title announces the capture. */
const capture: Stage = async ({ picture, words }) =>
  makeSkeleton({
    bones: [{ name: 'net' }, { name: 'words', y: 400 }],
    limbs: [
      { slot: 'net', bone: 'net', texture: await picture('thing/pet_net'), width: 640, height: 416 },
      { slot: 'words', bone: 'words', texture: words({ text: '抓捕成功', look: 'title' }) },
    ],
    motions: {
      play: {
        bones: {
          net: {
            ...move([0, 60, 900], [NET_FALL, 60, 900], [NET_LANDING, 60, 0], [CAPTURE_END, 60, 0]),
            ...turn([0, 18], [NET_FALL, 18], [NET_LANDING, 0], [CAPTURE_END, 0]),
          },
          words: stretch(
            [NET_LANDING, 0.3, 0.3],
            [0.82, 1.16, 1.16],
            [0.92, 0.96, 0.96],
            [CAPTURE_END, 1, 1],
          ),
        },
        slots: { words: fade([0, 0], [NET_LANDING, 0], [0.72, 1], [CAPTURE_END, 1]) },
      },
    },
    other: 'play',
    box: [-320, -220, 640, 760],
  });

/** The captured pet: a cat that waits cheerfully under the falling net, then wears a helmet and weeps. */
const prisoner: Stage = async ({ picture }) =>
  makeSkeleton({
    bones: [{ name: 'body' }, { name: 'tear', parent: 'body', x: -58, y: 118 }],
    limbs: [
      { slot: 'shadow', bone: 'root', texture: await picture('kit/shadow'), width: 300, height: 64 },
      {
        slot: 'face',
        bone: 'body',
        texture: await picture('icon/cat-face'),
        y: 132,
        width: 280,
        height: 280,
      },
      {
        slot: 'helmet',
        bone: 'body',
        texture: await picture('thing/pet_helmet'),
        isHidden: true,
        y: 262,
        width: 196,
        height: 109,
      },
      {
        slot: 'tear',
        bone: 'tear',
        texture: await picture('icon/droplet'),
        isHidden: true,
        width: 46,
        height: 46,
      },
    ],
    motions: {
      daiji: {
        bones: {
          body: stretch(
            [0, 1, 1],
            [0.2, 0.97, 1.05],
            [NET_FALL, 1, 1],
            [NET_LANDING, 1.2, 0.72],
            [0.8, 0.97, 1.05],
            [CAPTURE_END, 1, 1],
          ),
        },
        slots: { helmet: fade([0, 0], [NET_LANDING, 0], [0.7, 1], [CAPTURE_END, 1]) },
      },
      kuqi: {
        bones: {
          body: {
            ...turn([0, 0], [0.4, 1.5], [1.2, -1.5], [1.6, 0]),
            ...stretch([0, 1, 1], [0.8, 1.02, 0.97], [1.6, 1, 1]),
          },
          tear: move([0, 0, 0], [0.5, 0, 0], [1.5, -6, -96], [1.6, 0, 0]),
        },
        slots: { helmet: fade([0, 1], [1.6, 1]), tear: fade([0, 0], [0.4, 1], [1.3, 1], [1.5, 0], [1.6, 0]) },
      },
    },
    other: 'daiji',
    box: [-150, 0, 300, 320],
  });

export const petStages: readonly (readonly [RegExp, Stage])[] = [
  [/^ui_zhuabuchenggong_01$/, capture],
  [/^zhuabu_chongwu$/, prisoner],
  [
    /^qingjing_02$/,
    workplace('thing/work_mine', [
      {
        picture: 'icon/pick',
        side: 118,
        x: 92,
        y: 176,
        motion: turn([0, 0], [0.4, 34], [0.62, -26], [0.9, 0]),
      },
    ]),
  ],
  [
    /^qingjing_03$/,
    workplace('thing/work_field', [
      { picture: 'icon/basket', side: 92, x: 92, y: 106, motion: turn([0, -4], [0.8, 4], [1.6, -4]) },
    ]),
  ],
  [
    /^qj_06$/,
    workplace('thing/work_room', [
      { picture: 'thing/work_wheel', side: 312, x: -28, y: 218, motion: spin(1.2, -60) },
      { picture: 'icon/coin', side: 34, x: 164, y: 178, motion: falls },
    ]),
  ],
];
