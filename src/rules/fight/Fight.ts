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

/** Maximum number of skills that set each other off in one step of the fight. */
const MAX_CHAIN_LENGTH = 20;
/** Number of places in the front row. In the canyon ten enemies stand in two rows of five. */
const [FRONT_PLACES, CANYON_FRONT_PLACES] = [2, 5];
/** Battles against bosses that can't be defeated: only the damage counts, so the attackers always win. */
const FOR_DAMAGE: ReadonlySet<number | undefined> = new Set([
  BattleType.EBattleTypeTrialBoss,
  BattleType.EBattleTypeServerBoss,
  BattleType.EBattleTypeGuildTranscript,
]);
/** Rounds of a summoner's cycle, with one skill in each. With fewer skills, the last rounds have none. */
const SUMMONER_CYCLE = 4;
/** Upper limit for the `maxRound` of any setup. */
const MAX_ROUNDS = 999;

interface QueuedTrigger {
  /** Set off by a passive skill, so it counts towards the length of the chain. */
  readonly isLink: boolean;
  readonly bearer: Fighter;
  readonly trigger: BattleCondition;
  readonly other: Fighter;
}

/** A fight in progress. `index.ts` shows how to use it. */
export class Fight {
  /** Outcome for the attackers; 0 until it is decided. */
  result: BattleOutcome | 0 = 0;
  /** Counts from 1; 0 before the first round. */
  round = 0;
  readonly luck: Luck;
  /** In the order of the setup. */
  private readonly fighters: readonly Fighter[];
  /** All fighters but the helpers, sorted by side and place. */
  readonly inPlace: readonly Fighter[];
  private turns: Fighter[] = [];
  private isInRound = false;
  private results: FightResult[] = [];
  private resultCount = 0;
  private buffCount = 0;
  private readonly queue: QueuedTrigger[] = [];
  private isRunningPassives = false;
  private chainLength = 0;
  /** State of each fighter as last reported in a result. */
  private readonly reported = new Map<Fighter, { life: number; anger: number; shield: number }>();
  private readonly maxRound: number;

  constructor(private readonly setup: FightSetup) {
    this.maxRound = Math.min(setup.maxRound, MAX_ROUNDS);
    this.luck = new Luck(setup.seed);
    this.fighters = setup.fighters.map((fighter) => new Fighter(fighter));
    this.inPlace = this.fighters
      .filter((fighter) => !fighter.setup.isHelper)
      .sort((a, b) => a.side - b.side || a.place - b.place);
    for (const fighter of this.fighters) this.saveReported(fighter);
    this.updateOutcome();
  }

  /** Ids of the fighters who have yet to act in this round, in their order. */
  get waiting(): number[] {
    return this.turns.filter(({ lives }) => lives).map(({ id }) => id);
  }

  find(id: number): Fighter | undefined {
    return this.fighters.find((fighter) => fighter.id === id);
  }

  isInFront({ side, place }: Fighter): boolean {
    const isRowOfFive =
      this.setup.battleType === BattleType.EBattleTypeCanyon && side === BattleSide.EBattleSideDefence;
    return place <= (isRowOfFive ? CANYON_FRONT_PLACES : FRONT_PLACES);
  }

  /** Fights until the outcome is decided and returns it; 0 where only shots can decide it. */
  run(): BattleOutcome | 0 {
    while (this.next()) {}
    return this.result;
  }

  /** Plays the next step. Returns undefined when the fight is over, or when only shots can continue it. */
  next(): FightStep | undefined {
    if (this.result) return undefined;
    if (!this.isInRound) return this.startRound();
    for (let actor = this.turns.shift(); actor; actor = this.turns.shift()) {
      if (actor.lives) return this.act(actor);
    }
    return this.endRound();
  }

