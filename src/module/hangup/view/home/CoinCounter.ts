import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { HomePart } from './HomePart';

const HIDDEN_Y = 40;
/** Kind of `CollectCoin` events that add coins. */
const ADD_COINS = 1;

/** Shows the sum of the coins won in a section, and disappears when the next section begins. */
export class CoinCounter extends HomePart {
  private readonly ui = this.parts({ gp_addPanel: Node, lb_addcoin: Label });
  private rewardNum = 0;

  override init(node: Node): void {
    super.init(node);
    this.reset();
  }

  override addEvents(): void {
    this.hear(HangUpModule.Ins, HangUpModuleEventType.CollectCoin, (kind: number, coins = 0) => {
      if (kind === ADD_COINS) this.grow(coins);
      else this.fold();
    });
  }

  /** Forgets the sum, as coins aren't counted while the screen is closed. */
  override removeEvents(): void {
    this.reset();
  }

  private reset(): void {
    const { gp_addPanel: panel } = this.ui;
    this.rewardNum = 0;
    stopTweens(panel);
    panel.setPosition(0, HIDDEN_Y);
    panel.setScale(0);
    panel.active = false;
  }

  private grow(coins: number): void {
    const { gp_addPanel: panel, lb_addcoin } = this.ui;
    const isOpen = this.rewardNum > 0;
    this.rewardNum += coins;
    lb_addcoin.string = NumberFormatUtils.formatNumStyle1(this.rewardNum, '+');
    stopTweens(panel);
    panel.active = true;
    const motion = tween(panel);
    if (isOpen) {
      panel.setPosition(0, 0);
      motion.to(0.1, { scaleX: 1.2, scaleY: 0.8 }).to(0.1, { scaleX: 1, scaleY: 1 }, { easing: 'OutCirc' });
    } else {
      panel.setPosition(0, HIDDEN_Y);
      panel.setScale(0);
      motion.to(0.2, { y: 0, scale: 1 }, { easing: 'OutCirc' });
    }
    motion
      .call(() => {
        if (HangUpModule.Ins.challengeInfo?.round === 1) this.fold();
      })
      .start();
  }

  private fold(): void {
    const { gp_addPanel: panel } = this.ui;
    this.rewardNum = 0;
    if (!panel.active) return;
    stopTweens(panel);
    tween(panel)
      .to(0.5, { y: HIDDEN_Y, scale: 0 }, { easing: 'InCirc' })
      .call(() => {
        panel.active = false;
      })
      .start();
  }
}
