import type { GetRankByAreaIdR_Qualifying_S2C } from '#proxy/proto/QualifyingProto';
import { clock } from '#runtime/Clock';
import type { Dictionary } from '#runtime/Dictionary';

type Ranks = GetRankByAreaIdR_Qualifying_S2C;
type Counts = Dictionary<number, number>;

/** Seconds of the device's clock. */
const now = () => Math.floor(clock.now() / 1000);

/** The best of each area, as the server has told them, and whom the player has praised today. */
export class HonourRanks {
  private readonly areas = new Map<number, { dt: number; data: Ranks }>();
  private praised: readonly number[] = [];

  /** What is known of an area, unless it is older than so many seconds. */
  find(area: number, maxAge: number): Ranks | undefined {
    const known = this.areas.get(area);
    return known && known.dt + maxAge > now() ? known.data : undefined;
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

  /** Writes the new count of somebody who has been praised into the list that shows him. */
  count(area: number, counts: Counts | undefined): void {
    const [playerId] = counts?.getKeys() ?? [];
    const known = this.areas.get(area)?.data.rankThumbsUpRecordMap;
    if (playerId !== undefined && known?.contains(playerId)) known.add(playerId, counts?.get(playerId) ?? 0);
  }

  clear(): void {
    this.areas.clear();
    this.praised = [];
  }
}
