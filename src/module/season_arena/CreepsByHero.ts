import { CreepLO } from '#config/table/CreepLO';
import { TimeMgr } from '#runtime/TimeMgr';
import { Timers } from '#runtime/Timers';

/** Seconds without use until the map is dropped. */
const MAX_IDLE_TIME = 300;
/** Seconds from one check of that to the next. */
const CHECK_INTERVAL = 10;

/** The creeps by the codes of their heroes. The map is built when it is needed, and dropped when unused. */
export class CreepsByHero {
  private readonly rows = new Map<number, CreepLO>();
  private usedDt = 0;
  private readonly timers = new Timers(this);

  get(): ReadonlyMap<number, CreepLO> {
    if (!this.rows.size) for (const row of CreepLO.store.getValues()) this.rows.set(row.heroId, row);
    this.usedDt = TimeMgr.Ins.timestamp;
    if (!this.timers.has(this.clearIfUnused)) this.timers.every(CHECK_INTERVAL, this.clearIfUnused);
    return this.rows;
  }

  clear(): void {
    this.rows.clear();
    this.timers.end();
  }

  private clearIfUnused(): void {
    if (TimeMgr.Ins.timestamp > this.usedDt + MAX_IDLE_TIME) this.clear();
  }
}
