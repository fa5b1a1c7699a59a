import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';
import type { Frame, Words } from '../rules';
import { angler } from './angler';
import { gate } from './gate';
import { fade, type Moment, pop, RAY_ANGLE, spin, stretch, TITLE_TIME } from './keys';
import { makeSkeleton } from './makeSkeleton';
import { crystal, miner } from './mine';
import { petStages } from './pets';
import { campfire, comfort, party, sparks, trophy, wordsLimb } from './verdict';

/** Source of a skeleton's pictures. */
export interface Painter {
  picture(name: Frame): Promise<Texture>;
  words(words: Words): Texture;
}

export type Stage = (painter: Painter) => Promise<SkeletonData>;

/**
 * The hero's journey during the player's absence. Its screen puts the hero on the bone `zhujue`, follows the events and
 * then repeats parts of the animation, the last of which ends at 5.6 s.
 */
const journey: Stage = async ({ picture }) =>
  makeSkeleton({
    bones: [
      { name: 'zhujue', x: -190 },
      { name: 'sign', parent: 'zhujue', y: 200 },
    ],
    limbs: [
      { slot: 'sign', bone: 'sign', texture: await picture('icon/red-exclamation-mark'), isHidden: true },
    ],
    events: ['paobu'],
    motions: {
      daiji: {
        bones: { sign: stretch([1.6, 0.2, 0.2], [1.8, 1.2, 1.2], [1.9, 1, 1], [5.6, 1, 1]) },
        slots: { sign: fade([0, 0], [1.6, 0], [1.7, 1], [2.3, 1], [2.5, 0], [5.6, 0]) },
        events: [
          { time: 0.1, name: 'paobu', string: '' },
          { time: 1.5, name: 'paobu', string: 'daiji' },
          { time: 1.6, name: 'paobu', string: 'tanhao' },
          { time: 2.5, name: 'paobu', string: 'paobu2' },
        ],
      },
    },
    other: 'daiji',
    box: [-360, -100, 720, 400],
  });

/** A banner that several screens share. Each shows the bones of its own words and guests. */
const workDone: Stage = async ({ picture, words }) => {
  const title = (slot: string, text: string) => ({
    slot,
    bone: slot,
    texture: words({ text, look: 'title' }),
  });
  const guest = async (slot: string, name: Frame) => ({
    slot,
    bone: slot,
    texture: await picture(name),
    width: 150,
    height: 150,
  });
  const limbs = [
    { slot: 'rays', bone: 'rays', texture: await picture('kit/rays'), width: 640, height: 640 },
    await guest('chongwu', 'icon/paw-prints'),
    await guest('juese', 'icon/trophy'),
    await guest('yugang', 'icon/tropical-fish'),
    title('zi', '打工完成'),
    title('tupochenggong', '突破成功'),
    title('zi_lianmengshengli', '联盟胜利'),
    title('zi_zhangjietongguan', '章节通关'),
  ];
  return makeSkeleton({
    bones: limbs.map(({ slot }) => ({ name: slot, y: /^(chong|jue|yu)/.test(slot) ? 130 : 0 })),
    limbs,
    motions: {
      play: {
        bones: {
          ...Object.fromEntries(limbs.map(({ slot }) => [slot, pop])),
          rays: spin(TITLE_TIME, RAY_ANGLE / 4),
        },
      },
    },
    other: 'play',
    box: [-320, -320, 640, 640],
  });
};

/** Maximum width of a warning's words at their largest. */
const MAX_WORDS_WIDTH = 700;

/**
 * Warns of a large enemy: a red light pulses behind the words. The screen hangs the enemy's silhouette on the bone
 * `head`.
 */
const alarm =
  (text: string): Stage =>
  async (painter) => {
    const words = wordsLimb(painter.words({ text, look: 'alarm' }), 1);
    // The words start enlarged, but never wider than the screen.
    const startScale = Math.min(1.5, MAX_WORDS_WIDTH / words.width);
    const beats = [0.3, 0.6, 0.9, 1.2, 1.5, 1.8, 2].map((time, i): Moment => [time, i % 2 ? 0.45 : 0.9]);
    const glow = { texture: await painter.picture('kit/glow'), width: 1100, height: 1100, color: 'e0402c' };
    return makeSkeleton({
      bones: [
        { name: 'glow', y: 90 },
        { name: 'head', y: 97 },
        { name: 'words', y: -230 },
      ],
      limbs: [{ slot: 'glow', bone: 'glow', ...glow }, words],
      motions: {
        play: {
          bones: {
            head: stretch([0, 0.8, 0.8], [2, 1.04, 1.04]),
            words: stretch([0.25, startScale, startScale], [0.4, 1, 1]),
          },
          slots: { glow: fade([0, 0.2], ...beats), words: fade([0, 0], [0.25, 0], [0.34, 1]) },
        },
      },
      other: 'play',
      box: [-320, -320, 640, 640],
    });
  };

/** Skeletons whose screens rely on their bones, slots or events, by the last part of their path. */
export const stages: readonly (readonly [RegExp, Stage])[] = [
  [/^LXCG_01$/, journey],
  [/^ui_dagongwancheng_01$/, workDone],
  [/^ui_tiaozhanchenggong_01$/, trophy],
  [/^ui_tiaozhanchenggong_02$/, sparks],
  [/^ui_tiaozhanshibai_1$/, comfort],
  [/^ui_tongguanla_1_01$/, party],
  [/^ui_tiaozhanshibai_2$/, campfire],
  [/^kuanggong_01$/, miner],
  [/^canyon_gate$/, gate],
  [/^common_diaoyu_01$/, angler],
  ...petStages,
  ...(['green', 'blue', 'purple', 'gold', 'red'] as const).map(
    (color, i) => [new RegExp(`^commom_shuijing_0${i + 1}$`), crystal(`thing/crystal_${color}`)] as const,
  ),
  [/^ui_BOSSlaixi_|^ui_shenyuanmigong_jg$/, alarm('BOSS来袭')],
  [/^ui_fangyutai_/, alarm('水晶塔')],
];
