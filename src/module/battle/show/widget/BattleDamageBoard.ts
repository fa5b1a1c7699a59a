import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Label } from '#engine/text/Label';
import { i18n } from '#runtime/i18n';
import { DamageWidget } from './DamageWidget';

const COUNT_TIME = 0.4;

/** All damage of a battle as one number that counts up. */
export class BattleDamageBoard extends DamageWidget {
  static settings: readonly string[] = ['damageLabel'];

  damageLabel!: Label;
  private readonly shown = { damage: 0 };
  private counting: Tween | undefined;

  override onExit(): void {
    this.counting?.stop();
  }

  protected override begin(): void {
    this.counting?.stop();
    this.shown.damage = 0;
    this.write();
  }

  protected override showDamage(damage: number): void {
    this.counting?.stop();
    this.counting = tween(this.shown)
      .to(COUNT_TIME, { damage }, { onStep: () => this.write() })
      .start();
  }

  private write(): void {
    const damage = NumberFormatUtils.formatNumStyle1(Math.round(this.shown.damage));
    this.damageLabel.string = i18n('伤害 ${0}', damage);
  }
}
