import { SkillBaseLO } from '#config/table/skills';
import {
  Attr,
  BattleCondition,
  BattleOutcome,
  BattleSide,
  BattleType,
  BuffDispel,
} from '#proxy/proto/BattleProto';
import { cast } from './cast';
import { Fighter, type Passive } from './Fighter';
import { Luck } from './Luck';
import { takeTurn } from './takeTurn';
import { type FighterTotals, type FightResult, type FightSetup, type FightStep, StepKind } from './types';

/** A chain of skills that set off each other ends after so many. */
const LINKS = 20;
/** Places that stand in front of the others; in the canyon ten enemies come in two rows. */
const [FRONT, CANYON_FRONT] = [2, 5];
/** Bosses whom nobody has to beat: only the damage counts, and whoever has met them has won. */
const FOR_DAMAGE: ReadonlySet<number | undefined> = new Set([
  BattleType.EBattleTypeTrialBoss,
  BattleType.EBattleTypeServerBoss,
  BattleType.EBattleTypeGuildTranscript,
]);
/** So many rounds a summoner's turn lasts: each has one of his skills, those that he lacks have none. */
const CALLS = 4;
/** No fight is longer, whatever its setup says. */
const MOST_ROUNDS = 999;

interface Wake {
  /** Something that was set off itself has done it. */
  readonly isLink: boolean;
  readonly bearer: Fighter;
  readonly trigger: BattleCondition;
  readonly other: Fighter;
}

/** A fight as it goes on. How to use it stands at the head of `index.ts`. */
export class Fight {
  /** For those who attack; 0: not decided yet. */
  result: BattleOutcome | 0 = 0;
  /** From 1; 0 before the first. */
  round = 0;
  readonly luck: Luck;
  /** In the order in which they joined. */
  private readonly all: readonly Fighter[];
  /** Without the helpers, those in front before the others. */
  readonly inPlace: readonly Fighter[];
  private turns: Fighter[] = [];
  private isInRound = false;
  private results: FightResult[] = [];
  private count = 0;
  private buffs = 0;
  private readonly wakes: Wake[] = [];
  private isWaking = false;
  private links = 0;
  /** What was told last of each. */
  private readonly told = new Map<Fighter, { life: number; anger: number; shield: number }>();
  private readonly maxRound: number;

  constructor(private readonly setup: FightSetup) {
    this.maxRound = Math.min(setup.maxRound, MOST_ROUNDS);
    this.luck = new Luck(setup.seed);
    this.all = setup.fighters.map((fighter) => new Fighter(fighter));
    this.inPlace = this.all
      .filter((fighter) => !fighter.setup.isHelper)
      .sort((a, b) => a.side - b.side || a.place - b.place);
    for (const fighter of this.all) this.remember(fighter);
    this.judge();
  }

  /** The ids of those who are still to act in this round, in their order. */
  get waiting(): number[] {
    return this.turns.filter(({ lives }) => lives).map(({ id }) => id);
  }

  find(id: number): Fighter | undefined {
    return this.all.find((fighter) => fighter.id === id);
  }

  isInFront({ side, place }: Fighter): boolean {
    const isRowOfFive =
      this.setup.battleType === BattleType.EBattleTypeCanyon && side === BattleSide.EBattleSideDefence;
    return place <= (isRowOfFive ? CANYON_FRONT : FRONT);
  }

  /** Fights on until it is decided, and answers the outcome: 0 where only shots can decide it. */
  run(): BattleOutcome | 0 {
    while (this.next()) {}
    return this.result;
  }

  /** The next piece of the fight. Nothing when it is over, or when only shots can go on. */
  next(): FightStep | undefined {
    if (this.result) return undefined;
    if (!this.isInRound) return this.startRound();
    for (let actor = this.turns.shift(); actor; actor = this.turns.shift()) {
      if (actor.lives) return this.act(actor);
    }
    return this.endRound();
  }

  /** Lets somebody strike out of turn. Answers what it did: nothing when nobody is left to be hit. */
  shoot(id: number, skillId: number): readonly FightResult[] {
    const shooter = this.find(id);
    const skill = SkillBaseLO.get(skillId);
    if (this.result || !shooter?.lives || !skill) return [];
    return this.during(shooter, () => cast(this, shooter, skill));
  }

  setAttribute(id: number, attr: Attr, value: number): void {
    this.find(id)?.setAttribute(attr, value);
  }

  totals(): FighterTotals[] {
    return this.all.map((fighter) => fighter.totals());
  }

  // --- for the skills ---

  /** Begins a result; whoever changes its target closes it. */
  tell(target: Fighter, source: Fighter, skillId: number, effectId: number): FightResult {
    // Each member on its own: this is where a fight spends its time.
    const result: FightResult = {
      entityId: target.id,
      sourceId: source.id,
      skillId,
      effectId,
      value: 0,
      status: 0,
      life: 0,
      anger: 0,
      shield: 0,
      buffAdd: [],
      buffRemove: [],
      buffAccount: [],
      idxID: ++this.count,
    };
    this.results.push(result);
    return result;
  }

  close(result: FightResult, target: Fighter): void {
    const { life, anger, shield } = this.remember(target);
    result.life = life;
    result.anger = anger;
    result.shield = shield;
  }

  /** Takes back a result that says nothing. */
  forget(result: FightResult): void {
    if (this.results.at(-1) === result) this.results.pop();
  }

  nextBuff(): number {
    return ++this.buffs;
  }

