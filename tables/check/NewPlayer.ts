import type { Pair, Triple } from '#config/column/columns';
import { EquipUpgradeCostsLO, EquipUpsectionCostsLO } from '#config/table/gear';
import { UnlockLO } from '#config/table/guide';
import type { HangUpLO } from '#config/table/hangUp';
import { HeroLO, HeroSectionLO, HeroUpgradeCostsLO, HeroUpstarCostsLO } from '#config/table/heroes';
import { PlayerLevelUpgradeLO, SummonerUpGradeLO, SummonerUpSectionLO } from '#config/table/player';
import { DailyTaskBoxRewardLO, TaskLO } from '#config/table/tasks';
import { readJson } from '#framework/runtime/readJson';
import {
  EColorType_Common_Enum as Color,
  EEntityType_Common_Enum as Entity,
  MODULE_Common_Enum as Feature,
} from '#proxy/proto/CommonProto';
import { TaskType_Task_Enum as TaskKind } from '#proxy/proto/TaskProto';
import { amountsOf, sums, times } from '#server/game/entities';
import { companions } from '#server/game/heroRules';
import { chipCode, experience, Item, item } from '../game/codes';
import { fight } from './fight';
import { heroFighter, roundsOf } from './fighters';

/** One of the five places in the team. Levels and gear stay with the place when a better hero takes it. */
interface Place {
  code: number;
  level: number;
  section: number;
  gear: { level: number; section: number };
}

interface Step {
  readonly costs: readonly Triple[];
  take(): void;
}

const TEAM = 5;
const DAY = 24 * 60;
/** So much of a stage's reward comes in with each minute. */
export const SHARE_A_MINUTE = 0.1;
/** Minutes that the screen needs for one action, and to bring on the next enemies. */
const [ACTION, ENTRANCE] = [0.65 / 60, 4 / 60];
/** He tries again when he has grown by so many steps. */
const STEPS_BETWEEN_TRIES = 8;
/** Of 100 draws so many give a hero of the quality, or of one above it in this list. */
const odds: readonly (readonly [Color, number])[] = [
  [Color.EColorTypeLegend, 1],
  [Color.EColorTypeRed, 3],
  [Color.EColorTypeOrange, 12],
  [Color.EColorTypePurple, 32],
  [Color.EColorTypeBlue, 58],
  [Color.EColorTypeGreen, 82],
  [Color.EColorTypeWhite, 100],
];

const keyOf = ([type, code]: Triple) => `${type}_${code}`;

/** Someone who plays well: he fights, collects, and spends at once what he has on whatever makes him stronger. */
export class NewPlayer {
  minutes = 0;
  private readonly team: Place[];
  private readonly summoner = { level: 1, section: 0 };
  private level = 1;
  /** The last stage that he has passed. */
  private passed = 0;
  /** The first draw is free. */
  private readonly has = new Map([[keyOf(item(Item.SummonTicket, 1)), 1]]);
  private readonly kinds = HeroLO.store.getValues().filter((row) => row.isShow && row.initStar === 1);
  private days = 0;
  private readonly gearLevel = remember(gearAt);
  private readonly gearSection = remember(gearSectionAt);

  constructor(private readonly random: () => number) {
    this.team = companions().flatMap((code) => (code ? placeFor(code) : []));
  }

  /** Whether a feature has opened by now. */
  isOpen(feature: Feature): boolean {
    const [, stage = 0] = readJson<number[]>(UnlockLO.get(feature)?.condition);
    return this.passed >= stage;
  }

  /** Fights until the stage is passed. Answers the minutes, or nothing when `patience` ran out. */
  pass(stage: HangUpLO, patience: number): number | undefined {
    const start = this.minutes;
    const income = amountsOf(stage.passRewards);
    this.spend();
    while (!this.wins(stage)) {
      for (let steps = 0; steps < STEPS_BETWEEN_TRIES; steps += this.spend()) {
        if (this.minutes - start > patience) return undefined;
        this.wait(Math.max(1, (this.minutes - start) / 10), income);
      }
    }
    this.passed = stage.id;
    this.collect(income);
    this.collect(amountsOf(stage.rewards));
    return this.minutes - start;
  }

  private wins(stage: HangUpLO): boolean {
    // The torch alone fights in such stages, and a player who taps always wins.
    if (!stage.sectionType) {
      this.minutes += 1;
      return true;
    }
    const team = this.team.map(({ code, level, section, gear }) =>
      heroFighter(code, level, section, this.gearLevel(gear.level).attributes),
    );
    return roundsOf(stage).every(({ enemies, rounds }) => {
      const { isWon, actions } = fight(team, enemies, rounds, this.random);
      this.wait(ENTRANCE + actions * ACTION, amountsOf(stage.passRewards));
      return isWon;
    });
  }

  private wait(minutes: number, income: readonly Triple[]): void {
    this.minutes += minutes;
    this.collect(times(income, SHARE_A_MINUTE * minutes));
    if (this.minutes < this.days * DAY || !this.isOpen(Feature.Task)) return;
    this.days++;
    for (const task of TaskLO.store.getValues()) {
      if (task.type === TaskKind.Daily) this.collect(amountsOf(task.rewards));
    }
    for (const box of DailyTaskBoxRewardLO.store) this.collect(amountsOf(box.rewards));
  }

