import {
  Animation,
  AtlasAttachmentLoader,
  type SkeletonData,
  SkeletonJson,
  SpineTexture,
  TextureAtlas,
  TextureAtlasPage,
  TextureAtlasRegion,
} from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';
// Prepares the renderer for skeletons.
import '#engine/assets/readSkeleton';

/** A picture on a bone. `x` and `y` are the place of its centre. */
export interface Limb {
  /** Names the slot and its picture. Without a texture the slot is empty. */
  readonly slot: string;
  readonly bone: string;
  readonly texture?: Texture;
  readonly width?: number;
  readonly height?: number;
  readonly x?: number;
  readonly y?: number;
  /** Unseen until a motion shows it. */
  readonly isHidden?: boolean;
  /** Tint, as six hexadecimal digits. */
  readonly color?: string;
}

/** Bones and slots by name, each with its timelines. */
export interface Motion {
  readonly bones?: Readonly<Record<string, object>>;
  readonly slots?: Readonly<Record<string, object>>;
  readonly events?: readonly { time: number; name: string; string?: string }[];
}

export interface Rig {
  /** They hang on the bone `root` unless they name a parent. */
  readonly bones: readonly { name: string; parent?: string; x?: number; y?: number }[];
  readonly limbs: readonly Limb[];
  readonly motions: Readonly<Record<string, Motion>>;
  /** The motion that plays under any name that isn't listed. */
  readonly other: string;
  readonly events?: readonly string[];
  /** Place of the lower left corner, and size. */
  readonly box: readonly [x: number, y: number, width: number, height: number];
}

function regionsOf(limbs: readonly Limb[]): TextureAtlas {
  const atlas = new TextureAtlas('');
  for (const { slot, texture } of limbs) {
    if (!texture) continue;
    const page = new TextureAtlasPage(slot);
    const region = new TextureAtlasRegion(page, slot);
    const { x0, y0, x2, y2 } = texture.uvs;
    region.texture = page.texture = SpineTexture.from(texture.source);
    Object.assign(region, { u: x0, v: y0, u2: x2, v2: y2 });
    region.width = region.originalWidth = texture.width;
    region.height = region.originalHeight = texture.height;
    atlas.regions.push(region);
  }
  return atlas;
}

/** Makes skeleton data in the animation tool's format from pictures and motions that are described in code. */
export function makeSkeleton({ bones, limbs, motions, other, events = [], box }: Rig): SkeletonData {
  const [left, bottom, boxWidth, boxHeight] = box;
  const attachments = limbs.flatMap(({ slot, texture, x = 0, y = 0, ...size }) => {
    if (!texture) return [];
    const { width = texture.width, height = texture.height } = size;
    return [[slot, { [slot]: { x, y, width, height } }]];
  });
  const data = new SkeletonJson(new AtlasAttachmentLoader(regionsOf(limbs))).readSkeletonData({
    skeleton: { spine: '4.3.0', x: left, y: bottom, width: boxWidth, height: boxHeight },
    bones: [{ name: 'root' }, ...bones.map((bone) => ({ parent: 'root', ...bone }))],
    slots: limbs.map(({ slot, bone, texture, isHidden, color = 'ffffff' }) => ({
      name: slot,
      bone,
      attachment: texture && slot,
      color: `${color}${isHidden ? '00' : 'ff'}`,
    })),
    skins: [{ name: 'default', attachments: Object.fromEntries(attachments) }],
    events: Object.fromEntries(events.map((name) => [name, {}])),
    animations: motions,
  });
  return answerToAnyName(data, other);
}

/**
 * Plays `other` under unknown names, as screens ask for animations that only the artists' files have, and wait for
 * their end.
 */
function answerToAnyName(data: SkeletonData, other: string): SkeletonData {
  const known = new Map(data.animations.map((animation) => [animation.name, animation]));
  data.findAnimation = (name) => {
    if (!name) return null;
    let found = known.get(name);
    if (!found) {
      const { timelines, duration } = known.get(other)!;
      found = new Animation(name, timelines, duration);
      known.set(name, found);
    }
    return found;
  };
  return data;
}
