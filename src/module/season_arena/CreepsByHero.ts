import { CreepLO } from '#config/table/CreepLO';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds without use until they are forgotten, and from one look to the next. */
const [UNUSED, LOOK] = [300, 10];

/** The creeps by the codes of their heroes: made when somebody asks, and dropped when nobody does for a while. */
export class CreepsByHero {
  private readonly rows = new Map<number, CreepLO>();
  private usedDt = 0;
  private timer = -1;

  get(): ReadonlyMap<number, CreepLO> {
    if (!this.rows.size) for (const row of CreepLO.store.getValues()) this.rows.set(row.heroId, row);
    this.usedDt = TimeMgr.Ins.timestamp;
    if (this.timer < 0) this.timer = TimeMgr.Ins.callInterval(LOOK, () => this.look());
    return this.rows;
  }

  clear(): void {
    this.rows.clear();
    if (this.timer >= 0) TimeMgr.Ins.remove(this.timer);
    this.timer = -1;
  }

  private look(): void {
    if (TimeMgr.Ins.timestamp > this.usedDt + UNUSED) this.clear();
  }
}
