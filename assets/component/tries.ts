import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { iconButton, type Place, picture, row, skin, text, thumbRoom } from '../kit';

const [WIDTH, HEIGHT] = [168, 44];
const light = '#ffe9a8';

/** Number of tries left, "7/10", between a ticket and a plus that leads to more. Code fills picture and count. */
export function triesPill(names: { icon: string; count: string; add: string }, place: Place = {}): NodeSpec {
  return skin('triesPill', 'pill', {
    ...place,
    size: [WIDTH, HEIGHT],
    children: [
      picture(names.icon, '', { size: [48, 48], x: 2 - WIDTH / 2 }),
      text(names.count, '', { size: [WIDTH - 64, 34], fontSize: 24, color: '#ffffff' }),
      iconButton(names.add, 'kit/plus', { x: WIDTH / 2 - 4 }),
    ],
  });
}

/**
 * Words and the time that is left, on a dark pill: `startTimer` of the label's `TimerComponent` counts, or code writes
 * a text of its own. The words are the label `caption`.
 */
export function clockPill(label: string, caption: string, place: Place = {}): NodeSpec {
  const time = text(label, '', { fontSize: 22, color: light });
  return skin(`${label}Pill`, 'pill', {
    ...place,
    size: place.size ?? [300, HEIGHT],
    children: [
      row('words', { size: [280, 34], gap: 8 }, [
        text('caption', caption, { fontSize: 22, color: light }),
        withParts(time, use(TimerComponent)),
      ]),
    ],
  });
}

/** The round magnifier that opens a preview, such as the opponents of a stage. */
export function lookButton(name: string, place: Place = {}): NodeSpec {
  return iconButton(name, 'kit/round', {
    ...thumbRoom(place, [54, 56]),
    pictureSize: [54, 56],
    children: [picture('lens', 'icon/magnifying-glass-tilted-left', { size: [28, 28], y: 2 })],
  });
}
