import {
  type Batch,
  type BatchableMeshElement,
  type Batcher,
  type BLEND_MODES,
  Matrix,
  type Texture,
} from 'pixi.js';
import type { Color } from '#runtime/Color';
import type { Glyph } from '../glyphs/Glyph';
import { textResolution } from '../textResolution';
import type { TextView } from './TextView';

/** What lies over what. */
export enum Depth {
  Shadow = 0,
  Outline = 1,
  Letters = 2,
}

/** Room is made for so many quads at a time, so that a number may grow a little before anything is rebuilt. */
const STEP = 4;
const FLOATS = 8;
const snapped = new Matrix();
let sharedIndices = new Uint32Array();

/** Two triangles for each quad; all layers use the same list. */
function indicesFor(quads: number): Uint32Array {
  if (sharedIndices.length < quads * 6) {
    sharedIndices = new Uint32Array(quads * 12);
    for (let i = 0, at = 0; at < sharedIndices.length; i += 4) {
      for (const corner of [0, 1, 2, 0, 2, 3]) sharedIndices[at++] = i + corner;
    }
  }
  return sharedIndices;
}

/** The characters of a text that share a page, a colour and a depth: one element of the library's batch. */
export class QuadLayer implements BatchableMeshElement {
  batcherName = 'default';
  readonly topology = 'triangle-list';
  readonly packAsQuad = false;
  readonly indexOffset = 0;
  readonly attributeOffset = 0;
  readonly roundPixels = 0;
  _textureId = 0;
  _attributeStart = 0;
  _indexStart = 0;
  _batcher!: Batcher;
  _batch!: Batch;

  positions = new Float32Array();
  uvs = new Float32Array();
  /** Quads in use, and quads there is room for. */
  count = 0;
  private room = 0;
  private builtRoom = 0;

  constructor(
    readonly renderable: TextView,
    readonly depth: Depth,
    readonly texture: Texture,
    /** Nothing stands for the colour of the node. */
    readonly tint: Color | undefined,
  ) {}

  get attributeSize(): number {
    return this.room * 4;
  }

  get indexSize(): number {
    return this.room * 6;
  }

  get indices(): Uint32Array {
    return indicesFor(this.room);
  }

  get blendMode(): BLEND_MODES {
    return this.renderable.groupBlendMode;
  }

  /** 0xAABBGGRR. */
  get color(): number {
    const { tint, renderable } = this;
    const own = renderable.groupColorAlpha;
    if (!tint) return own;
    let alpha = (own >>> 24) * (tint.a / 255);
    // Edges lie under the letters too. They fade first, or half-faded letters would look dirty.
    if (this.depth !== Depth.Letters) alpha *= (own >>> 24) / 255;
    return ((alpha << 24) | (tint.b << 16) | (tint.g << 8) | tint.r) >>> 0;
  }

  /** Upright texts in their own size stand on whole pixels; all others would look blurred or tremble. */
  get transform(): Matrix {
    const { groupTransform } = this.renderable;
    const { a, b, c, d, tx, ty } = groupTransform;
    if (b || c || Math.abs(a - 1) > 1e-4 || Math.abs(d - 1) > 1e-4) return groupTransform;
    const { pixels } = textResolution;
    return snapped.set(1, 0, 0, 1, Math.round(tx * pixels) / pixels, Math.round(ty * pixels) / pixels);
  }

  /** A part of a glyph's picture, stretched over a rectangle. */
  add(glyph: Glyph, left: number, top: number, right: number, bottom: number, inset = 0): void {
    if (this.count === this.room) this.makeRoom(Math.max(this.count + 1, this.count * 1.5));
    const { positions, uvs } = this;
    const { pixelWidth, pixelHeight } = this.texture.source;
    const { x, y } = glyph.slot;
    const u0 = (x + inset) / pixelWidth;
    const v0 = (y + inset) / pixelHeight;
    const u1 = (x + glyph.width - inset) / pixelWidth;
    const v1 = (y + glyph.height - inset) / pixelHeight;
    const at = this.count++ * FLOATS;
    positions[at] = positions[at + 6] = left;
    positions[at + 1] = positions[at + 3] = top;
    positions[at + 2] = positions[at + 4] = right;
    positions[at + 5] = positions[at + 7] = bottom;
    uvs[at] = uvs[at + 6] = u0;
    uvs[at + 1] = uvs[at + 3] = v0;
    uvs[at + 2] = uvs[at + 4] = u1;
    uvs[at + 5] = uvs[at + 7] = v1;
  }

  /** Empties what the text no longer uses; answers whether the room has changed since the last time. */
  finish(): boolean {
    const { count, positions } = this;
    if (this.room > count * 4 + STEP) this.makeRoom(count);
    else positions.fill(0, count * FLOATS);
    const changed = this.room !== this.builtRoom;
    this.builtRoom = this.room;
    return changed;
  }

  private makeRoom(quads: number): void {
    this.room = Math.ceil(quads / STEP) * STEP;
    const copy = (from: Float32Array) => {
      const to = new Float32Array(this.room * FLOATS);
      to.set(from.subarray(0, this.count * FLOATS));
      return to;
    };
    this.positions = copy(this.positions);
    this.uvs = copy(this.uvs);
  }
}
