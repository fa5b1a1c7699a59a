import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
import { HangUpCreepLO, HangUpLO } from '#config/table/hangUp';
import { ItemLO } from '#config/table/items';
import { PlayerLevelUpgradeLO } from '#config/table/player';
import { ShopWorkLO } from '#config/table/shops';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { drawHero, noCalls } from '#rules/draw/drawHero';
import { enemiesOf, type FighterSetup } from '#rules/fight/index';
import {
  afterDefeat,
  afterWin,
  fightOnAlone,
  isAlone,
  isLastRound,
  type Stand,
  strengthened,
} from '#rules/growth/adventure';
import { times } from '#rules/growth/costs';
import {
  afterClaim,
  claimable,
  coinsAgain,
  earn,
  GOLD,
  POT_LIMIT,
  type Pot,
  restOfReward,
  roundCoins,
} from '#rules/growth/earnings';
import { freeTouches, goldOfTouch } from '#rules/growth/goldTouches';
import { openingStage } from '#rules/growth/openings';
import { tapDamage } from '#rules/growth/summonerLevels';
import { kindOf } from '#rules/growth/teams';
import { readJson } from '#runtime/readJson';
import { experience, Item, item } from '../game/codes';
import { Errands } from './Errands';
import { fight } from './fight';
import type { Habits } from './habits';
import { pastimes } from './pastimes/index';
import { Team } from './Team';
import { Wallet } from './Wallet';

const DAY = 24 * 60;
/** Minutes that the screen takes for one action in a fight, and for the entrance of the enemies. */
const [ACTION_TIME, ENTRANCE_TIME] = [0.7 / 60, 2 / 60];
/** Rounds after which a fight outside the adventure is lost. */
const MODE_ROUNDS = 15;
/** Hits per second that a torch adds to the player's taps, and the minutes for which it burns. */
const TORCH = { hits: 2, minutes: 30 };
/** Gold that the player must have before buying a pack, as a multiple of its price. */
const MIN_SAVINGS = 4;
/** Diamonds for a summoning ticket. */
const TICKET_PRICE = 150;
const CRYSTALS = [
  Item.GreenCrystal,
  Item.BlueCrystal,
  Item.PurpleCrystal,
  Item.OrangeCrystal,
  Item.RedCrystal,
];

/** A simulated player of the whole game, with the given habits. Times are in minutes since the beginning. */
export class Traveller {
  minutes = 0;
  /** The highest stage passed, and the minute at which each one was. */
  best = 0;
  readonly passedAt: number[] = [0];
  /** Rounds of the next stage whose coins have been collected. */
  private paidRounds = 0;
  readonly team = new Team();
  calls = noCalls;
  readonly wallet = new Wallet(() => this.best);
  /** Progress by mode, such as floors or ranks. */
  readonly reached: Record<string, number> = {};
  private readonly pastimes: readonly { feature: Feature; enjoy: () => void }[];
  private readonly errands: Errands;
  /** Kinds of heroes that the player has, with the minute at which each one first came. */
  readonly met = new Map<number, number>();
  private stand: Stand = { stage: 1, round: 1 };
  level = 1;
  private pot: Pot = {};
  private potSince = 0;
  private nextLook = 0;
  private torchUntil = 0;
  private freeCallDay = -1;
  private touchDay = -1;
  /** Ids of the packs bought on the black market since its last refresh. */
  private readonly sold = new Set<number>();
  private refreshes = 0;
  private marketDay = -1;

  constructor(
    readonly habits: Habits,
    readonly random: () => number,
  ) {
    this.errands = new Errands(habits.errands);
    for (const { code } of this.team.places) this.met.set(kindOf(code), 0);
    this.pastimes = pastimes.map(({ feature, begin }) => ({ feature, enjoy: begin(this) }));
  }

  /** Days since the start, which was on a Monday. */
  get day(): number {
    return Math.floor(this.minutes / DAY);
  }

  get stage(): number {
    return this.stand.stage;
  }

