import { triesNow } from '#rules/growth/tries';
import { dayOf, renew } from '../days';
import type { Player } from '../Player';
import { type Sale, Tries } from './Tries';

/** Times are server time in seconds. */
export interface RecoveringCounts {
  count: number;
  /** Time at which the wait for the next try began. */
  since: number;
  /** Seconds already waited for a try when bought ones filled them up. They count for the next wait. */
  waited: number;
  /** Day that `bought` belongs to. */
  day: number;
  bought: number;
}

/** Tries that come back one after the other, each after `period` seconds, up to a maximum. */
export class RecoveringTries extends Tries<RecoveringCounts> {
  constructor(
    name: string,
    readonly max: () => number,
    private readonly period: () => number,
    sale?: Sale,
  ) {
    super(name, sale);
  }

  of(player: Player): RecoveringCounts {
    const { now } = player.world;
    const counts = this.saved(player, { count: this.max(), since: 0, waited: 0, day: 0, bought: 0 });
    Object.assign(counts, triesNow(counts, this.max(), this.period(), now));
    renew(counts, 'day', dayOf(now), { bought: 0 });
    return counts;
  }

  left(player: Player): number {
    return this.of(player).count;
  }

  /** Uses tries. If they were full, the wait for the next one begins. */
  use(player: Player, num = 1): void {
    const counts = this.of(player);
    const wereFull = counts.count >= this.max();
    counts.count -= num;
    if (!wereFull || counts.count >= this.max()) return;
    counts.since = player.world.now - counts.waited;
    counts.waited = 0;
  }

  /** Adds tries, also beyond the maximum. */
  add(player: Player, num: number): void {
    const counts = this.of(player);
    const wereFull = counts.count >= this.max();
    counts.count += num;
    if (!wereFull && counts.count >= this.max()) counts.waited = player.world.now - counts.since;
  }
}
