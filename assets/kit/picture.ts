import { Turning } from '#component/effect/Turning';
import { type ComponentSpec, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { type FillType, SpriteType } from '#engine/render/SpriteType';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import type { KitName } from '../standin/kit';
import { at, type Place } from './place';

export interface PictureOptions extends Place {
  color?: number | string;
  opacity?: number;
  children?: NodeSpec['children'];
  parts?: readonly ComponentSpec[];
  layout?: NodeSpec['layout'];
  angle?: number;
}

function make(name: string, part: ComponentSpec, options: PictureOptions): NodeSpec {
  const { color, opacity, children, parts = [], layout, angle, ...place } = options;
  return { name, ...at(place), color, opacity, children, layout, angle, parts: [part, ...parts] };
}

const sprite = (settings: Partial<GameSprite>) => use(GameSprite, settings);

/** A picture by its path. Without a size the node takes the picture's. */
export function picture(name: string, source = '', options: PictureOptions = {}): NodeSpec {
  return make(name, sprite({ source }), options);
}

/** Turning rays of light, as behind a prize. `speed`: degrees in a second; above 0, they turn counter-clockwise. */
export const rays = (name: string, options: PictureOptions, speed = -15): NodeSpec =>
  picture(name, 'kit/rays', { ...options, parts: [use(Turning, { speed })] });

/** A nine-slice picture of the kit, stretched to its node. */
export function skin(name: string, piece: KitName, options: PictureOptions = {}): NodeSpec {
  return make(name, sprite({ source: `kit/${piece}`, type: SpriteType.Sliced }), options);
}

/** A picture of which a part shows, such as a ring that fills. */
export function filled(
  name: string,
  source: string,
  fillType: FillType,
  options: PictureOptions = {},
): NodeSpec {
  return make(name, sprite({ source, type: SpriteType.Filled, fillType }), options);
}

/** A skeleton by its path. */
export function model(
  name: string,
  source = '',
  options: PictureOptions & { animation?: string } = {},
): NodeSpec {
  const { animation, ...rest } = options;
  const settings: Partial<GameSpine> = { source };
  if (animation) settings.customAnimation = animation;
  return make(name, use(GameSpine, settings), rest);
}

/** Shows its children only within its area, whose corners `radius` rounds. */
export function clip(
  name: string,
  options: Place & { radius?: number },
  children: NodeSpec['children'],
): NodeSpec {
  const { radius = 0, ...place } = options;
  return { name, ...at(place), parts: [use(Mask, { radius })], children };
}

/** A node that shows nothing itself. */
export function group(
  name: string,
  place: Place & Pick<NodeSpec, 'layout' | 'parts'>,
  children: NodeSpec['children'] = [],
): NodeSpec {
  const { layout, parts, ...rest } = place;
  return { name, ...at(rest), layout, parts, children };
}
