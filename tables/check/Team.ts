import type { Triple } from '#config/column/columns';
import { EquipLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import { type FighterSetup, heroFighter } from '#rules/fight/index';
import { companions } from '#rules/growth/companions';
import { canPay } from '#rules/growth/costs';
import * as gear from '#rules/growth/equipment';
import * as heroes from '#rules/growth/heroLevels';
import { nextStar } from '#rules/growth/heroStars';
import * as summoners from '#rules/growth/summonerLevels';
import { TEAM_SIZE } from '#rules/growth/teams';
import type { Wallet } from './Wallet';

/** A place in the team. Levels and gear stay with it when another hero takes it. */
interface Place {
  code: number;
  level: number;
  section: number;
  readonly pieces: { readonly code: number; level: number; section: number }[];
}

/** A simulated player's summoner and heroes. */
export class Team {
  readonly places: Place[] = [];
  /** Codes of the heroes outside the team. They only gain stars. */
  readonly others: number[] = [];
  readonly summoner = { level: 1, section: 0 };

  constructor() {
    for (const code of companions()) if (code) this.join(code);
  }

  /** Puts a new hero into a free place, or into that of a weaker hero. */
  join(code: number): void {
    const { places } = this;
    if (places.length < TEAM_SIZE) {
      const pieces = EquipLO.store.getValues().map((kind) => ({ code: kind.code, level: 1, section: 1 }));
      places.push({ code, level: 1, section: 0, pieces });
      return;
    }
    const weakest = places.reduce((least, place) => (worth(place.code) < worth(least.code) ? place : least));
    if (worth(weakest.code) >= worth(code)) this.others.push(code);
    else {
      this.others.push(weakest.code);
      weakest.code = code;
    }
  }

  /** Gold prices of the next stars for which there are enough shards. */
  starsForGold(wallet: Wallet, playerLevel: number): number[] {
    return [...this.places.map(({ code }) => code), ...this.others].flatMap((code) => {
      const step = nextStar(code);
      if (!step || playerLevel < step.playerLevel) return [];
      const isGold = ([type]: Triple) => type === EntityType.EEntityTypeMoney;
      if (
        !canPay(
          step.costs.filter((cost) => !isGold(cost)),
          wallet.held,
        )
      )
        return [];
      return step.costs.filter(isGold).map(([, , num]) => num);
    });
  }

  fighters(): FighterSetup[] {
    return this.places.map(({ code, level, section, pieces }) =>
      heroFighter(0, { code, level, section }, gear.gearAttributes(pieces)),
    );
  }

  /** Buys all affordable upgrades. Stars come before gear, which would take all the gold. */
  grow(wallet: Wallet, playerLevel: number, hasGear: boolean): void {
    this.others.forEach((code, place) => {
      this.others[place] = this.withStars(code, wallet, playerLevel);
    });
    let taps = 0;
    for (let before = -1; before < taps; ) {
      before = taps;
      taps += this.raiseSummoner(wallet);
      const byLevel = [...this.places].sort((a, b) => a.level - b.level);
      for (const place of byLevel) taps += this.raiseHero(place, wallet, playerLevel);
      if (hasGear) for (const { pieces } of byLevel) taps += this.raiseGear(pieces, wallet);
    }
  }

  private withStars(code: number, wallet: Wallet, playerLevel: number): number {
    let form = code;
    for (;;) {
      const step = nextStar(form);
      if (!step || playerLevel < step.playerLevel || !wallet.pay(step.costs)) return form;
      form = step.code;
    }
  }

  private raiseSummoner(wallet: Wallet): number {
    const { summoner, places } = this;
    if (summoners.isSummonerSectionDue(summoner)) {
      if (!wallet.pay(summoners.summonerSectionCosts(summoner.section))) return 0;
      summoner.section++;
      return 1;
    }
    const levels = places.map(({ level }) => level);
    const { maxLevel } = summoners.summonerReach(summoner.section, levels);
    if (summoner.level >= maxLevel) return 0;
    const { upLevel, cost } = summoners.summonerLevelOffer(summoner.level, maxLevel, wallet.held);
    if (!wallet.pay(cost)) return 0;
    summoner.level += upLevel;
    return 1;
  }

  private raiseHero(place: Place, wallet: Wallet, playerLevel: number): number {
    const star = nextStar(place.code);
    if (star && playerLevel >= star.playerLevel && wallet.pay(star.costs)) {
      place.code = star.code;
      return 1;
    }
    if (heroes.isHeroSectionDue(place)) {
      if (!heroes.canRiseSection(place, this.summoner.section)) return 0;
      if (!wallet.pay(heroes.heroSectionCosts(place.section))) return 0;
      place.section++;
      return 1;
    }
    const cap = heroes.heroLevelCap(place.section, this.summoner.level);
    // One level at a time, so that all heroes grow evenly.
    if (place.level >= cap || !wallet.pay(heroes.heroLevelCosts(place.level))) return 0;
    place.level++;
    return 1;
  }

  private raiseGear(pieces: Place['pieces'], wallet: Wallet): number {
    const { growth, costs } = gear.strengthenAll(pieces, this.summoner.level, wallet.held);
    if (!wallet.pay(costs)) return 0;
    for (const [place, piece] of pieces.entries()) Object.assign(piece, growth[place]);
    return 1;
  }
}

const worth = (code: number) => {
  const row = HeroLO.get(code);
  return (row?.color ?? 0) * 3 + (row?.initStar ?? 0);
};
