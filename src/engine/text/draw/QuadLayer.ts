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

/** Drawing order within a text, the lowest first. */
export enum Depth {
  Shadow = 0,
  Outline = 1,
  Letters = 2,
}

/** Room is made for a multiple of this number of quads, so that a text may grow a little without a rebuild. */
const ROOM_STEP = 4;
const FLOATS_PER_QUAD = 8;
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
  /** Number of quads in use. */
  count = 0;
  /** Number of quads for which there is room. */
  private room = 0;
  /** `room` at the last call of `finish`. */
  private builtRoom = 0;

  constructor(
    readonly renderable: TextView,
    readonly depth: Depth,
    readonly texture: Texture,
    /** Undefined for the colour of the node. */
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
    const nodeColor = renderable.groupColorAlpha;
    if (!tint) return nodeColor;
    let alpha = (nodeColor >>> 24) * (tint.a / 255);
    // Outlines lie under the letters too. They fade faster, as they would show through half-faded letters.
    if (this.depth !== Depth.Letters) alpha *= (nodeColor >>> 24) / 255;
    return ((alpha << 24) | (tint.b << 16) | (tint.g << 8) | tint.r) >>> 0;
  }

  /** Snaps texts that are neither scaled nor turned to whole pixels, as they would look blurred between them. */
  get transform(): Matrix {
    const { groupTransform } = this.renderable;
    const { a, b, c, d, tx, ty } = groupTransform;
    if (b || c || Math.abs(a - 1) > 1e-4 || Math.abs(d - 1) > 1e-4) return groupTransform;
    const { pixels } = textResolution;
    return snapped.set(1, 0, 0, 1, Math.round(tx * pixels) / pixels, Math.round(ty * pixels) / pixels);
  }

  /** Adds a part of a glyph's picture, stretched over a rectangle. */
  add(glyph: Glyph, left: number, top: number, right: number, bottom: number, inset = 0): void {
    if (this.count === this.room) this.makeRoom(Math.max(this.count + 1, this.count * 1.5));
    const { positions, uvs } = this;
    const { pixelWidth, pixelHeight } = this.texture.source;
    const { x, y } = glyph.slot;
    const u0 = (x + inset) / pixelWidth;
    const v0 = (y + inset) / pixelHeight;
    const u1 = (x + glyph.width - inset) / pixelWidth;
    const v1 = (y + glyph.height - inset) / pixelHeight;
    const at = this.count++ * FLOATS_PER_QUAD;
    positions[at] = positions[at + 6] = left;
    positions[at + 1] = positions[at + 3] = top;
    positions[at + 2] = positions[at + 4] = right;
    positions[at + 5] = positions[at + 7] = bottom;
    uvs[at] = uvs[at + 6] = u0;
    uvs[at + 1] = uvs[at + 3] = v0;
    uvs[at + 2] = uvs[at + 4] = u1;
    uvs[at + 5] = uvs[at + 7] = v1;
  }

  /** Clears unused quads. Returns whether the room has changed since the last call. */
  finish(): boolean {
    const { count, positions } = this;
    if (this.room > count * 4 + ROOM_STEP) this.makeRoom(count);
    else positions.fill(0, count * FLOATS_PER_QUAD);
    const changed = this.room !== this.builtRoom;
    this.builtRoom = this.room;
    return changed;
  }

  private makeRoom(quads: number): void {
    this.room = Math.ceil(quads / ROOM_STEP) * ROOM_STEP;
    const copy = (from: Float32Array) => {
      const to = new Float32Array(this.room * FLOATS_PER_QUAD);
      to.set(from.subarray(0, this.count * FLOATS_PER_QUAD));
      return to;
    };
    this.positions = copy(this.positions);
    this.uvs = copy(this.uvs);
  }
}