  /** A lot for everybody, to choose by. */
  lots(): () => number {
    // The luck of results has numbers above 0.
    const luck = this.luck.turnTo(-1 - this.count);
    return () => luck.next();
  }

  /** Most buffs end with him. */
  fell(fighter: Fighter, killer: Fighter): void {
    fighter.anger = 0;
    for (const buff of [...fighter.buffs]) {
      if (buff.row.dispel === BuffDispel.EBuffDispelOk) fighter.drop(buff);
    }
    this.wake(fighter, BattleCondition.Death, killer);
  }

  /** Lets something set off the skills that wait for it, once the skill that did it is over. */
  wake(bearer: Fighter, trigger: BattleCondition, other: Fighter): void {
    if (bearer.passives.length) this.wakes.push({ bearer, trigger, other, isLink: this.isWaking });
  }

  /** Lets the skills work that something has set off until now. */
  wakeUp(): void {
    this.isWaking = true;
    for (let wake = this.wakes.shift(); wake; wake = this.wakes.shift()) {
      const { bearer, trigger, other, isLink } = wake;
      for (const passive of bearer.passives) {
        // The dead have their last will, and nothing else.
        if (passive.trigger !== trigger || !mayWork(passive)) continue;
        if (!bearer.lives && trigger !== BattleCondition.Death) continue;
        if (isLink && ++this.links > LINKS) continue;
        passive.inRound++;
        passive.inFight++;
        cast(this, bearer, passive.skill, [other]);
      }
    }
    this.isWaking = false;
  }

  // --- the course of a round ---

  private startRound(): FightStep | undefined {
    // Without attackers only shots are fired.
    const isAsleep = !this.livesOn(BattleSide.EBattleSideAttack) || this.round >= this.maxRound;
    if (this.setup.isGuide && isAsleep) return undefined;
    this.round++;
    this.isInRound = true;
    for (const { passives } of this.all) for (const passive of passives) passive.inRound = 0;
    const results = this.during(undefined, () => {
      for (const helper of this.all) {
        const skill = helper.calls[(this.round - 1) % CALLS];
        if (skill) cast(this, helper, skill);
      }
      if (this.round === 1) this.wakeAll(BattleCondition.BeginBattle);
      this.wakeAll(BattleCondition.RoundNumEach);
    });
    const speeds = new Map(this.inPlace.map((fighter) => [fighter, fighter.value(Attr.Speed)]));
    const speed = (fighter: Fighter) => speeds.get(fighter) ?? 0;
    // Sorting keeps the order of those who are equally fast.
    this.turns = this.all.filter((fighter) => fighter.lives && speeds.has(fighter));
    this.turns.sort((a, b) => speed(b) - speed(a));
    return this.step(StepKind.RoundStart, results);
  }

  private act(actor: Fighter): FightStep {
    let skillId = 0;
    const results = this.during(actor, () => {
      skillId = takeTurn(this, actor);
    });
    return { ...this.step(StepKind.Action, results), sourceId: actor.id, skillId };
  }

  private endRound(): FightStep {
    const results = this.during(undefined, () => this.wakeAll(BattleCondition.RoundClosing));
    this.isInRound = false;
    if (!this.result && !this.setup.isGuide && this.round >= this.maxRound) this.result = this.defeat;
    return this.step(StepKind.RoundEnd, results);
  }

  private step(kind: StepKind, results: readonly FightResult[]): FightStep {
    return { kind, round: this.round, sourceId: 0, skillId: 0, results };
  }

  /** Answers the results of what `happen` does, and of all that it sets off. */
  private during(actor: Fighter | undefined, happen: () => void): readonly FightResult[] {
    this.results = [];
    this.links = 0;
    happen();
    this.wakeUp();
    // Some things change somebody without a result of his own: the anger that a victory brings.
    for (const fighter of this.all) {
      const told = this.told.get(fighter);
      const { life, anger, shield } = fighter;
      if (told?.life === life && told.anger === anger && told.shield === shield) continue;
      this.close(this.tell(fighter, actor ?? fighter, 0, 0), fighter);
    }
    this.judge();
    return this.results;
  }

  private wakeAll(trigger: BattleCondition): void {
    for (const fighter of this.all) this.wake(fighter, trigger, fighter);
  }

  private remember(fighter: Fighter): { life: number; anger: number; shield: number } {
    const { life, anger, shield } = fighter;
    const state = { life, anger, shield };
    this.told.set(fighter, state);
    return state;
  }

  private livesOn(side: BattleSide): boolean {
    return this.inPlace.some((fighter) => fighter.side === side && fighter.lives);
  }

  private get defeat(): BattleOutcome {
    return FOR_DAMAGE.has(this.setup.battleType)
      ? BattleOutcome.EBattleResultWin
      : BattleOutcome.EBattleResultLose;
  }

  private judge(): void {
    if (this.result) return;
    const attackers = this.livesOn(BattleSide.EBattleSideAttack);
    if (!this.livesOn(BattleSide.EBattleSideDefence)) {
      this.result = attackers || this.setup.isGuide ? BattleOutcome.EBattleResultWin : this.defeat;
    } else if (!attackers && !this.setup.isGuide) this.result = this.defeat;
  }
}

function mayWork({ skill, inRound, inFight }: Passive): boolean {
  const { roundTrTimes, allTrTimes } = skill;
  return (!roundTrTimes || inRound < roundTrTimes) && (!allTrTimes || inFight < allTrTimes);
}
