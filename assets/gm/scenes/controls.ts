import type { NodeSpec } from '#engine/prefab/build';
import { checkBox, group, slider, text } from '../../component';
import { field } from '../field';

const WORDS = 92;

/** A text to type, with what it means before it. */
export const box = (name: string, words: string, x: number, y: number, width: number, string: string) =>
  group(`${name}Row`, { x, y }, [
    text(`${name}Words`, words, { anchor: [0, 0.5], size: [WORDS - 6, 40], align: 'left', fontSize: 22 }),
    ...field(name, { width: width - WORDS, x: (WORDS + width) / 2, string }),
  ]);

/** How fast, and whether again and again. */
export const speedRow = (y: number): NodeSpec[] => [
  box('rateText', '速度', -324, y, 196, '1'),
  slider('rateSlider', { x: 22, y, size: [240, 80] }),
  checkBox('replace', '重播', { x: 172, y, size: [156, 72] }),
];
