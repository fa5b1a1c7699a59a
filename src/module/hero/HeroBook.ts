import { HeroHandbookLO, HeroLO, HeroStarHandbookLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroCommonInfo_Hero_S2C, HeroHistoryInfo_Hero_S2C } from '#proxy/proto/HeroProto';
import { kindOf } from '#rules/growth/teams';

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

/**
 * The player's history of heroes, and the star points claimed for them. A hero gets another code with each star: these
 * codes are its forms, and together its kind.
 */
export class HeroBook {
  info: HeroCommonInfo_Hero_S2C | undefined;
  readonly history = new Map<number, HeroHistoryInfo_Hero_S2C>();
  /** Kinds of which the player has had a form. */
  readonly activeKinds: Record<number, true> = {};
  /** Professions with a star point to claim. */
  unclaimed: number[] = [];
  private readonly formsOfKind = new Map<number, number[]>();
  private readonly claimedForms = new Set<number>();
  /** Kinds with at least one claimed star point. */
  private readonly claimedKinds = new Set<number>();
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
      this.claimedForms.add(code);
      this.claimedKinds.add(kindOf(code));
    }
    this.updateUnclaimed();
  }

  isReceived(code: number): boolean {
    return this.claimedForms.has(code);
  }

  /** Whether no star point of the hero's kind has been claimed yet. */
  isFirstPoint(code: number): boolean {
    return !this.claimedKinds.has(kindOf(code));
  }

  updateUnclaimed(): void {
    const professions = new Set<number>();
    if (this.info) {
      for (const code of this.history.keys()) {
        const profession = HeroLO.get(code)?.profession;
        if (profession && !this.claimedForms.has(code)) professions.add(profession);
      }
    }
    this.unclaimed = [...professions];
  }

  /** The form with the fewest stars, of a hero's kind, whose star point is unclaimed. */
  nextUnclaimed(code: number): number | null {
    const forms = this.formsOfKind.get(kindOf(code)) ?? [];
    const open = forms.filter((form) => !this.claimedForms.has(form));
    const starsOf = (form: number) => HeroLO.get(form)?.initStar ?? 0;
    return open.reduce<number | null>(
      (best, form) => (best === null || starsOf(form) < starsOf(best) ? form : best),
      null,
    );
  }

  /** The star score that brings the next reward; undefined after the last one. */
  get nextTarget(): HeroStarHandbookLO | undefined {
    const highest = Math.max(0, ...(this.info?.starTargeted ?? []));
    return HeroStarHandbookLO.store.getValues().find(({ id }) => id > highest);
  }

  /** Whether the star score is high enough for the next reward. */
  get hasReward(): boolean {
    const next = this.nextTarget;
    return this.info !== undefined && next !== undefined && this.info.starExp >= next.id;
  }

  get hasUnclaimedPoint(): boolean {
    return this.info !== undefined && [...this.history.keys()].some((code) => !this.claimedForms.has(code));
  }

  /** Called when the player leaves, as another one may log in next. */
  clear(): void {
    this.info = undefined;
    this.rows = undefined;
    this.unclaimed = [];
    this.history.clear();
    this.formsOfKind.clear();
    this.claimedForms.clear();
    this.claimedKinds.clear();
    for (const kind of Object.keys(this.activeKinds)) delete this.activeKinds[Number(kind)];
  }
}
