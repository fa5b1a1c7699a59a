import { MagicalLO } from '#config/table/magicals';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { type Fed, feed, levelRow, MAX_FOOD_KINDS, topLevel } from '#rules/growth/magicals';
import { canFeed } from './food';
import { MagicalModule } from './MagicalModule';
import type { Portion } from './magicalRequests';
import { leastFirst } from './order';

type Magical = Magical_GameDef_S2C;

/** Why nothing can be added to the selection. */
export enum Limit {
  /** It is enough for the highest level. */
  Full = 1,
  /** It holds the maximum number of different artifacts and materials. */
  Things = 2,
}

/** An artifact or a stack of materials in the list of food; a locked one can't be selected. */
export interface Candidate {
  readonly record: Magical;
  readonly locked: boolean;
}

/** Experience in the bar of the next level. */
export interface LevelBar {
  readonly value: number;
  readonly most: number;
}

const expOf = ({ code }: Magical) => MagicalLO.get(code)?.decomposeExp ?? 0;
const neededExp = ({ code }: Magical, level: number) => levelRow(code, level)?.exp ?? 0;

/** The artifacts and materials that the player selects as food for an artifact, and the level that they bring it. */
export class FeedChoice {
  private readonly nums = new Map<string, number>();
  private record: Magical | undefined;

  /** Starts an empty selection for an artifact. */
  begin(record: Magical): void {
    this.nums.clear();
    this.record = record;
  }

  /** To be called when the store has changed: deselects what is gone or worn by now. */
  renew(record: Magical): void {
    this.record = record;
    for (const [uuid, num] of this.nums) {
      const held = MagicalModule.Ins.getMagical(uuid);
      const left = held && canFeed(record.code, held) ? Math.min(num, held.num) : 0;
      if (left) this.nums.set(uuid, left);
      else this.nums.delete(uuid);
    }
  }

  /** Everything that the list shows: unlocked entries first, the least valuable before the best. */
  get candidates(): Candidate[] {
    const { record } = this;
    if (!record) return [];
    const others = [...MagicalModule.Ins.uuid2MagicalMap.values()].filter(
      ({ uuid, code }) => uuid !== record.uuid && MagicalLO.get(code)?.type !== MagicalType.Star,
    );
    return others
      .map((other) => ({ record: other, locked: !canFeed(record.code, other) }))
      .sort((a, b) => Number(a.locked) - Number(b.locked) || leastFirst(a.record, b.record));
  }

  get portions(): Portion[] {
    return [...this.nums].map(([uuid, num]) => ({ uuid, num }));
  }

  numOf(uuid: string): number {
    return this.nums.get(uuid) ?? 0;
  }

  /** Experience that the whole selection gives. */
  get exp(): number {
    return this.portions.reduce((sum, { uuid, num }) => {
      const held = MagicalModule.Ins.getMagical(uuid);
      return sum + (held ? num * expOf(held) : 0);
    }, 0);
  }

  get fed(): Fed {
    const { code = 0, level = 0, exp = 0 } = this.record ?? {};
    return feed({ code, level, exp }, this.exp);
  }

  /** Number of levels that the artifact would gain. */
  get gain(): number {
    return this.fed.level - (this.record?.level ?? 0);
  }

  get bar(): LevelBar {
    const { record, fed } = this;
    if (!record) return { value: 0, most: 1 };
    const isTop = fed.level >= topLevel(record.code);
    // If the experience ends exactly on a new level, the bar shows that level as full.
    if (isTop || (!fed.exp && fed.level > record.level)) {
      const needed = neededExp(record, fed.level);
      return { value: needed + fed.lost, most: needed };
    }
    return { value: fed.exp, most: neededExp(record, fed.level + 1) };
  }

  get limit(): Limit | undefined {
    const { record } = this;
    if (!record || this.fed.level >= topLevel(record.code)) return Limit.Full;
    return this.nums.size >= MAX_FOOD_KINDS ? Limit.Things : undefined;
  }

  /** Selects one unit more or fewer; after the last unit it starts again at 0. Returns the limit that prevents it. */
  change({ uuid, num }: Magical, by: 1 | -1): Limit | undefined {
    const before = this.numOf(uuid);
    const isAll = by > 0 && before >= num;
    if (!isAll && by > 0 && this.limit) return this.limit;
    const next = isAll ? 0 : Math.max(0, before + by);
    if (next) this.nums.set(uuid, next);
    else this.nums.delete(uuid);
    return undefined;
  }

  /** Selects food in the order of the list until the next level is reached. Returns whether anything was added. */
  addLevel(): boolean {
    const { gain, exp } = this;
    for (const { record, locked } of this.candidates) {
      if (locked || !expOf(record)) continue;
      while (this.numOf(record.uuid) < record.num) {
        if (this.limit) return this.exp > exp;
        this.change(record, 1);
        if (this.gain > gain) return true;
      }
    }
    return this.exp > exp;
  }
}