  /** Lets a fighter use a skill out of turn and returns its results: none when no target is left. */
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
    return this.fighters.map((fighter) => fighter.totals());
  }

  // --- for the skills ---

  /** Adds an empty result to the current step. The caller fills it in and then calls `close`. */
  addResult(target: Fighter, source: Fighter, skillId: number, effectId: number): FightResult {
    // Written out member by member, as most of a fight's time is spent here.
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
      idxID: ++this.resultCount,
    };
    this.results.push(result);
    return result;
  }

  /** Writes the target's present state into the result. */
  close(result: FightResult, target: Fighter): void {
    const { life, anger, shield } = this.saveReported(target);
    result.life = life;
    result.anger = anger;
    result.shield = shield;
  }

  /** Removes the latest result, which turned out to have no content. */
  dropResult(result: FightResult): void {
    if (this.results.at(-1) === result) this.results.pop();
  }

  nextBuffId(): number {
    return ++this.buffCount;
  }

  /** Random numbers for the choice of targets. */
  randomNumbers(): () => number {
    // Results have numbers above 0, so a negative one gives a sequence of its own.
    const luck = this.luck.turnTo(-1 - this.resultCount);
    return () => luck.next();
  }

  /** Clears a fallen fighter's anger and removable buffs, and queues the skills that its death sets off. */
  onDeath(fighter: Fighter, killer: Fighter): void {
    fighter.anger = 0;
    for (const buff of [...fighter.buffs]) {
      if (buff.row.dispel === BuffDispel.EBuffDispelOk) fighter.drop(buff);
    }
    this.queuePassives(fighter, BattleCondition.Death, killer);
  }

  /** Queues the bearer's passive skills that wait for this trigger. They run once the current skill is over. */
  queuePassives(bearer: Fighter, trigger: BattleCondition, other: Fighter): void {
    if (bearer.passives.length) this.queue.push({ bearer, trigger, other, isLink: this.isRunningPassives });
  }

  /** Runs all queued passive skills, and those that they set off in turn. */
  runPassives(): void {
    this.isRunningPassives = true;
    for (let next = this.queue.shift(); next; next = this.queue.shift()) {
      const { bearer, trigger, other, isLink } = next;
      for (const passive of bearer.passives) {
        // Dead fighters only use the skills that their own death sets off.
        if (passive.trigger !== trigger || !mayWork(passive)) continue;
        if (!bearer.lives && trigger !== BattleCondition.Death) continue;
        if (isLink && ++this.chainLength > MAX_CHAIN_LENGTH) continue;
        passive.inRound++;
        passive.inFight++;
        cast(this, bearer, passive.skill, [other]);
      }
    }
    this.isRunningPassives = false;
  }

  // --- the course of a round ---

  private startRound(): FightStep | undefined {
    // Without attackers or further rounds, a guided fight goes on by shots alone.
    const isIdle = !this.livesOn(BattleSide.EBattleSideAttack) || this.round >= this.maxRound;
    if (this.setup.isGuide && isIdle) return undefined;
    this.round++;
    this.isInRound = true;
    for (const { passives } of this.fighters) for (const passive of passives) passive.inRound = 0;
    const results = this.during(undefined, () => {
      for (const helper of this.fighters) {
        const skill = helper.roundSkills[(this.round - 1) % SUMMONER_CYCLE];
        if (skill) cast(this, helper, skill);
      }
      if (this.round === 1) this.queuePassivesOfAll(BattleCondition.BeginBattle);
      this.queuePassivesOfAll(BattleCondition.RoundNumEach);
    });
    const speeds = new Map(this.inPlace.map((fighter) => [fighter, fighter.value(Attr.Speed)]));
    const speed = (fighter: Fighter) => speeds.get(fighter) ?? 0;
    // Sorting keeps the order of fighters who are equally fast.
    this.turns = this.fighters.filter((fighter) => fighter.lives && speeds.has(fighter));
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
    const results = this.during(undefined, () => this.queuePassivesOfAll(BattleCondition.RoundClosing));
    this.isInRound = false;
    if (!this.result && !this.setup.isGuide && this.round >= this.maxRound) this.result = this.defeat;
    return this.step(StepKind.RoundEnd, results);
  }

  private step(kind: StepKind, results: readonly FightResult[]): FightStep {
    return { kind, round: this.round, sourceId: 0, skillId: 0, results };
  }

  /** Runs an action and all that it sets off, and returns the results. */
  private during(actor: Fighter | undefined, action: () => void): readonly FightResult[] {
    this.results = [];
    this.chainLength = 0;
    action();
    this.runPassives();
    // Some changes have no result yet, such as the anger that a victory brings.
    for (const fighter of this.fighters) {
      const last = this.reported.get(fighter);
      const { life, anger, shield } = fighter;
      if (last?.life === life && last.anger === anger && last.shield === shield) continue;
      this.close(this.addResult(fighter, actor ?? fighter, 0, 0), fighter);
    }
    this.updateOutcome();
    return this.results;
  }

  private queuePassivesOfAll(trigger: BattleCondition): void {
    for (const fighter of this.fighters) this.queuePassives(fighter, trigger, fighter);
  }

  private saveReported(fighter: Fighter): { life: number; anger: number; shield: number } {
    const { life, anger, shield } = fighter;
    const state = { life, anger, shield };
    this.reported.set(fighter, state);
    return state;
  }

  private livesOn(side: BattleSide): boolean {
    return this.inPlace.some((fighter) => fighter.side === side && fighter.lives);
  }

  /** Outcome when the attackers fall or run out of rounds. */
  private get defeat(): BattleOutcome {
    return FOR_DAMAGE.has(this.setup.battleType)
      ? BattleOutcome.EBattleResultWin
      : BattleOutcome.EBattleResultLose;
  }

  private updateOutcome(): void {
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
