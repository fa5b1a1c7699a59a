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
import { Look, SHADOW } from './Look';
import { lookGeometry, lookShader, VERTEX_SIZE } from './lookShader';

/** A container that glows: 0xBBGGRR, which its dark parts take on, and what is left of its pale ones. */
export interface Glowing extends Container {
  glow?: number;
  dim?: number;
}

/** What every thing to draw brings along, besides what the library's types tell. */
interface Drawn {
  color: number;
  transform: Matrix;
  roundPixels: number;
  renderable?: Glowing;
  /** Second tint of a skeleton's slot, 0xBBGGRR. */
  darkColor?: number;
  /** The looks that hold for it, noted when it joined. */
  look?: number;
}

/**
 * Draws pictures, texts and skeletons together in one batch, grey ones, black ones and glowing ones too. A filter
 * would cost each grey cell of a list a texture and two more steps; this costs it nothing.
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
    const tint = tintOf(element);
    const shade = shadeOf(element);
    const texture = (textureId << 16) | (element.roundPixels & 1);
    for (let corner = 0, at = start; corner < 4; corner++, at += VERTEX_SIZE) {
      words[at + 4] = tint;
      words[at + 5] = shade;
      words[at + 6] = texture;
    }
    floats[start] = a * minX + c * minY + tx;
    floats[start + 1] = b * minX + d * minY + ty;
    floats[start + 2] = uvs.x0;
    floats[start + 3] = uvs.y0;
    let at = start + VERTEX_SIZE;
    floats[at] = a * maxX + c * minY + tx;
    floats[at + 1] = b * maxX + d * minY + ty;
    floats[at + 2] = uvs.x1;
    floats[at + 3] = uvs.y1;
    at += VERTEX_SIZE;
    floats[at] = a * maxX + c * maxY + tx;
    floats[at + 1] = b * maxX + d * maxY + ty;
    floats[at + 2] = uvs.x2;
    floats[at + 3] = uvs.y2;
    at += VERTEX_SIZE;
    floats[at] = a * minX + c * maxY + tx;
    floats[at + 1] = b * minX + d * maxY + ty;
    floats[at + 2] = uvs.x3;
    floats[at + 3] = uvs.y3;
  }
}

const UNDIMMED = 0xffffff;

function tintOf({ color, look, darkColor, renderable }: Drawn): number {
  if (look && look & Look.Black) {
    const part = (shift: number) => Math.round(((color >> shift) & 255) * SHADOW) << shift;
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
