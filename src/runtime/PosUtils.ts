import { single } from './single';

export interface Position {
  x: number;
  y: number;
  z: number;
}

/** A pool of points for calculations that need many of them for a moment. */
export class PosUtils {
  static get Ins(): PosUtils {
    return single(PosUtils);
  }

  private readonly pool: Position[] = [];
  private pooled = new WeakSet<Position>();

  static impl(source?: Readonly<Position>): Position {
    return PosUtils.Ins.impl(source);
  }

  static implXYZ(x: number, y: number, z: number, out?: Position): Position {
    return PosUtils.Ins.implXYZ(x, y, z, out);
  }

  static recover(position: Position): void {
    PosUtils.Ins.recover(position);
  }

  static clear(): void {
    PosUtils.Ins.clear();
  }

  /** A copy of the source, or the origin. */
  impl(source?: Readonly<Position>): Position {
    return source ? this.implXYZ(source.x, source.y, source.z) : this.implXYZ(0, 0, 0);
  }

  /** The numbers as a pooled point, or in `out` where one is given. */
  implXYZ(x: number, y: number, z: number, out = this.pool.pop()): Position {
    if (!out) return { x, y, z };
    this.pooled.delete(out);
    out.x = x;
    out.y = y;
    out.z = z;
    return out;
  }

  /** Puts a point back into the pool. Ignores one that is in it already. */
  recover(position: Position): void {
    if (this.pooled.has(position)) return;
    this.pooled.add(position);
    this.pool.push(position);
  }

  clear(): void {
    this.pool.length = 0;
    this.pooled = new WeakSet();
  }
}
