import { BuffLO, SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  ESkillActionType_Battle_Enum as Action,
  EAttrType_Battle_Enum as Attr,
  EBuffType_Battle_Enum as BuffKind,
  EHurtTargetType_Battle_Enum as Choice,
  ESkillType_Battle_Enum as SkillKind,
  ETargetType_Battle_Enum as Target,
} from '#proxy/proto/BattleProto';
import { HeroRaceType_Hero_Enum as Race } from '#proxy/proto/HeroProto';

/** Whoever fights. Attributes are whole numbers, rates are shares. */
export interface Fighter {
  readonly race: Race;
  readonly skills: readonly number[];
  readonly attributes: Readonly<Record<number, number>>;
  /** Where the fight begins; changed by it. */
  life: number;
}

interface Buff {
  readonly row: BuffLO;
  readonly value: number;
  rounds: number;
}

class Actor {
  readonly buffs: Buff[] = [];
  readonly most: number;
  readonly normal: SkillBaseLO | undefined;
  readonly active: SkillBaseLO | undefined;
  anger = 50;

  constructor(
    readonly fighter: Fighter,
    readonly friends: Actor[],
    readonly enemies: Actor[],
  ) {
    this.most = fighter.attributes[Attr.Life];
    const skills = fighter.skills.map((code) => SkillBaseLO.get(code));
    this.normal = skills.find((skill) => skill?.action === Action.Normal);
    this.active = skills.find((skill) => skill?.action === Action.Action);
    for (const skill of skills) {
      if (skill?.action !== Action.Passive) continue;
      for (const id of skill.skillEffect ?? []) this.bear([...(SkillEffectLO.get(id)?.buffs ?? [])], this);
    }
  }

  get lives(): boolean {
    return this.fighter.life > 0;
  }

  /** Flat attributes rise by a share, rates by the share itself. */
  value(attr: Attr): number {
    const own = this.fighter.attributes[attr] ?? 0;
    let share = 0;
    for (const { row } of this.buffs) {
      if (row.type === RAISES + attr) share += row.ratio / WHOLE;
      if (row.type === LOWERS + attr) share -= row.ratio / WHOLE;
    }
    return Math.max(0, attr <= Attr.Anger ? own * (1 + share) : own + share);
  }

  bear(ids: readonly number[], from: Actor): void {
    for (const id of ids) {
      const row = BuffLO.get(id);
      if (!row) continue;
      const known = this.buffs.find((buff) => buff.row === row);
      if (known) known.rounds = row.rounds;
      else this.buffs.push({ row, rounds: row.rounds, value: (from.value(Attr.Atk) * row.ratio) / WHOLE });
    }
  }

  has(...kinds: BuffKind[]): boolean {
    return this.buffs.some(({ row }) => kinds.includes(row.type));
  }
}

const WHOLE = 10000;
const [RAISES, LOWERS] = [1000, 2000];
/** Whom each race beats. */
const prey: Partial<Record<Race, Race>> = {
  [Race.Fire]: Race.Wind,
  [Race.Wind]: Race.Soil,
  [Race.Soil]: Race.Water,
  [Race.Water]: Race.Fire,
};

/**
 * Fights it out and answers who won and after how many actions. These are the rules that decide a battle of the
 * sample game; shields, triggered skills and other things that its tables don't hold aren't among them.
 */
export function fight(
  left: readonly Fighter[],
  right: readonly Fighter[],
  rounds: number,
  random: () => number,
): { isWon: boolean; actions: number } {
  const [ours, theirs]: [Actor[], Actor[]] = [[], []];
  for (const fighter of left) ours.push(new Actor(fighter, ours, theirs));
  for (const fighter of right) theirs.push(new Actor(fighter, theirs, ours));
  let actions = 0;
  for (let round = 0; round < rounds; round++) {
    const order = [...ours, ...theirs].sort((a, b) => b.value(Attr.Speed) - a.value(Attr.Speed));
    for (const actor of order) {
      if (!actor.lives || !takesTurn(actor)) continue;
      act(actor, random);
      actions++;
      if (!theirs.some(({ lives }) => lives)) return { isWon: true, actions };
      if (!ours.some(({ lives }) => lives)) return { isWon: false, actions };
    }
  }
  return { isWon: false, actions };
}

/** Lets the buffs work and run down. */
function takesTurn(actor: Actor): boolean {
  const isHeld = actor.has(BuffKind.Benumb, BuffKind.Frozen, BuffKind.Petrified);
  for (const buff of [...actor.buffs]) {
    if (buff.row.type === BuffKind.Firing || buff.row.type === BuffKind.Posioned)
      actor.fighter.life -= buff.value;
    if (--buff.rounds <= 0) actor.buffs.splice(actor.buffs.indexOf(buff), 1);
  }
  return actor.lives && !isHeld;
}

function act(actor: Actor, random: () => number): void {
  const { active, normal } = actor;
  const isActive = active && actor.anger >= active.angerCost;
  const skill = isActive ? active : normal;
  if (!skill) return;
  actor.anger += isActive ? -skill.angerCost : 25;
  for (const id of skill.skillEffect ?? []) {
    const effect = SkillEffectLO.get(id);
    if (!effect) continue;
    const side = effect.targetType === Target.Enemy ? actor.enemies : actor.friends;
    for (const target of choose(side, effect)) {
      if (effect.type === SkillKind.Cure) {
        const healed = (actor.value(Attr.Atk) * effect.ratio * (1 + actor.value(Attr.Crue))) / WHOLE;
        target.fighter.life = Math.min(target.most, target.fighter.life + healed);
      } else if (!hit(actor, target, effect.ratio / WHOLE, random)) continue;
      if (!target.lives) actor.anger += skill.killRecover;
      else if (random() < effect.buffRate / WHOLE) target.bear([...(effect.buffs ?? [])], actor);
    }
  }
}

function choose(side: readonly Actor[], { hurtTarget, hurtTargetNum }: SkillEffectLO): Actor[] {
  const living = side.filter(({ lives }) => lives);
  if (hurtTarget === Choice.Back) living.reverse();
  if (hurtTarget === Choice.MinLife) living.sort((a, b) => a.fighter.life - b.fighter.life);
  return hurtTarget === Choice.All ? living : living.slice(0, hurtTargetNum);
}

/** Answers whether it met. */
function hit(actor: Actor, target: Actor, ratio: number, random: () => number): boolean {
  const chance = (value: number) => random() < Math.min(0.8, value);
  if (chance(target.value(Attr.Miss) - actor.value(Attr.Hit))) return false;
  const attack = actor.value(Attr.Atk);
  const race = prey[actor.fighter.race] === target.fighter.race ? 1.25 : 1;
  const crit = chance(0.05 + actor.value(Attr.Crit) - target.value(Attr.Toughness)) ? 1.5 : 1;
  const parry = chance(target.value(Attr.Parry) - actor.value(Attr.Precise)) ? 0.6 : 1;
  const rate = 1 + actor.value(Attr.HurtRate) - target.value(Attr.FreeHurtRate);
  const damage = (attack ** 2 / (attack + target.value(Attr.Defence))) * ratio * rate * race * crit * parry;
  target.fighter.life -= Math.max(1, damage * (0.95 + 0.1 * random()));
  target.anger += 10;
  return true;
}
