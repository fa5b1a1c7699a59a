import { Mesh, MeshGeometry, type Texture } from 'pixi.js';
import type { Node } from '../scene/Node';
import type { Picture } from '../scene/Picture';
import { FillType } from './SpriteType';

/** Maximum number of points in an outline: the centre, nine at corners and edge middles, and the end of the arc. */
const MAX_POINTS = 11;

/** Shows a part of a picture: from the left, from the bottom, or clockwise around its middle. */
export class FilledPicture implements Picture {
  readonly view: Mesh;
  private readonly geometry: MeshGeometry;
  private direction = FillType.Horizontal;
  private range = 1;

  constructor(
    private readonly node: Node,
    texture: Texture,
  ) {
    const indices: number[] = [];
    for (let i = 1; i < MAX_POINTS - 1; i++) indices.push(0, i, i + 1);
    this.geometry = new MeshGeometry({
      positions: new Float32Array(MAX_POINTS * 2),
      uvs: new Float32Array(MAX_POINTS * 2),
      indices: new Uint32Array(indices),
    });
    this.view = new Mesh({ geometry: this.geometry, texture });
  }

  fill(direction: FillType, range: number): void {
    this.direction = direction;
    this.range = range;
    this.fit();
  }

  fit(): void {
    const { width, height, anchorX, anchorY } = this.node;
    const { positions, uvs } = this.geometry;
    const outline = this.outline();
    for (let i = 0; i < MAX_POINTS; i++) {
      // A short outline repeats its last point: triangles without an area draw nothing.
      const [u, v] = outline[Math.min(i, outline.length - 1)];
      uvs[i * 2] = u;
      uvs[i * 2 + 1] = v;
      positions[i * 2] = (u - anchorX) * width;
      positions[i * 2 + 1] = (v - (1 - anchorY)) * height;
    }
    this.geometry.getBuffer('aPosition').update();
    this.geometry.getBuffer('aUV').update();
  }

  /** The outline of the visible part as a triangle fan, in texture coordinates. */
  private outline(): [number, number][] {
    const { range } = this;
    if (this.direction === FillType.Horizontal) {
      return [[0, 0], [range, 0], [range, 1], [0, 1]]; // biome-ignore format: a rectangle reads best in one line
    }
    if (this.direction === FillType.Vertical) {
      return [[0, 1 - range], [1, 1 - range], [1, 1], [0, 1]]; // biome-ignore format: as above
    }
    const points: [number, number][] = [[0.5, 0.5]];
    const steps = range * 8;
    for (let i = 0; i <= Math.floor(steps); i++) points.push(onEdge(i / 8));
    if (steps % 1) points.push(onEdge(range));
    return points;
  }
}

/** Where a clock hand, after this share of a turn from the top, points at the edge of the unit square. */
function onEdge(turn: number): [number, number] {
  const x = Math.sin(turn * 2 * Math.PI);
  const y = -Math.cos(turn * 2 * Math.PI);
  const reach = 0.5 / Math.max(Math.abs(x), Math.abs(y));
  return [0.5 + x * reach, 0.5 + y * reach];
}
