import { BrightButtonComponent } from '#component/button/BrightButtonComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type ComponentSpec, link, type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { Label } from '#engine/text/Label';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import type { KitName } from '../standin/kit';
import { paper, type } from './look';
import { picture, skin } from './picture';
import { at, type Place, thumbRoom } from './place';
import { text } from './text';

export type ButtonKind = 'gold' | 'blue' | 'coral' | 'green' | 'purple' | 'grey';

export interface ButtonOptions extends Place {
  /** Gold is the main button, one on a screen; coral refuses or deletes. */
  kind?: ButtonKind;
  small?: boolean;
  /** Path of a picture beside the words. */
  icon?: string;
  fontSize?: number;
  /** The button's component; `BrightButtonComponent` by default. */
  component?: ComponentClass<CommonButtonComponent>;
  children?: NodeSpec['children'];
}

/** Keeps touches on a button from reaching the cell or panel that it stands on. */
const blocker = use(BlockInputEvents);

/** Components that make a node a button. */
export const pressable = (component: ComponentClass<GameButton> = GameButton): readonly ComponentSpec[] => [
  use(component),
  blocker,
];

/** A labelled button. */
export function button(name: string, words: string, options: ButtonOptions = {}): NodeSpec {
  const { kind = 'blue', small, icon, component = BrightButtonComponent, ...others } = options;
  const { fontSize = small ? type.normal : type.heading, children = [], ...place } = others;
  const size = place.size ?? (small ? [150, 64] : [254, 84]);
  const iconSize = small ? 34 : 44;
  const isNarrow = small || size[0] < 180;
  const room = size[0] - (isNarrow ? 24 : 40) - (icon ? iconSize + 6 : 0);
  const color = { gold: '#6b3a10', grey: '#574f49' }[kind as string] ?? paper;
  // Label and icon are centred on the button's face, above the lip at its lower edge.
  const label = text('label', words, {
    size: [room, size[1] - 20],
    fontSize,
    color,
    shadow: color === paper,
    y: 3,
    x: icon ? (iconSize + 6) / 2 : 0,
  });
  const image =
    icon &&
    picture('icon', icon, {
      size: [iconSize, iconSize],
      x: (isNarrow ? 14 : 30) + iconSize / 2 - size[0] / 2,
      y: 3,
    });
  // The upper and lower borders of the large skin alone are 70 high.
  const isLow = small || size[1] < 80;
  const back = skin('bg', `btn_${kind}${isLow ? '_small' : ''}` as KitName, { size });
  const settings: Partial<CommonButtonComponent> = {
    spriteBg: link(back, GameSprite),
    label: link(label, Label),
    color: BTN_COLOR.NONE,
  };
  if (image) settings.icon = link(image, GameSprite);
  return {
    name,
    ...at(thumbRoom(place, size)),
    parts: [use(component, settings), blocker],
    children: [back, image || undefined, label, ...children],
  };
}

/** A picture as a button. Its touch area is 80 by 80 by default, also for a smaller picture. */
export function iconButton(
  name: string,
  source: string,
  options: Place & {
    children?: NodeSpec['children'];
    pictureSize?: readonly [number, number];
    component?: ComponentClass<GameButton>;
  } = {},
): NodeSpec {
  const { children = [], pictureSize, component, ...place } = options;
  const size = place.size ?? [80, 80];
  return {
    name,
    ...at({ ...place, size }),
    parts: pressable(component),
    children: [picture('icon', source, pictureSize ? { size: pictureSize } : {}), ...children],
  };
}

/** The round red button at a panel's upper right corner. Named `btn_close`, it closes the screen by itself. */
export function closeButton(name = 'btn_close', place: Place = { top: -22, right: -14 }): NodeSpec {
  return iconButton(name, 'kit/close', { ...place, size: [84, 84] });
}

/** The round "?" at the upper left. */
export function helpButton(name = 'btn_help', place: Place = { top: -14, left: -8 }): NodeSpec {
  return iconButton(name, 'kit/round', {
    ...place,
    pictureSize: [68, 72],
    children: [text('helpMark', '?', { size: [40, 48], y: 3, fontSize: 36 })],
  });
}
