import { link, type NodeSpec, use, withParts } from '#engine/prefab/build';
import { FillType } from '#engine/render/SpriteType';
import { GameSprite } from '#extension/game/GameSprite';
import { CircleProgressBar } from '#framework/view/widget/CircleProgressBar';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { UnequalProgressBar } from '#framework/view/widget/UnequalProgressBar';
import { at, type BarKind, filled, type Place, picture, progressBar } from '../kit';

export interface BarOptions extends Place {
  kind?: BarKind;
  /** The name of the part that fills, for code that changes its colour. */
  fillName?: string;
}

function bar(name: string, label: boolean, { fillName = 'bar', ...options }: BarOptions): NodeSpec {
  const made = progressBar(name, { ...options, label });
  const fill = made.children?.[1];
  if (fill) fill.name = fillName;
  return made;
}

/**
 * A value and its maximum, "12/40", on a bar: code calls `init` of the `commonProgressBar`, or sets `curValue`. `short`
 * is for values that run into millions; without `label` the bar has no numbers.
 */
export function valueBar(
  name: string,
  { short = false, label = true, ...options }: BarOptions & { short?: boolean; label?: boolean } = {},
): NodeSpec {
  const made = bar(name, label, options);
  return withParts(made, use(commonProgressBar, { isShort: short }));
}

/** A bar with thresholds at equal distances: code sets `sections` and `curValue` of the `UnequalProgressBar`. */
export function sectionBar(name: string, options: BarOptions = {}): NodeSpec {
  const made = bar(name, false, { kind: 'gold', ...options });
  return withParts(made, use(UnequalProgressBar));
}

/** A ring that closes. Code sets `data` of the `CircleProgressBar`. */
export function ringBar(name: string, options: Place & { color?: string } = {}): NodeSpec {
  const { color = '#f9a825', ...place } = options;
  const size = place.size ?? [120, 120];
  const ring = filled('ring', 'kit/ring', FillType.Radial, { size, color });
  return {
    name,
    ...at({ ...place, size }),
    parts: [use(CircleProgressBar, { ring: link(ring, GameSprite) })],
    children: [picture('ringBack', 'kit/ring', { size, color: '#e2cda4' }), ring],
  };
}
