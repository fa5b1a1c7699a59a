import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { i18n } from '#runtime/i18n';

/** Seconds per step of the pulse, and the scales that it goes through. */
const PULSE_STEP_TIME = 0.06;
const pulseScales = [1.3, 0.8, 1.1, 1] as const;

/** Counts the hits of one skill. */
export class BattleHitCountBoard extends BattleBaseWidget {
  static settings: readonly string[] = ['hit_label', 'hit_node'];

  hit_label!: Label;
  /** Pulses with each hit. */
  hit_node!: Node;
  private entityId = 0;
  private skillId = 0;
  private count = 0;
  private pulse: Tween<Node> | undefined;

  override onEnter(): void {
    this.setRecordHit(0);
  }

  /** Starts to count the hits of an entity's skill. With 0 it hides the counter. */
  setRecordHit(entityId: number, skillId = 0): void {
    if (!entityId || entityId !== this.entityId) {
      this.count = 0;
      this.node.opacity = 0;
      this.pulse?.stop();
      this.hit_node.setScale(1);
    }
    this.entityId = entityId;
    this.skillId = skillId;
  }

  override onDamaged(
    sourceId: number,
    _targetId: number,
    _position: object,
    skillId: number,
    value: number,
  ): void {
    if (!this.entityId || sourceId !== this.entityId || skillId !== this.skillId || value >= 0) return;
    this.count++;
    this.node.opacity = 255;
    this.hit_label.string = i18n('x${0}', this.count);
    if (!this.pulse) {
      this.pulse = tween(this.hit_node);
      for (const scale of pulseScales) this.pulse.to(PULSE_STEP_TIME, { scale }, { easing: 'OutBack' });
    }
    this.pulse.start();
  }
}
