import type { Feature } from '#proxy/proto/CommonProto';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { demand } from '../../ErrorCode';
import type { Player } from '../Player';
import { part } from '../part';
import { buyTries } from './buyTries';

export interface Sale {
  /** Feature whose prices hold. They rise with the number bought on a day. */
  readonly feature: Feature;
  /** Maximum number that can be bought a day. */
  readonly most?: (player: Player) => number;
}

const saved = part('Tries', () => ({}));

/**
 * Something of which a player has a limited number that is renewed by itself: fights in a mode, free draws, rewarded
 * adverts. Tries from purchases and tickets don't expire.
 */
export abstract class Tries<Counts extends { bought: number }> {
  constructor(
    /** Name under which the counts are saved. */
    private readonly name: string,
    private readonly sale?: Sale,
  ) {}

  /** The player's counts at this moment. `bought` is the number bought today. */
  abstract of(player: Player): Counts;
  abstract left(player: Player): number;
  abstract use(player: Player, num?: number): void;
  /** Adds tries from tickets or purchases. */
  abstract add(player: Player, num: number): void;

  /** Sells tries. Refused beyond the day's maximum. */
  buy(player: Player, num: number): SClientCost_GameDef_S2C {
    demand(this.sale);
    const { feature, most } = this.sale;
    const counts = this.of(player);
    const cost = buyTries(player, feature, counts.bought, num, most?.(player));
    counts.bought += num;
    this.add(player, num);
    return cost;
  }

  /** The saved counts; `first` for a player without any. */
  protected saved(player: Player, first: Counts): Counts {
    const all = saved(player) as Record<string, Counts>;
    all[this.name] ??= first;
    return all[this.name];
  }
}