  private collect(list: readonly Triple[]): void {
    for (const triple of list) this.has.set(keyOf(triple), this.count(triple) + triple[2]);
    const next = () => PlayerLevelUpgradeLO.get(this.level)?.exp ?? Number.POSITIVE_INFINITY;
    while (this.pay([experience(next())])) this.level++;
    while (this.isOpen(Feature.HeroGaCha) && this.pay([item(Item.SummonTicket, 1)])) this.recruit();
  }

  private readonly count = (triple: Triple) => this.has.get(keyOf(triple)) ?? 0;

  private pay(costs: readonly Triple[]): boolean {
    if (!costs.length || costs.some((triple) => this.count(triple) < triple[2])) return false;
    for (const triple of costs) this.has.set(keyOf(triple), this.count(triple) - triple[2]);
    return true;
  }

  /** A hero whom he has already turns into shards. */
  private recruit(): void {
    const luck = this.random() * 100;
    const [color] = odds.find(([, below]) => luck < below) ?? [Color.EColorTypeWhite];
    const pool = this.kinds.filter((row) => row.color === color);
    const hero = pool[Math.floor(this.random() * pool.length)];
    const isKnown = this.team.some(({ code }) => HeroLO.get(code)?.subType === hero.subType);
    if (isKnown) this.collect([[Entity.EEntityTypeItem, chipCode(hero.subType), 30]]);
    else if (this.team.length < TEAM) this.team.push(placeFor(hero.code));
    else {
      const worth = ({ code }: Place) =>
        (HeroLO.get(code)?.color ?? 0) * 3 + (HeroLO.get(code)?.initStar ?? 0);
      const [weakest] = [...this.team].sort((a, b) => worth(a) - worth(b));
      if (worth(weakest) < hero.color * 3 + 1) weakest.code = hero.code;
    }
  }

  /** Takes every step that he can pay for; answers how many. */
  private spend(): number {
    for (let taken = 0; ; taken++) {
      const step = this.steps().find(({ costs }) => this.pay(costs));
      if (!step) return taken;
      step.take();
    }
  }

  /** What there is to buy, the most pressing things first. */
  private steps(): Step[] {
    const { summoner, team } = this;
    const fifth = team.length < TEAM ? 0 : Math.min(...team.map(({ level }) => level));
    const section = SummonerUpSectionLO.get(summoner.section);
    const cap = Math.min(section?.maxLevel ?? 0, 10 * (Math.floor(fifth / 10) + 1));
    const steps: Step[] = [];
    if (summoner.level < cap) {
      const costs = readJson<Triple[]>(SummonerUpGradeLO.get(summoner.level + 1)?.costs);
      steps.push({ costs, take: () => summoner.level++ });
    } else if (summoner.level === section?.maxLevel) {
      steps.push({ costs: readJson<Triple[]>(section.costs), take: () => summoner.section++ });
    }
    const byLevel = [...team].sort((a, b) => a.level - b.level);
    return steps.concat(byLevel.flatMap((place) => this.stepsOf(place)));
  }

  private stepsOf(place: Place): Step[] {
    const steps: Step[] = [];
    const next = HeroSectionLO.get(place.section + 1);
    if (next && place.level >= next.level) {
      if (place.section < this.summoner.section)
        steps.push({ costs: readJson<Triple[]>(next.costs), take: () => place.section++ });
    } else if (place.level < this.summoner.level) {
      const honey = HeroUpgradeCostsLO.get(place.level)?.costs;
      if (honey) steps.push({ costs: [item(Item.Honey, honey)], take: () => place.level++ });
    }
    const star = HeroUpstarCostsLO.get(place.code);
    if (star?.nextCode && this.level >= star.level) {
      steps.push({ costs: readJson<Triple[]>(star.costs), take: () => (place.code = star.nextCode) });
    }
    if (!this.isOpen(Feature.Equip)) return steps;
    const { gear } = place;
    const sections = this.gearSection(gear.section);
    if (gear.level < Math.min(sections.maxLevel, this.summoner.level)) {
      steps.push({ costs: this.gearLevel(gear.level).costs, take: () => gear.level++ });
    } else if (gear.level === sections.maxLevel) {
      steps.push({ costs: sections.costs, take: () => gear.section++ });
    }
    return steps;
  }
}

const placeFor = (code: number): Place => ({ code, level: 1, section: 0, gear: { level: 1, section: 1 } });

/** All four pieces of a hero rise together. */
function gearAt(level: number): { costs: Triple[]; attributes: Pair[] } {
  const rows = [...EquipUpgradeCostsLO.store].filter((row) => row.level === level);
  const costs = rows.flatMap((row) => readJson<Triple[]>(row.costs));
  return { costs: sums(costs), attributes: rows.flatMap((row) => readJson<Pair[]>(row.attr)) };
}
function gearSectionAt(section: number): { costs: Triple[]; maxLevel: number } {
  const rows = [...EquipUpsectionCostsLO.store].filter((row) => row.section === section);
  const costs = rows.flatMap((row) => readJson<Triple[]>(row.costs));
  return { costs: sums(costs), maxLevel: Math.min(...rows.map(({ maxLevel }) => maxLevel)) };
}

function remember<T>(make: (key: number) => T): (key: number) => T {
  const known = new Map<number, T>();
  return (key) => {
    if (!known.has(key)) known.set(key, make(key));
    return known.get(key) as T;
  };
}
