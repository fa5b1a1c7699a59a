import type { NodeSpec } from '#engine/prefab/build';
import { checkBox, group, slider, text } from '../../component';
import { field } from '../field';

const LABEL_WIDTH = 92;

/** A text field with a label before it. */
export const box = (name: string, words: string, x: number, y: number, width: number, string: string) =>
  group(`${name}Row`, { x, y }, [
    text(`${name}Words`, words, {
      size: [LABEL_WIDTH - 6, 40],
      align: 'left',
      fontSize: 22,
    }),
    ...field(name, { width: width - LABEL_WIDTH, x: (LABEL_WIDTH + width) / 2, string }),
  ]);

/** The speed of the battle, and whether it repeats. */
export const speedRow = (y: number): NodeSpec[] => [
  box('rateText', '速度', -324, y, 196, '1'),
  slider('rateSlider', { x: 22, y, size: [240, 80] }),
  checkBox('replace', '重播', { x: 172, y, size: [156, 72] }),
];
