import { MagicalLO } from '#config/table/magicals';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { type Fed, feed, levelRow, MOST_FOOD, topLevel } from '#rules/growth/magicals';
import { canFeed } from './food';
import { MagicalModule } from './MagicalModule';
import type { Portion } from './magicalRequests';
import { leastFirst } from './order';

type Magical = Magical_GameDef_S2C;

/** Why nothing more can be added. */
export enum Limit {
  /** The choice reaches the last level. */
  Full = 1,
  /** There are so many different things in it. */
  Things = 2,
}

/** A thing that could be fed, and whether it may. */
export interface Candidate {
  readonly record: Magical;
  readonly locked: boolean;
}

/** What the bar of the next level shows. */
export interface LevelBar {
  readonly value: number;
  readonly most: number;
}

const worthOf = ({ code }: Magical) => MagicalLO.get(Number(code))?.decomposeExp ?? 0;
const needOf = ({ code }: Magical, level: number) => levelRow(code, level)?.exp ?? 0;

/** What an artifact is about to be fed with, and what would become of it. */
export class FeedChoice {
  private readonly nums = new Map<string, number>();
  private record: Magical | undefined;

  /** Begins with nothing chosen. */
  begin(record: Magical): void {
    this.nums.clear();
    this.record = record;
  }

  /** The store has changed: what is gone, or worn by now, is no longer in the choice. */
  renew(record: Magical): void {
    this.record = record;
    for (const [uuid, num] of this.nums) {
      const held = MagicalModule.Ins.getMagical(uuid);
      const left = held && canFeed(record.code, held) ? Math.min(num, Number(held.num)) : 0;
      if (left) this.nums.set(uuid, left);
      else this.nums.delete(uuid);
    }
  }

  /** What may be fed comes first, the least of it before the best. */
  get candidates(): Candidate[] {
    const { record } = this;
    if (!record) return [];
    const others = [...MagicalModule.Ins.uuid2MagicalMap.values()].filter(
      ({ uuid, code }) => uuid !== record.uuid && MagicalLO.get(Number(code))?.type !== MagicalType.Star,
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

  /** Experience of all that is chosen. */
  get exp(): number {
    return this.portions.reduce((sum, { uuid, num }) => {
      const held = MagicalModule.Ins.getMagical(uuid);
      return sum + (held ? num * worthOf(held) : 0);
    }, 0);
  }

  get fed(): Fed {
    const { code = 0, level = 0, exp = 0 } = this.record ?? {};
    return feed({ code, level, exp: Number(exp) }, this.exp);
  }

  /** So many levels it brings. */
  get gain(): number {
    return this.fed.level - (this.record?.level ?? 0);
  }

  get bar(): LevelBar {
    const { record, fed } = this;
    if (!record) return { value: 0, most: 1 };
    const isTop = fed.level >= topLevel(record.code);
    // What ends exactly on a level shows that level as full.
    if (isTop || (!fed.exp && fed.level > record.level)) {
      const most = needOf(record, fed.level);
      return { value: most + fed.lost, most };
    }
    return { value: fed.exp, most: needOf(record, fed.level + 1) };
  }

  get limit(): Limit | undefined {
    const { record } = this;
    if (!record || this.fed.level >= topLevel(record.code)) return Limit.Full;
    return this.nums.size >= MOST_FOOD ? Limit.Things : undefined;
  }

  /** One more or one fewer; one more than there are begins again with none. Answers what stands against it. */
  change({ uuid, num }: Magical, by: 1 | -1): Limit | undefined {
    const before = this.numOf(uuid);
    const isAll = by > 0 && before >= Number(num);
    if (!isAll && by > 0 && this.limit) return this.limit;
    const next = isAll ? 0 : Math.max(0, before + by);
    if (next) this.nums.set(uuid, next);
    else this.nums.delete(uuid);
    return undefined;
  }

  /** Adds in order until the next level is reached, or nothing is left. Answers whether there was anything. */
  addLevel(): boolean {
    const { gain, exp } = this;
    for (const { record, locked } of this.candidates) {
      if (locked || !worthOf(record)) continue;
      while (this.numOf(record.uuid) < Number(record.num)) {
        if (this.limit) return this.exp > exp;
        this.change(record, 1);
        if (this.gain > gain) return true;
      }
    }
    return this.exp > exp;
  }
}
