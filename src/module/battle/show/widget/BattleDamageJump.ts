import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { EffectStatus } from '#proxy/proto/battle/skills';
import { i18n } from '#runtime/i18n';
import { BattleUtils } from '../../utils/BattleUtils';
import { type Jumper, JumpPool, unusedJumper } from './JumpPool';

/** Values of different kinds are shown as separate numbers. */
enum Kind {
  Life,
  Healing,
  Shield,
  Tick,
  Miss,
}

interface NumberLook {
  readonly kind: Kind;
  readonly color: number;
  readonly size: number;
  /** A red burst is shown behind the number. */
  readonly isCrit?: boolean;
}

const onEnemy: NumberLook = { kind: Kind.Life, color: 0xffffff, size: 40 };
const onOurs: NumberLook = { kind: Kind.Life, color: 0xff9a86, size: 40 };
const crit: NumberLook = { kind: Kind.Life, color: 0xffe14d, size: 54, isCrit: true };
const healing: NumberLook = { kind: Kind.Healing, color: 0xa6f26a, size: 38 };
const shield: NumberLook = { kind: Kind.Shield, color: 0x8fd6ff, size: 32 };
const tick: NumberLook = { kind: Kind.Tick, color: 0xd99bff, size: 30 };
const missed: NumberLook = { kind: Kind.Miss, color: 0xbfe6ff, size: 32 };

const EDGE_WIDTH = 4;
/** Numbers start this high above the feet, on the body, so that they don't cover the bars. */
const ABOVE_FEET = 62;
/** Numbers with at least this many characters are scaled down, so that they don't overlap those of neighbours. */
const LONG_TEXT_LENGTH = 7;
const LONG_TEXT_SCALE = 0.8;
/** Maximum width of a number, as a multiple of its font size. */
const MAX_WIDTH_RATIO = 4.4;
/** Hits of the same skill within these seconds are added up in one number. */
const SUM_WINDOW = 0.4;
/** Maximum speed of the numbers. At the battle's double speed they would be too fast to read. */
const MAX_SPEED = 1.5;
/** Numbers created ahead: as many as a hit on a whole team needs. */
const PREPARED_NUMBERS = 5;
const BURST_SIZE = [104, 80] as const;

interface JumpingNumber extends Jumper {
  readonly label: Label;
  readonly back: Node;
  look: NumberLook;
  /** Caster and skill that the number belongs to, and the sum shown. */
  source: number;
  skill: number;
  sum: number;
}

/** Numbers that jump up from figures that are hit or healed. The hits of one skill are added up in one number. */
export class BattleDamageJump extends BattleBaseWidget {
  readonly numbers = new JumpPool<JumpingNumber>(() => this.makeNumber());
  private readonly entities = new Map<number, BattleEntityData>();
  /** Each entity's shield when its last number was shown. */
  private readonly shields = new Map<number, number>();
  private readonly bursts = new Node('bursts');
  private readonly texts = new Node('texts');

  override onLoad(): void {
    this.node.addChild(this.bursts);
    this.node.addChild(this.texts);
  }

  override onEnter(): void {
    this.numbers.prepare(PREPARED_NUMBERS);
  }

  override onEntitiesDataChanged(entities: readonly BattleEntityData[]): void {
    this.entities.clear();
    this.shields.clear();
    for (const entity of entities) {
      this.entities.set(entity.entityId, entity);
      this.shields.set(entity.entityId, entity.shield);
    }
  }

  override onDamaged(
    source: number,
    targetId: number,
    { x, y }: { readonly x: number; readonly y: number },
    skill: number,
    value: number,
    status: number,
    type: number,
  ): void {
    const isMiss = !value && has(status, EffectStatus.Miss);
    if (!value && !isMiss) return;
    const look = isMiss ? missed : this.lookOf(targetId, value, status, type);
    const before = this.numbers.active.find(
      (other) =>
        other.target === targetId &&
        other.source === source &&
        other.skill === skill &&
        other.look.kind === look.kind &&
        other.age < SUM_WINDOW,
    );
    if (before) {
      // One critical hit turns the whole sum golden.
      this.write(before, before.look.isCrit ? before.look : look, before.sum + value);
      this.numbers.restart(before);
      return;
    }
    const number = this.numbers.take();
    Object.assign(number, { source, skill });
    this.write(number, look, value);
    this.numbers.start(number, targetId, x, y + ABOVE_FEET * (this.entities.get(targetId)?.scale ?? 1));
  }

  override update(dt: number): void {
    if (this.numbers.active.length) this.numbers.update(dt * Math.min(this.timeScale, MAX_SPEED));
  }

  override clear(): void {
    this.numbers.clear();
    this.entities.clear();
    this.shields.clear();
  }

  private write(number: JumpingNumber, look: NumberLook, sum: number): void {
    const { label } = number;
    const sign = sum > 0 ? '+' : sum < 0 ? '-' : '';
    const text = look === missed ? i18n('闪避') : sign + BattleUtils.dealNumDisplay(Math.abs(sum));
    const fontSize = text.length < LONG_TEXT_LENGTH ? look.size : look.size * LONG_TEXT_SCALE;
    label.fontSize = fontSize;
    label.node.color = look.color;
    label.string = text;
    number.hasBack = look.isCrit === true;
    const width = label.lengthOf(text);
    number.look = look;
    number.sum = sum;
    number.size = Math.min(1, (MAX_WIDTH_RATIO * fontSize) / width);
    number.width = width * number.size + EDGE_WIDTH;
    number.height = fontSize * number.size;
  }

  private lookOf(targetId: number, value: number, status: number, type: number): NumberLook {
    if (value > 0) return healing;
    if (type) return tick;
    const target = this.entities.get(targetId);
    const held = this.shields.get(targetId) ?? 0;
    const left = target?.shield ?? 0;
    // Losses of life and of shield are reported alike; only a change of the shield tells them apart.
    const isShield = left < held && left - held === value;
    if (isShield || left > held) this.shields.set(targetId, left);
    if (isShield) return shield;
    if (has(status, EffectStatus.Crit)) return crit;
    return target?.campPosType === BattleCampPosType.Left ? onOurs : onEnemy;
  }

  private makeNumber(): JumpingNumber {
    const back = new Node('burst');
    back.setSize(...BURST_SIZE);
    back.color = 0xff4a3a;
    back.addComponent(GameSprite, { source: 'kit/fight_burst' });
    this.bursts.addChild(back);
    const node = new Node('number');
    node.addComponent(LabelOutline, { width: EDGE_WIDTH });
    const label = node.addComponent(Label);
    this.texts.addChild(node);
    return { node, back, label, ...unusedJumper, look: onEnemy, source: 0, skill: 0, sum: 0 };
  }
}

const has = (status: number, bit: EffectStatus) => (status & (1 << bit)) !== 0;
