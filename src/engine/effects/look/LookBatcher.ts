import {
  type BatchableMeshElement,
  type BatchableQuadElement,
  Batcher,
  type BatcherOptions,
  type Container,
  ExtensionType,
  type Matrix,
  type Shader,
} from 'pixi.js';
import { BLACK_BRIGHTNESS, Look } from './Look';
import { lookGeometry, lookShader, VERTEX_SIZE } from './lookShader';

/** A container that can glow, such as a skeleton that flashes after a hit. */
export interface Glowing extends Container {
  /** Colour that dark parts take on, 0xBBGGRR. */
  glow?: number;
  /** Colour that multiplies the tint and so dims pale parts, 0xBBGGRR. */
  dim?: number;
}

/** Members of batched elements that the library's types lack. */
interface Drawn {
  color: number;
  transform: Matrix;
  roundPixels: number;
  renderable?: Glowing;
  /** Second tint of a skeleton's slot, 0xBBGGRR. */
  darkColor?: number;
  /** The looks in force when it joined the batch, as bits. */
  look?: number;
}

/**
 * Draws pictures, texts and skeletons together in one batch, including grey, black and glowing ones. Filters instead
 * would need a texture and two more drawing steps for each grey cell of a list.
 */
export class LookBatcher extends Batcher {
  static readonly extension = { type: [ExtensionType.Batcher], name: 'look' } as const;

  name = 'look';
  geometry = lookGeometry();
  shader: Shader;
  protected vertexSize = VERTEX_SIZE;

  constructor(options: BatcherOptions) {
    super(options);
    this.shader = lookShader(options.maxTextures);
  }

  packAttributes(
    element: BatchableMeshElement & Drawn,
    floats: Float32Array,
    words: Uint32Array,
    start: number,
    textureId: number,
  ): void {
    const { a, b, c, d, tx, ty } = element.transform;
    const { positions, uvs, attributeOffset } = element;
    const tint = tintOf(element);
    const shade = shadeOf(element);
    const texture = (textureId << 16) | (element.roundPixels & 1);
    const end = (attributeOffset + element.attributeSize) * 2;
    for (let i = attributeOffset * 2, at = start; i < end; i += 2, at += VERTEX_SIZE) {
      const x = positions[i];
      const y = positions[i + 1];
      floats[at] = a * x + c * y + tx;
      floats[at + 1] = b * x + d * y + ty;
      floats[at + 2] = uvs[i];
      floats[at + 3] = uvs[i + 1];
      words[at + 4] = tint;
      words[at + 5] = shade;
      words[at + 6] = texture;
    }
  }

  packQuadAttributes(
    element: BatchableQuadElement & Drawn,
    floats: Float32Array,
    words: Uint32Array,
    start: number,
    textureId: number,
  ): void {
    const { a, b, c, d, tx, ty } = element.transform;
    const { minX, minY, maxX, maxY } = element.bounds;
    const { uvs } = element.texture;
    // Most quads have no look. Skeletons, which have a second tint, are never quads.
    const tint = element.look ? tintOf(element) : element.color;
    const shade = element.look ? shadeOf(element) : 0;
    const texture = (textureId << 16) | (element.roundPixels & 1);
    const left = a * minX + tx;
    const right = a * maxX + tx;
    const bottom = c * minY;
    const top = c * maxY;
    const leftY = b * minX + ty;
    const rightY = b * maxX + ty;
    const bottomY = d * minY;
    const topY = d * maxY;
    floats[start] = left + bottom;
    floats[start + 1] = leftY + bottomY;
    floats[start + 2] = uvs.x0;
    floats[start + 3] = uvs.y0;
    words[start + 4] = tint;
    words[start + 5] = shade;
    words[start + 6] = texture;
    floats[start + 7] = right + bottom;
    floats[start + 8] = rightY + bottomY;
    floats[start + 9] = uvs.x1;
    floats[start + 10] = uvs.y1;
    words[start + 11] = tint;
    words[start + 12] = shade;
    words[start + 13] = texture;
    floats[start + 14] = right + top;
    floats[start + 15] = rightY + topY;
    floats[start + 16] = uvs.x2;
    floats[start + 17] = uvs.y2;
    words[start + 18] = tint;
    words[start + 19] = shade;
    words[start + 20] = texture;
    floats[start + 21] = left + top;
    floats[start + 22] = leftY + topY;
    floats[start + 23] = uvs.x3;
    floats[start + 24] = uvs.y3;
    words[start + 25] = tint;
    words[start + 26] = shade;
    words[start + 27] = texture;
  }
}

const UNDIMMED = 0xffffff;

function tintOf({ color, look, darkColor, renderable }: Drawn): number {
  if (look && look & Look.Black) {
    const part = (shift: number) => Math.round(((color >> shift) & 255) * BLACK_BRIGHTNESS) << shift;
    return (color & 0xff000000) | part(16) | part(8) | part(0);
  }
  const dim = darkColor === undefined ? UNDIMMED : (renderable?.dim ?? UNDIMMED);
  if (dim === UNDIMMED) return color;
  const part = (shift: number) => ((((color >> shift) & 255) * ((dim >> shift) & 255)) / 255) << shift;
  return (color & 0xff000000) | part(16) | part(8) | part(0);
}

function shadeOf({ look = 0, darkColor, renderable }: Drawn): number {
  if (look & Look.Black) return 0;
  // Only skeletons have a second tint, and only they glow.
  const color = darkColor === undefined ? 0 : renderable?.glow || darkColor;
  return look & Look.Grey ? color | 0xff000000 : color;
}
