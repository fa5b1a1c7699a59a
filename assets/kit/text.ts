import { type ComponentSpec, type NodeSpec, use } from '#engine/prefab/build';
import { HorizontalAlign, Overflow, VerticalAlign } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { LabelShadow } from '#engine/text/LabelShadow';
import { GameLabel } from '#extension/game/GameLabel';
import { GameRichText } from '#extension/game/GameRichText';
import { MathLabel } from '#framework/view/text/MathLabel';
import { Color } from '#runtime/Color';
import { edge, ink, paper, type } from './look';
import { at, type Place } from './place';

export interface TextOptions extends Place {
  fontSize?: number;
  color?: number | string;
  align?: 'left' | 'center' | 'right';
  valign?: 'top' | 'center' | 'bottom';
  /** A dark edge, for texts on pictures. */
  outline?: boolean | number | string;
  /** A soft shadow below. */
  shadow?: boolean;
  /**
   * What happens to a long text. By default one in a box shrinks until it fits, so that nothing is cut in any
   * language, and one without a box takes the room that it needs.
   */
  overflow?: 'shrink' | 'wrap' | 'clamp' | 'none';
  lineHeight?: number;
  /** Where a text without a box wraps. */
  maxWidth?: number;
}

const sides = { left: HorizontalAlign.Left, center: HorizontalAlign.Center, right: HorizontalAlign.Right };
const heights = { top: VerticalAlign.Top, center: VerticalAlign.Center, bottom: VerticalAlign.Bottom };
const overflows = {
  shrink: Overflow.Shrink,
  wrap: Overflow.Wrap,
  clamp: Overflow.Clamp,
  none: Overflow.None,
};

function split(options: TextOptions) {
  const { fontSize, color, align, valign, outline, shadow, overflow, lineHeight, maxWidth, ...place } =
    options;
  const boxed = place.size !== undefined || (place.left !== undefined && place.right !== undefined);
  const settings = {
    fontSize: fontSize ?? type.normal,
    lineHeight: lineHeight ?? 0,
    horizontalAlign: sides[align ?? 'center'],
  };
  const effects: ComponentSpec[] = [];
  if (outline) {
    const color = Color.from(typeof outline === 'string' ? outline : edge);
    effects.push(use(LabelOutline, { color, width: typeof outline === 'number' ? outline : 2 }));
  }
  if (shadow) effects.push(use(LabelShadow));
  // A text grows away from the side that it is aligned to.
  const anchor = place.anchor ?? ([{ left: 0, center: 0.5, right: 1 }[align ?? 'center'], 0.5] as const);
  const spec: NodeSpec = {
    ...at({ ...place, anchor }),
    color: color ?? (outline ? paper : ink),
  };
  const labelSettings = {
    ...settings,
    overflow: overflows[overflow ?? (boxed ? 'shrink' : 'none')],
    verticalAlign: heights[valign ?? 'center'],
    maxWidth: maxWidth ?? 0,
  };
  return { spec, settings, labelSettings, effects };
}

/** A text. What a prefab writes here is shown in the player's language. */
export function text(name: string, string = '', options: TextOptions = {}): NodeSpec {
  const { spec, labelSettings, effects } = split(options);
  return { name, ...spec, parts: [...effects, use(GameLabel, { ...labelSettings, string })] };
}

/** A text on a picture: white with a dark edge. */
export function caption(name: string, string = '', options: TextOptions = {}): NodeSpec {
  return text(name, string, { outline: true, ...options });
}

/** A number that counts up or down to each new value. */
export function number(name: string, options: TextOptions = {}): NodeSpec {
  const { spec, labelSettings, effects } = split(options);
  return {
    name,
    ...spec,
    parts: [...effects, use(MathLabel, labelSettings)],
  };
}

/** A text with colours, pictures and links in it. It wraps at `maxWidth`. */
export function richText(name: string, string = '', options: TextOptions = {}): NodeSpec {
  const { maxWidth = 0, ...rest } = options;
  const { spec, settings } = split(rest);
  return { name, ...spec, parts: [use(GameRichText, { ...settings, maxWidth, string })] };
}
