import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BattleArgs } from '../../vos/BattleCustomParamsVo';
import { DamageWidget } from './DamageWidget';

const [CLOSED_CHEST, OPEN_CHEST] = ['thing/chest', 'thing/chest_open'];
/** Number of chests shown: the last two that were reached, and the next one. */
const CHESTS = 3;

/** The rewards for damage: a bar with three chests, which open when the bar reaches them. */
export class TrailBossBattleDamageBoard extends DamageWidget {
  static settings: readonly string[] = ['bar', 'barWidth'];

  bar!: Node;
  /** The chests stand at each third of it. */
  barWidth = 450;
  private readonly ui = this.parts({
    chest_1: GameSprite,
    chest_2: GameSprite,
    chest_3: GameSprite,
    step_1: Label,
    step_2: Label,
    step_3: Label,
  });
  private steps: readonly number[] = [];
  /** Index of the first chest's step, and the number of steps reached. */
  private firstStep = -1;
  private passed = 0;

  protected override begin({ steps = [] }: BattleArgs): void {
    this.steps = steps;
    this.firstStep = -1;
    // Hidden by its opacity, as an inactive node wouldn't be told of the next battle.
    this.node.opacity = steps.length ? 255 : 0;
  }

  protected override showDamage(damage: number): void {
    const { steps } = this;
    const passed = steps.filter((step) => step <= damage).length;
    const firstStep = Math.max(0, Math.min(passed + 1, steps.length) - CHESTS);
    const hasPassed = this.firstStep >= 0 && passed > this.passed;
    if (firstStep !== this.firstStep || hasPassed) {
      this.firstStep = firstStep;
      this.passed = passed;
      this.draw();
    }
    // The chest may just have moved, to make room for the next one.
    if (hasPassed) this.pop(this.chests[passed - 1 - firstStep][0].node);
    this.bar.width = this.barWidth * this.shareOf(damage);
  }

  private pop(chest: Node): void {
    stopTweens(chest);
    tween(chest).set({ scale: 1.5 }).to(0.35, { scale: 1 }, { easing: 'OutBack' }).start();
  }

  private get chests(): readonly (readonly [GameSprite, Label])[] {
    const { chest_1, chest_2, chest_3, step_1, step_2, step_3 } = this.ui;
    return [
      [chest_1, step_1],
      [chest_2, step_2],
      [chest_3, step_3],
    ];
  }

  private draw(): void {
    for (const [i, [chest, label]] of this.chests.entries()) {
      const step = this.steps[this.firstStep + i];
      chest.node.active = step !== undefined;
      label.string = step === undefined ? '' : NumberFormatUtils.formatNumStyle1(step);
      chest.source = this.firstStep + i < this.passed ? OPEN_CHEST : CLOSED_CHEST;
    }
  }

  /** The bar's filled part. Each chest takes a third of the bar, whatever the damage between two steps. */
  private shareOf(damage: number): number {
    const { steps, firstStep } = this;
    let from = steps[firstStep - 1] ?? 0;
    for (let i = 0; i < CHESTS; i++) {
      const to = steps[firstStep + i];
      if (to === undefined) return i / CHESTS;
      if (damage < to) return (i + Math.max(0, damage - from) / (to - from)) / CHESTS;
      from = to;
    }
    return 1;
  }
}
