import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { i18n } from '#runtime/i18n';
import { ActView123Comp } from './ActView123Comp';

/** A level of the Fame Pass. Its button claims one gift, and another one below the list claims all. */
export class ActView303Component extends ActView123Comp {
  protected override drawButton(button: CommonButtonComponent): void {
    button.string = i18n('领取');
  }
}
