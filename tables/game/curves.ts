import type { Pair } from '#config/column/columns';
import { Attr } from '#proxy/proto/BattleProto';
import { Profession } from '#proxy/proto/HeroProto';

/** Factors of a profession on a hero's attributes. */
interface Build {
  readonly life: number;
  readonly attack: number;
  readonly defence: number;
  readonly speed: number;
  /** Anger at the start of a fight. It differs, so that not all active skills come at once. */
  readonly anger: number;
}

/** Players know an enchanter as a tank, who stands in front and guards the others, and a pastor as a mage. */
export const builds: Partial<Record<Profession, Build>> = {
  [Profession.Warrior]: { life: 1.15, attack: 1.05, defence: 1.1, speed: 1, anger: 50 },
  [Profession.Enchanter]: { life: 1.6, attack: 0.7, defence: 1.5, speed: 0.9, anger: 30 },
  [Profession.Assassinator]: { life: 0.8, attack: 1.35, defence: 0.7, speed: 1.2, anger: 65 },
  [Profession.Pastor]: { life: 0.85, attack: 1.25, defence: 0.75, speed: 1, anger: 40 },
  [Profession.Assistor]: { life: 1, attack: 0.8, defence: 0.9, speed: 1.1, anger: 55 },
  [Profession.Shooter]: { life: 0.85, attack: 1.2, defence: 0.75, speed: 1.1, anger: 60 },
};

/** Tables hold flat attributes in hundredths. */
const SCALE = 100;
/** Attributes of a fighter of power 1. */
const ATTACK = 100;
const LIFE = 700;
const DEFENCE = 35;
const SPEED = 100;

/** The attributes of a fighter of this power. Speed doesn't grow with power. */
export function attributes(power: number, { life, attack, defence, speed }: Build): Pair[] {
  const pair = (attr: Attr, value: number): Pair => [attr, Math.round(value * SCALE)];
  return [
    pair(Attr.Atk, ATTACK * power * attack),
    pair(Attr.Life, LIFE * power * life),
    pair(Attr.Defence, DEFENCE * power * defence),
    pair(Attr.Speed, SPEED * speed),
  ];
}

/** Attributes that each further level adds, by default at the rate of enemies. */
export function growth(power: number, build: Build, share = 0.09): Pair[] {
  return attributes(power * share, build).filter(([attr]) => attr !== Attr.Speed);
}

/** The price curve of all upgrades. Each kind of upgrade multiplies it by its own factor. */
export const price = (level: number): number => (1 + level / 4) ** 2.8;

/** Rounds to two leading digits, which makes prices easy to read. */
export function round(value: number): number {
  const unit = 10 ** Math.max(0, Math.floor(Math.log10(Math.max(1, value))) - 1);
  return Math.round(value / unit) * unit;
}

/** `count` numbers from `first` on. */
export const range = (first: number, count: number): number[] =>
  Array.from({ length: count }, (_, i) => first + i);
