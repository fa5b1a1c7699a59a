import type { Point } from '#engine/math/geometry';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds until players react to rows that have moved. Until then, they tap where a row was before. */
const REACTION_TIME = 0.3;

/** A row's place on the screen. */
export interface RowPlace {
  readonly key: unknown;
  readonly center: Point;
  readonly width: number;
  readonly height: number;
}

/** Remembers where a list's rows were before they moved, to find the row at which a player has aimed. */
export class FormerRows {
  /** The rows before each change within the last `REACTION_TIME`, oldest first. `until` is the time of the change. */
  private changes: { readonly until: number; readonly rows: readonly RowPlace[] }[] = [];

  /** `currentRows` returns where the built rows are now. */
  constructor(private readonly currentRows: () => readonly RowPlace[]) {}

  /** To be called right before rows move by themselves or are exchanged. */
  remember(): void {
    this.changes = [...this.recent, { until: TimeMgr.timestamp, rows: this.currentRows() }];
  }

  /** To be called when the list shows something else, at which no player can have aimed yet. */
  forget(): void {
    this.changes = [];
  }

  /**
   * Corrects the place of a touch that was aimed before rows moved: it belongs to the row that was there, or to none if that
   * one is gone. Touches on the former place of the row with `ignoredKey` aren't corrected.
   */
  aim(at: Point, ignoredKey?: unknown): Point | undefined {
    const row = this.recent[0]?.rows.find(
      ({ center, width, height }) =>
        Math.abs(at.x - center.x) < width / 2 && Math.abs(at.y - center.y) < height / 2,
    );
    if (row?.key === undefined || row.key === ignoredKey) return at;
    const center = this.currentRows().find(({ key }) => key === row.key)?.center;
    return center && { x: at.x + center.x - row.center.x, y: at.y + center.y - row.center.y };
  }

  private get recent(): typeof this.changes {
    return this.changes.filter(({ until }) => TimeMgr.timestamp - until < REACTION_TIME);
  }
}
