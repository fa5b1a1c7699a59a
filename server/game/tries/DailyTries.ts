import { dayOf, renew } from '../days';
import type { Player } from '../Player';
import { type Sale, Tries } from './Tries';

export interface DailyCounts {
  /** Day that `used` and `bought` belong to. */
  day: number;
  /** Number of free tries used. */
  used: number;
  bought: number;
  /** Number of tries left from tickets and purchases. */
  more: number;
}

/** Tries of which some are free each day: `new DailyTries('TrialBoss', fieldFights)`. */
export class DailyTries extends Tries<DailyCounts> {
  constructor(
    name: string,
    private readonly free: (player: Player) => number,
    sale?: Sale,
  ) {
    super(name, sale);
  }

  of(player: Player): DailyCounts {
    const counts = this.saved(player, { day: 0, used: 0, bought: 0, more: 0 });
    renew(counts, 'day', dayOf(player.world.now), { used: 0, bought: 0 });
    return counts;
  }

  left(player: Player): number {
    return this.freeLeft(player) + this.of(player).more;
  }

  /** Uses tries, free ones first. */
  use(player: Player, num = 1): void {
    const counts = this.of(player);
    const free = Math.min(num, this.freeLeft(player));
    counts.used += free;
    counts.more -= num - free;
  }

  add(player: Player, num: number): void {
    this.of(player).more += num;
  }

  private freeLeft(player: Player): number {
    return Math.max(0, this.free(player) - this.of(player).used);
  }
}