  isOpen(feature: Feature): boolean {
    return this.best >= openingStage(feature);
  }

  /**
   * Fights outside the adventure, and skips to the result: the damage, and the team with the lives that are left. Takes
   * the main team, unless another is given.
   */
  fight(
    enemies: readonly FighterSetup[],
    { rounds = MODE_ROUNDS, team = this.team.fighters() }: { rounds?: number; team?: FighterSetup[] } = {},
  ): { isWon: boolean; team: FighterSetup[]; damage: number } {
    this.minutes += ENTRANCE_TIME;
    return fight(team, enemies, rounds, this.random);
  }

  /** Plays all visits until this minute, with the idle progress between them. */
  playUntil(end: number): void {
    while (this.minutes < end) {
      const { at, length } = this.habits.visitAfter(this.minutes);
      if (at >= end) {
        this.beAway(end);
        return;
      }
      if (at > this.minutes) this.beAway(at);
      this.playFor(Math.min(length, end - at));
    }
  }

  private playFor(length: number): void {
    const end = this.minutes + length;
    this.look();
    let team = this.team.fighters();
    while (this.minutes < end) {
      const before = this.stand;
      const { stage, round } = before;
      if (round === 1) team = this.team.fighters();
      const code = HangUpLO.get(stage)?.round?.get(round - 1) ?? 0;
      const alone = isAlone(before);
      const hits = this.habits.taps + (this.torchUntil > this.minutes ? TORCH.hits : 0);
      const taps = { damage: tapDamage(this.team.summoner), perAction: hits * ACTION_TIME * 60 };
      const limit = HangUpCreepLO.get(code)?.battleRound ?? 0;
      const result = fight(alone ? [] : team, enemiesOf(HangUpCreepLO.get(code)), limit, this.random, taps);
      this.minutes += ENTRANCE_TIME + result.actions * ACTION_TIME;
      if (result.isWon) {
        if (!alone) team = result.team;
        this.collect(before);
        if (isLastRound(before)) this.pass(stage);
        this.stand = afterWin(before);
      } else {
        this.stand = afterDefeat(before);
        this.lightTorch();
      }
      if (this.minutes >= this.nextLook) this.look();
    }
    this.look();
  }

  private beAway(until: number): void {
    const seconds = (until - this.minutes) * 60;
    const { stand, passed } = fightOnAlone(this.stand, this.best, seconds, (stage, strength) =>
      this.winsAlone(stage, strength),
    );
    passed.forEach((stage, i) => {
      this.pass(stage, Math.min(until, this.minutes + 10 * (i + 1)));
    });
    this.stand = stand;
    this.minutes = until;
  }

  private winsAlone(stage: number, strength: number): boolean {
    let team = strengthened(this.team.fighters(), strength);
    return [...(HangUpLO.get(stage)?.round ?? [])].every((code) => {
      const result = fight(
        team,
        enemiesOf(HangUpCreepLO.get(code)),
        HangUpCreepLO.get(code)?.battleRound ?? 0,
        this.random,
      );
      team = result.team;
      return result.isWon;
    });
  }

  private collect(stand: Stand): void {
    const isNew = stand.stage > this.best && stand.round > this.paidRounds;
    if (isNew) this.paidRounds = stand.round;
    this.wallet.add(isNew ? roundCoins(stand) : coinsAgain(stand.stage));
  }

  private pass(stage: number, at = this.minutes): void {
    if (stage <= this.best) return;
    this.wallet.add(restOfReward(stage, this.paidRounds));
    this.best = stage;
    this.paidRounds = 0;
    this.passedAt[stage] = at;
    this.wallet.add(amountsOf(HangUpLO.get(stage)?.rewards));
  }

  private lightTorch(): void {
    if (!this.habits.buys || !this.isOpen(Feature.HangUpSystemTurret) || this.torchUntil > this.minutes)
      return;
    if (this.wallet.pay([item(Item.Torch, 1)])) this.torchUntil = this.minutes + TORCH.minutes;
  }

