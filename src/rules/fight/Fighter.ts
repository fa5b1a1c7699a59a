import { SkillBaseLO } from '#config/table/skills';
import {
  Attr,
  type BattleCondition,
  type BuffKind,
  NumberSource,
  SkillActionType,
} from '#proxy/proto/BattleProto';
import { type Buff, LOWERS, RAISES, shields } from './Buff';
import { bounded, WHOLE } from './bounds';
import { placeOf, sideOf } from './fighterOf';
import type { FighterSetup, FighterTotals } from './types';

/** A skill that works by itself when its trigger occurs. */
export interface Passive {
  readonly skill: SkillBaseLO;
  readonly trigger: BattleCondition;
  /** Number of times that it has worked: in this round, and in the whole fight. */
  inRound: number;
  inFight: number;
}

/** Full anger of fighters whose setup names none. */
const DEFAULT_ANGER_MAX = 200;

/** A fighter's state during a fight. */
export class Fighter {
  readonly id: number;
  /** `BattleSide` */
  readonly side: number;
  readonly place: number;
  readonly lifeMax: number;
  readonly angerMax: number;
  readonly normal: SkillBaseLO | undefined;
  readonly active: SkillBaseLO | undefined;
  /** A helper's active skills, one for each round. */
  readonly roundSkills: SkillBaseLO[] = [];
  readonly passives: Passive[] = [];
  readonly buffs: Buff[] = [];
  life: number;
  anger: number;
  /** False for a called fighter until a skill calls it. */
  isHere: boolean;
  private readonly attributes: Record<number, number>;
  private damageDealt = 0;
  private lifeHealed = 0;
  private damageTaken = 0;

  constructor(readonly setup: FighterSetup) {
    const { id, attributes, skills, life, anger = 0, angerMax = DEFAULT_ANGER_MAX } = setup;
    this.id = id;
    this.side = sideOf(id);
    this.place = placeOf(id);
    this.attributes = { ...attributes } as Record<number, number>;
    this.lifeMax = Math.max(1, bounded(attributes[Attr.Life] ?? 0));
    this.angerMax = bounded(angerMax);
    this.life = life === undefined ? this.lifeMax : bounded(life, this.lifeMax);
    this.anger = bounded(anger, this.angerMax);
    this.isHere = !setup.isCalled;
    const rows = skills.map((code) => SkillBaseLO.get(code));
    this.normal = rows.find((row) => row?.action === SkillActionType.Normal);
    this.active = rows.find((row) => row?.action === SkillActionType.Action);
    for (const skill of rows) {
      if (setup.isHelper && skill?.action === SkillActionType.Action) this.roundSkills.push(skill);
      const trigger = skill?.action === SkillActionType.Passive && skill.tiggerCondition?.[0];
      if (skill && trigger) this.passives.push({ skill, trigger: Number(trigger), inRound: 0, inFight: 0 });
    }
  }

  get lives(): boolean {
    return this.isHere && this.life > 0;
  }

  get shield(): number {
    let sum = 0;
    for (const buff of this.buffs) if (shields.has(buff.type)) sum += buff.value;
    return bounded(sum);
  }

  /** The attribute, with the changes made by buffs. */
  value(attr: Attr): number {
    let share = 0;
    let flat = this.attributes[attr] ?? 0;
    for (const { type, value, row } of this.buffs) {
      const sign = type === RAISES + attr ? 1 : type === LOWERS + attr ? -1 : 0;
      if (!sign) continue;
      if (row.source === NumberSource.ValidValue && attr <= Attr.Anger) share += sign * value;
      else flat += sign * value;
    }
    return bounded(flat * (1 + share / WHOLE));
  }

  /** The fraction that an attribute in ten-thousandths stands for. */
  share(attr: Attr): number {
    return this.value(attr) / WHOLE;
  }

  setAttribute(attr: Attr, value: number): void {
    this.attributes[attr] = value;
  }

  has(kind: BuffKind): boolean {
    return this.buffs.some(({ type }) => type === kind);
  }

  gainAnger(amount: number): void {
    this.anger = bounded(this.anger + amount, this.angerMax);
  }

  /** Returns the life that was gained. */
  heal(amount: number, healer: Fighter): number {
    const before = this.life;
    this.life = bounded(before + amount, this.lifeMax);
    healer.lifeHealed = bounded(healer.lifeHealed + this.life - before);
    return this.life - before;
  }

  /** Takes damage from the shields, the oldest first, and then from life. Adds used-up shields to `broken`. */
  lose(amount: number, broken: number[], enemy?: Fighter): { toLife: number; done: number } {
    let rest = amount;
    for (const buff of [...this.buffs]) {
      if (!rest || !shields.has(buff.type)) continue;
      const taken = Math.min(rest, buff.value);
      buff.value -= taken;
      rest -= taken;
      if (!buff.value) broken.push(this.drop(buff));
    }
    const before = this.life;
    this.life = bounded(before - rest);
    const done = amount - rest + before - this.life;
    this.damageTaken = bounded(this.damageTaken + done);
    if (enemy) enemy.damageDealt = bounded(enemy.damageDealt + done);
    return { toLife: rest, done };
  }

  /** Removes a buff and returns its `xId`. */
  drop(buff: Buff): number {
    this.buffs.splice(this.buffs.indexOf(buff), 1);
    return buff.xId;
  }

  totals(): FighterTotals {
    const { id, life, damageDealt, lifeHealed, damageTaken } = this;
    return {
      entityId: id,
      life,
      totalHurt: damageDealt,
      totalCure: lifeHealed,
      totalInjury: damageTaken,
    };
  }
}
