import { HeroHandbookLO, HeroLO, HeroStarHandbookLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroCommonInfo_Hero_S2C, HeroHistoryInfo_Hero_S2C } from '#proxy/proto/HeroProto';

/** A hero as the handbook lists it. */
export interface HandBookEntry {
  readonly type: number;
  readonly code: number;
  readonly race: number;
  readonly color: number;
  readonly initStar: number;
  readonly tier: number;
  readonly subType: number;
  readonly profession: number;
}

const kindOf = (code: number): number => HeroLO.get(code)?.subType ?? 0;

/** Every hero form that the player has ever had, and the star points that were claimed for them. */
export class HeroBook {
  info: HeroCommonInfo_Hero_S2C | undefined;
  readonly history = new Map<number, HeroHistoryInfo_Hero_S2C>();
  /** Kinds that stand in the history. */
  readonly activeKinds: Record<number, true> = {};
  /** Professions with a star point to claim. */
  unclaimed: number[] = [];
  private readonly formsOfKind = new Map<number, number[]>();
  private readonly received = new Set<number>();
  /** Kinds of which a point is claimed. */
  private readonly begunKinds = new Set<number>();
  private rows: HandBookEntry[] | undefined;

  /** One entry for each kind, in the order of the table. */
  get entries(): readonly HandBookEntry[] {
    this.rows ??= HeroHandbookLO.store.getValues().flatMap(({ code }) => {
      const row = HeroLO.get(code);
      if (!row) return [];
      const { race, color, initStar, tier, subType, profession } = row;
      const type = EntityType.EEntityTypeHero;
      return [{ type, code, race, color, initStar, tier, subType, profession }];
    });
    return this.rows;
  }

  addHistory(records: Iterable<HeroHistoryInfo_Hero_S2C>): void {
    for (const record of records) {
      const { code } = record;
      const kind = kindOf(code);
      if (!this.history.has(code)) this.formsOfKind.set(kind, [...(this.formsOfKind.get(kind) ?? []), code]);
      this.history.set(code, record);
      this.activeKinds[kind] = true;
    }
  }

  setInfo(info: HeroCommonInfo_Hero_S2C): void {
    this.info = info;
    for (const code of info.starReceivedList) {
      this.received.add(code);
      this.begunKinds.add(kindOf(code));
    }
    this.findUnclaimed();
  }

  isReceived(code: number): boolean {
    return this.received.has(code);
  }

  /** Nothing of the hero's kind is claimed yet. */
  isFirstPoint(code: number): boolean {
    return !this.begunKinds.has(kindOf(code));
  }

  findUnclaimed(): void {
    const professions = new Set<number>();
    if (this.info) {
      for (const code of this.history.keys()) {
        const profession = HeroLO.get(code)?.profession;
        if (profession && !this.received.has(code)) professions.add(profession);
      }
    }
    this.unclaimed = [...professions];
  }

  /** The simplest form of a hero's kind whose star point is still to be claimed. */
  nextUnclaimed(code: number): number | null {
    const forms = this.formsOfKind.get(kindOf(code)) ?? [];
    const open = forms.filter((form) => !this.received.has(form));
    const starsOf = (form: number) => HeroLO.get(form)?.initStar ?? 0;
    return open.reduce<number | null>(
      (best, form) => (best === null || starsOf(form) < starsOf(best) ? form : best),
      null,
    );
  }

  /** The star score whose reward comes next; nothing after the last. */
  get nextTarget(): HeroStarHandbookLO | undefined {
    const highest = Math.max(0, ...(this.info?.starTargeted ?? []));
    return HeroStarHandbookLO.store.getValues().find(({ id }) => id > highest);
  }

  /** Whether it has been reached. */
  get hasReward(): boolean {
    const next = this.nextTarget;
    return this.info !== undefined && next !== undefined && this.info.starExp >= next.id;
  }

  get hasPoint(): boolean {
    return this.info !== undefined && [...this.history.keys()].some((code) => !this.received.has(code));
  }

  /** The next player must find nothing of the last one. */
  clear(): void {
    this.info = undefined;
    this.rows = undefined;
    this.unclaimed = [];
    this.history.clear();
    this.formsOfKind.clear();
    this.received.clear();
    this.begunKinds.clear();
    for (const kind of Object.keys(this.activeKinds)) delete this.activeKinds[Number(kind)];
  }
}
