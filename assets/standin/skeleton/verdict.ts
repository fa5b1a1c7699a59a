import type { Texture } from 'pixi.js';
import type { Frame } from '../rules';
import { fade, type Moment, move, pop, stretch } from './keys';
import { type Limb, makeSkeleton } from './makeSkeleton';
import type { Stage } from './staged';

/** Heights of the words and the sign above the screen's origin, after a victory and after a defeat. */
const VICTORY_Y = { words: -16, sign: 138 };
const DEFEAT_Y = { words: -96, sign: 94 };
const BOX = [-330, -330, 660, 660] as const;
/** Titles are drawn 76 high and shown 96 high. */
const TITLE_SCALE = 96 / 76;
const MAX_WORDS_WIDTH = 620;

/** The words of a result, shrunk where a language's text would be too wide. */
export function wordsLimb(texture: Texture, scale: number): Limb & { width: number } {
  const factor = Math.min(scale, MAX_WORDS_WIDTH / texture.width);
  return {
    slot: 'words',
    bone: 'words',
    texture,
    width: texture.width * factor,
    height: texture.height * factor,
  };
}

/** A sign on a golden light, with words at a height of their own. */
const triumph =
  (sign: Frame, text: string, y: typeof VICTORY_Y): Stage =>
  async ({ picture, words }) =>
    makeSkeleton({
      bones: [
        { name: 'sign', y: y.sign },
        { name: 'words', y: y.words },
      ],
      limbs: [
        { slot: 'light', bone: 'sign', texture: await picture('kit/glow_gold'), width: 480, height: 480 },
        { slot: 'sign', bone: 'sign', texture: await picture(sign), width: 200, height: 200 },
        wordsLimb(words({ text, look: 'title' }), TITLE_SCALE),
      ],
      motions: {
        play: { bones: { sign: pop, words: pop }, slots: { words: fade([0, 0], [0.1, 1], [0.45, 1]) } },
      },
      other: 'play',
      box: BOX,
    });

export const trophy = triumph('icon/trophy', '挑战成功', VICTORY_Y);
/** A chapter is passed. The screen closes by itself. */
export const party = triumph('icon/party-popper', '通关啦', { words: 0, sign: 154 });

/** Places and sizes of the sparks around the trophy. */
const sparkPlaces = [
  [-150, 182, 48],
  [132, 218, 36],
  [160, 142, 54],
  [-122, 86, 34],
] as const;

export const sparks: Stage = async ({ picture }) => {
  const texture = await picture('icon/sparkles');
  const bones = sparkPlaces.map(([x, y], i) => ({ name: `spark${i}`, x, y }));
  /** Each spark shrinks at its turn. The loop ends as it begins. */
  const twinkle = (turn: number) =>
    stretch(
      ...[0, 1, 2, 3, 4].map((step): Moment => [step * 0.4, ...bothAxes(step % 4 === turn ? 0.55 : 1)]),
    );
  return makeSkeleton({
    bones,
    limbs: sparkPlaces.map(([, , side], i) => ({
      slot: `spark${i}`,
      bone: `spark${i}`,
      texture,
      width: side,
      height: side,
    })),
    motions: { play: { bones: Object.fromEntries(bones.map(({ name }, i) => [name, twinkle(i)])) } },
    other: 'play',
    box: BOX,
  });
};

const bothAxes = (size: number): [number, number] => [size, size];

/** Defeat: a tent to rest in, which only rises into place. */
export const comfort: Stage = async ({ picture, words }) => {
  const clear = fade([0, 0], [0.25, 1]);
  return makeSkeleton({
    bones: [
      { name: 'all' },
      { name: 'sign', parent: 'all', y: DEFEAT_Y.sign },
      { name: 'words', parent: 'all', y: DEFEAT_Y.words },
    ],
    limbs: [
      { slot: 'tent', bone: 'sign', texture: await picture('icon/camping'), width: 240, height: 240 },
      wordsLimb(words({ text: '挑战失败', look: 'lost' }), 1),
    ],
    motions: {
      play: { bones: { all: move([0, 0, -40], [0.25, 0, 0]) }, slots: { tent: clear, words: clear } },
    },
    other: 'play',
    box: BOX,
  });
};

/** Light of the campfire at the tent. */
export const campfire: Stage = async ({ picture }) =>
  makeSkeleton({
    bones: [{ name: 'light', y: DEFEAT_Y.sign }],
    limbs: [
      { slot: 'light', bone: 'light', texture: await picture('kit/glow_gold'), width: 420, height: 420 },
    ],
    motions: {
      play: {
        bones: { light: stretch([0, 0.9, 0.9], [1.2, 1.05, 1.05], [2.4, 0.9, 0.9]) },
        slots: { light: fade([0, 0.4], [1.2, 0.6], [2.4, 0.4]) },
      },
    },
    other: 'play',
    box: BOX,
  });
