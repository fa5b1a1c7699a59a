import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BattleArgs } from '../../vos/BattleCustomParamsVo';
import { DamageWidget } from './DamageWidget';

const [CLOSED, OPEN] = ['thing/chest', 'thing/chest_open'];
/** Two that the player has, and the one that comes next. */
const CHESTS = 3;

/** The rewards that the damage brings: a bar with three chests, which pop open as it passes them. */
export class TrailBossBattleDamageBoard extends DamageWidget {
  static settings: readonly string[] = ['bar', 'barWidth'];

  bar!: Node;
  /** The chests stand on its thirds. */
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
  /** Of the first chest, among the steps; and how many have been passed. */
  private first = -1;
  private passed = 0;

  protected override begin({ steps = [] }: BattleArgs): void {
    this.steps = steps;
    this.first = -1;
    // It goes on hearing of the battles.
    this.node.opacity = steps.length ? 255 : 0;
  }

  protected override showDamage(damage: number): void {
    const { steps } = this;
    const passed = steps.filter((step) => step <= damage).length;
    const first = Math.max(0, Math.min(passed + 1, steps.length) - CHESTS);
    const hasPassed = this.first >= 0 && passed > this.passed;
    if (first !== this.first || hasPassed) {
      this.first = first;
      this.passed = passed;
      this.draw();
    }
    // Also when the chests have just made room for the next.
    if (hasPassed) this.pop(this.chests[passed - 1 - first][0].node);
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
      const step = this.steps[this.first + i];
      chest.node.active = step !== undefined;
      label.string = step === undefined ? '' : NumberFormatUtils.formatNumStyle1(step);
      chest.source = this.first + i < this.passed ? OPEN : CLOSED;
    }
  }

  /** From chest to chest the bar takes the same way, however far apart they are. */
  private shareOf(damage: number): number {
    const { steps, first } = this;
    let from = steps[first - 1] ?? 0;
    for (let i = 0; i < CHESTS; i++) {
      const to = steps[first + i];
      if (to === undefined) return i / CHESTS;
      if (damage < to) return (i + Math.max(0, damage - from) / (to - from)) / CHESTS;
      from = to;
    }
    return 1;
  }
}