  /** Claims all rewards that are ready, plays the pastimes and spends the income. */
  private look(): void {
    const { wallet, minutes, habits, day } = this;
    this.nextLook = minutes + habits.glance;
    if (this.isOpen(Feature.HangUpSystemEarn)) this.emptyPot();
    if (this.isOpen(Feature.Task)) wallet.add(this.errands.claim(this, day));
    if (this.isOpen(Feature.CrystalTower)) this.breakCrystals();
    if (this.isOpen(Feature.HeroGaCha)) this.recruit(day);
    if (this.isOpen(Feature.TouchGoldHand)) this.touchGold(day);
    for (const { feature, enjoy } of this.pastimes) if (this.isOpen(feature)) enjoy();
    const next = () => PlayerLevelUpgradeLO.get(this.level)?.exp ?? Number.POSITIVE_INFINITY;
    while (wallet.pay([experience(next())])) this.level++;
    if (!this.best) return;
    do this.team.grow(wallet, this.level, this.isOpen(Feature.Equip));
    while (this.buysPack(day));
  }

  private emptyPot(): void {
    this.pot = earn(this.pot, this.stage, Math.min(this.minutes - this.potSince, POT_LIMIT / 60));
    this.wallet.add(claimable(this.pot));
    this.pot = afterClaim(this.pot);
    this.potSince = this.minutes;
  }

  private breakCrystals(): void {
    for (const code of CRYSTALS) {
      const num = this.wallet.takeAll(EntityType.EEntityTypeItem, code);
      if (!num) continue;
      const content = readJson<readonly Triple[]>(ItemLO.get(code)?.effect);
      this.wallet.add(times(content, num));
    }
    this.wallet.add(this.errands.claimCrystalPrizes(this.wallet));
  }

  private recruit(day: number): void {
    const { wallet } = this;
    const price: Triple = [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, TICKET_PRICE];
    if (this.freeCallDay < day) {
      this.freeCallDay = day;
      this.call();
    }
    while (wallet.pay([item(Item.SummonTicket, 1)]) || (this.habits.buys && wallet.pay([price]))) this.call();
  }

  private call(): void {
    const { hero, reward, calls } = drawHero(this.calls, (kind) => this.met.has(kind), this.random);
    this.calls = calls;
    if (!this.met.has(hero.subType)) this.met.set(hero.subType, this.minutes);
    if (reward[0] === EntityType.EEntityTypeHero) this.team.join(hero.code);
    else this.wallet.add([reward]);
  }

  /** Uses the day's free exchanges for gold. */
  private touchGold(day: number): void {
    if (this.touchDay === day) return;
    this.touchDay = day;
    this.wallet.add([[...GOLD, freeTouches() * goldOfTouch(this.stage)]]);
  }

  /**
   * Buys a pack on the black market with spare gold: the one of which the player has least. Answers whether one was
   * bought. New goods come each day, and with each free refresh.
   */
  private buysPack(day: number): boolean {
    const { wallet, sold } = this;
    if (!this.habits.buys || !this.isOpen(Feature.ShopMystical)) return false;
    const packs = this.errands.packsFor(this.best);
    const isNewDay = day !== this.marketDay;
    if (isNewDay) this.refreshes = ShopWorkLO.get(ShopType.ShopTypeRefresh)?.initFreeRefreshTimes ?? 0;
    this.marketDay = day;
    const isSoldOut = packs.every(({ id }) => sold.has(id));
    if (isNewDay || (isSoldOut && this.refreshes-- > 0)) sold.clear();
    const held = ({ reward: [type, code, num] }: (typeof packs)[number]) => wallet.held(type, code) / num;
    const [pack] = packs.filter(({ id }) => !sold.has(id)).sort((a, b) => held(a) - held(b));
    if (!pack || wallet.held(...GOLD) < MIN_SAVINGS * pack.cost[2] || !wallet.pay([pack.cost])) return false;
    wallet.add([pack.reward]);
    sold.add(pack.id);
    return true;
  }
}
