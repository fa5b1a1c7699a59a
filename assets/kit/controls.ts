import { link, type NodeSpec, use } from '#engine/prefab/build';
import { InputKind } from '#engine/text/edit/EditBox';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { Slider } from '#engine/ui/Slider';
import { Toggle } from '#engine/ui/Toggle';
import { GameEditBox } from '#extension/game/GameEditBox';
import { GameSprite } from '#extension/game/GameSprite';
import type { KitName } from '../standin/kit';
import { ink, type } from './look';
import { picture, skin } from './picture';
import { at, type Place, thumbRoom } from './place';
import { caption, text } from './text';

export type BarKind = 'green' | 'gold' | 'red' | 'blue';

/** A bar that fills from the left, with room for its numbers. */
export function progressBar(
  name: string,
  options: Place & { kind?: BarKind; label?: boolean; progress?: number } = {},
): NodeSpec {
  const { kind = 'green', label = false, progress = 0, ...place } = options;
  const size = place.size ?? [300, 28];
  const fill = skin('bar', `bar_${kind}` as KitName, {
    size: [size[0] - 6, size[1] - 6],
    x: 3 - size[0] / 2,
    anchor: [0, 0.5],
  });
  const settings: Partial<ProgressBar> = {
    barSprite: link(fill, GameSprite),
    totalLength: size[0] - 6,
    progress,
  };
  return {
    name,
    ...at({ ...place, size }),
    parts: [use(ProgressBar, settings)],
    children: [
      skin('barBack', 'bar_back', { size }),
      fill,
      // A line of text is about a quarter higher than its font size.
      label &&
        caption('barLabel', '', { size: [size[0] - 24, size[1]], fontSize: Math.min(22, size[1] * 0.78) }),
    ],
  };
}

/** A box to tick, with its words behind it. */
export function checkBox(name: string, words = '', options: Place & { round?: boolean } = {}): NodeSpec {
  const { round, ...place } = options;
  const kind = round ? 'radio' : 'check';
  const mark = picture('checkMark', `kit/${kind}_on`, { x: words ? 24 : 0 });
  const size = place.size ?? (words ? [260, 80] : [80, 80]);
  return {
    name,
    ...at({ ...place, size, anchor: words ? [0, 0.5] : (place.anchor ?? [0.5, 0.5]) }),
    parts: [use(Toggle, { checkMark: link(mark) })],
    children: [
      picture('box', `kit/${kind}_off`, { x: words ? 24 : 0 }),
      mark,
      words ? text('label', words, { x: 58, size: [size[0] - 62, 40], align: 'left' }) : undefined,
    ],
  };
}

/** A switch that is on or off: its knob stands to the right or to the left. */
export function onOff(name: string, place: Place = {}): NodeSpec {
  const knob = (x: number) => [picture('knob', 'kit/knob', { x, size: [42, 42] })];
  const on = picture('checkMark', 'kit/switch_on', { children: knob(22) });
  return {
    name,
    ...at(thumbRoom(place, place.size ?? [100, 80])),
    parts: [use(Toggle, { checkMark: link(on) })],
    children: [picture('off', 'kit/switch_off', { children: knob(-22) }), on],
  };
}

/** A knob on a line. */
export function slider(name: string, place: Place = {}): NodeSpec {
  const size = place.size ?? [320, 80];
  const bar = progressBar('sliderBar', { size: [size[0], 22], kind: 'gold' });
  const knob = picture('knob', 'kit/knob');
  return {
    name,
    ...at({ ...place, size }),
    parts: [use(Slider, { handle: link(knob), bar: link(bar, ProgressBar) })],
    children: [bar, knob],
  };
}

/** A field to type in. */
export function input(
  name: string,
  placeholder = '',
  options: Place & {
    maxLength?: number;
    /** For a number: centred, and typed on a keyboard of digits. */
    isNumber?: boolean;
  } = {},
): NodeSpec {
  const { maxLength, isNumber, ...place } = options;
  const size = place.size ?? [420, 72];
  const settings: Partial<GameEditBox> = { placeholder, fontSize: type.normal };
  if (maxLength) settings.maxLength = maxLength;
  if (isNumber) Object.assign(settings, { kind: InputKind.Number, isCentred: true, padding: 0 });
  return skin(`${name}Frame`, 'input', {
    ...place,
    size,
    children: [
      {
        name,
        size: [size[0] - 40, size[1] - 12],
        color: ink,
        parts: [use(GameEditBox, settings)],
      },
    ],
  });
}
