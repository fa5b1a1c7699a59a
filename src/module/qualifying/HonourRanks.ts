import type { GetRankByAreaIdR_Qualifying_S2C } from '#proxy/proto/QualifyingProto';
import { clock } from '#runtime/Clock';
import type { Dictionary } from '#runtime/Dictionary';

type Ranks = GetRankByAreaIdR_Qualifying_S2C;
type Counts = Dictionary<number, number>;

/** The device's time in seconds. */
const now = () => Math.floor(clock.now() / 1000);

/** Cache of the ranking of each area, and the ids of the players whom this player has praised today. */
export class HonourRanks {
  private readonly areas = new Map<number, { dt: number; data: Ranks }>();
  private praised: readonly number[] = [];

  /** Cached ranking of an area, unless it is older than `maxAge` seconds. */
  find(area: number, maxAge: number): Ranks | undefined {
    const cached = this.areas.get(area);
    return cached && cached.dt + maxAge > now() ? cached.data : undefined;
  }

  keep(area: number, data: Ranks): void {
    this.areas.set(area, { dt: now(), data });
  }

  get praises(): number {
    return this.praised.length;
  }

  hasPraised(playerId: number): boolean {
    return this.praised.includes(playerId);
  }

  setPraised(record: Counts | undefined): void {
    this.praised = record?.getKeys() ?? [];
  }

  /** Updates a player's number of praises in the cached ranking. */
  updateCount(area: number, counts: Counts | undefined): void {
    const [playerId] = counts?.getKeys() ?? [];
    const cached = this.areas.get(area)?.data.rankThumbsUpRecordMap;
    if (playerId !== undefined && cached?.contains(playerId))
      cached.add(playerId, counts?.get(playerId) ?? 0);
  }

  clear(): void {
    this.areas.clear();
    this.praised = [];
  }
}
