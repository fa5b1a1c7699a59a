import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import type { BattleData, BattleEntityData, BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { i18n } from '#framework/runtime/i18n';
import { EEffectStatus_Battle_Enum } from '#proxy/proto/battle/skills';
import { BattleUtils } from '../../utils/BattleUtils';
import { type Jumper, JumpPool } from './JumpPool';

interface NumberLook {
  readonly color: number;
  readonly size: number;
  /** A red burst lies behind. */
  readonly isCrit?: boolean;
}

const onEnemy: NumberLook = { color: 0xffffff, size: 40 };
const onOurs: NumberLook = { color: 0xff9a86, size: 40 };
const crit: NumberLook = { color: 0xffe14d, size: 54, isCrit: true };
const healing: NumberLook = { color: 0xa6f26a, size: 38 };
const shield: NumberLook = { color: 0x8fd6ff, size: 32 };
const tick: NumberLook = { color: 0xd99bff, size: 30 };
const missed: NumberLook = { color: 0xbfe6ff, size: 32 };

const EDGE_WIDTH = 4;
/** On the body, so that the bars stay free. */
const ABOVE_FEET = 62;
/** Part of its size by which a number pushes up the older ones. */
const LINE = 0.86;
/** At double speed the battle runs faster than anybody reads. */
const FASTEST = 1.5;
/** As many as one blow against a whole team needs. */
const FEW = 5;
const BURST = [104, 80] as const;

interface JumpingNumber extends Jumper {
  readonly label: Label;
  readonly burst: Node;
}

/** Numbers that jump up from those who are hit or healed. */
export class BattleDamageJump extends BattleBaseWidget<BattleData, BattleTeamData, BattleEntityData> {
  private readonly numbers = new JumpPool<JumpingNumber>(() => this.makeNumber());
  private readonly entities = new Map<number, BattleEntityData>();
  /** What each shield held when its last number jumped up. */
  private readonly shields = new Map<number, number>();

  override onEnter(): void {
    this.numbers.prepare(FEW);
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
    _sourceId: number,
    targetId: number,
    { x, y }: { readonly x: number; readonly y: number },
    _skillId: number,
    value: number,
    status: number,
    type: number,
  ): void {
    const isMiss = !value && has(status, EEffectStatus_Battle_Enum.Miss);
    if (!value && !isMiss) return;
    const look = isMiss ? missed : this.lookOf(targetId, value, status, type);
    const number = this.numbers.take();
    const sign = value > 0 ? '+' : value < 0 ? '-' : '';
    number.label.fontSize = look.size;
    number.label.node.color = look.color;
    number.label.string = isMiss ? i18n('闪避') : sign + BattleUtils.dealNumDisplay(Math.abs(value));
    number.burst.opacity = look.isCrit ? 255 : 0;
    number.height = look.size * LINE;
    this.numbers.start(number, targetId, x, y + ABOVE_FEET * (this.entities.get(targetId)?.scale ?? 1));
  }

  override update(dt: number): void {
    if (this.numbers.active.length) this.numbers.update(dt * Math.min(this.timeScale, FASTEST));
  }

  override clear(): void {
    this.numbers.clear();
    this.entities.clear();
    this.shields.clear();
  }

  private lookOf(targetId: number, value: number, status: number, type: number): NumberLook {
    if (value > 0) return healing;
    if (type) return tick;
    const target = this.entities.get(targetId);
    const held = this.shields.get(targetId) ?? 0;
    const left = target?.shield ?? 0;
    // Losses of life and of shield are told alike; only the shield itself knows which was which.
    const isShield = left < held && left - held === value;
    if (isShield || left > held) this.shields.set(targetId, left);
    if (isShield) return shield;
    if (has(status, EEffectStatus_Battle_Enum.Crit)) return crit;
    return target?.campPosType === BattleCampPosType.Left ? onOurs : onEnemy;
  }

  private makeNumber(): JumpingNumber {
    const node = new Node('number');
    const burst = new Node('burst');
    burst.setSize(...BURST);
    burst.color = 0xff4a3a;
    burst.addComponent(GameSprite, { source: 'kit/fight_burst' });
    const text = new Node('value');
    text.addComponent(LabelOutline, { width: EDGE_WIDTH });
    const label = text.addComponent(Label);
    node.addChild(burst);
    node.addChild(text);
    this.node.addChild(node);
    const spot = { target: 0, x: 0, y: 0, age: 0, lift: 0, wantedLift: 0, height: 0, size: 1 };
    return { node, burst, label, ...spot };
  }
}

const has = (status: number, bit: EEffectStatus_Battle_Enum) => (status & (1 << bit)) !== 0;
