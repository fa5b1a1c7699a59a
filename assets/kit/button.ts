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
  /** The component, when it is another than the bright button. */
  component?: ComponentClass<CommonButtonComponent>;
  children?: NodeSpec['children'];
  /** Lets the button's group hear its taps too. */
  sharesTouch?: boolean;
}

/** Touches on a button are no touches on the cell or panel that it stands on. */
const blocker = use(BlockInputEvents);

/** What makes a node a button. */
export const pressable = (component: ComponentClass<GameButton> = GameButton): readonly ComponentSpec[] => [
  use(component),
  blocker,
];

/** A labelled button. */
export function button(name: string, words: string, options: ButtonOptions = {}): NodeSpec {
  const { kind = 'blue', small, icon, component = BrightButtonComponent, ...others } = options;
  const { fontSize = small ? type.normal : type.heading, children = [], sharesTouch, ...place } = others;
  const size = place.size ?? (small ? [150, 64] : [254, 84]);
  const iconSize = small ? 34 : 44;
  const isNarrow = small || size[0] < 180;
  const room = size[0] - (isNarrow ? 24 : 40) - (icon ? iconSize + 6 : 0);
  const color = { gold: '#6b3a10', grey: '#574f49' }[kind as string] ?? paper;
  // The lip at the lower edge is no part of the face.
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
  // The borders of the large skin alone take 70.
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
    parts: [use(component, settings), ...(sharesTouch ? [] : [blocker])],
    children: [back, image || undefined, label, ...children],
  };
}

/** A picture that is pressed. The thumb gets 80 by 80, however small the picture is. */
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

/** The round red button at the upper right corner of a panel. A screen closes by it without a word of its own. */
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
