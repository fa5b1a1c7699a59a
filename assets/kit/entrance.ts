import type { NodeSpec } from '#engine/prefab/build';
import { pressable } from './button';
import { ink, paper } from './look';
import { picture, skin } from './picture';
import { at, type Place } from './place';
import { caption, text } from './text';

export interface EntranceOptions extends Place {
  /** `side`: on a plate, for the sides of a scene. `shelf`: without a plate, for a shelf that is one itself. */
  form?: 'side' | 'shelf';
  /** Adds the label `clock` for the time left below the name, hidden at first. */
  clock?: boolean;
}

/** A button on a main screen that opens a feature. */
export function entrance(name: string, words: string, icon: string, options: EntranceOptions = {}): NodeSpec {
  const { form = 'side', clock = false, ...place } = options;
  const face = form === 'side' ? sideFace(words, icon, clock) : shelfFace(words, icon);
  const size = form === 'shelf' ? ([110, 100] as const) : ([104, clock ? 130 : 100] as const);
  return {
    name,
    ...at({ ...place, size: place.size ?? size }),
    parts: pressable(),
    children: face,
  };
}

function sideFace(words: string, icon: string, clock: boolean): NodeSpec['children'] {
  const top = clock ? 15 : 0;
  return [
    skin('plate', 'entry', { size: [76, 78], y: top + 11 }),
    picture('icon', icon, { size: [52, 52], y: top + 16 }),
    caption('label', words, { size: [104, 42], y: top - 29, fontSize: 24, lineHeight: 24, outline: 3 }),
    clock &&
      skin('clockPill', 'pill', {
        size: [104, 28],
        y: -50,
        active: false,
        children: [text('clock', '', { size: [88, 26], fontSize: 22, color: '#ffe9a8' })],
      }),
  ];
}

function shelfFace(words: string, icon: string): NodeSpec['children'] {
  return [
    picture('icon', icon, { size: [58, 58], y: 18 }),
    text('label', words, { size: [106, 42], y: -29, fontSize: 21, lineHeight: 21, color: ink }),
  ];
}

/** A small entrance for the corners of a stage: 84 by 96. */
export function smallEntrance(name: string, words: string, icon: string, place: Place = {}): NodeSpec {
  return {
    name,
    ...at({ ...place, size: [84, 96] }),
    parts: pressable(),
    children: [
      skin('plate', 'entry', { size: [72, 76], y: 9 }),
      picture('icon', icon, { size: [50, 50], y: 12 }),
      caption('label', words, { size: [84, 28], y: -33, fontSize: 20, color: paper }),
    ],
  };
}
