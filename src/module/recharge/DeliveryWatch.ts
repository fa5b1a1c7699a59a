import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { rechargeRequests } from './rechargeRequests';

const PATIENCE = 5000;

/** Sees to it that the player hears of what was paid for, also when the news of it was lost with the line. */
export class DeliveryWatch {
  private orderId = '';
  private timer = 0;

  /** The order is paid. */
  expect(orderId: string): void {
    this.orderId = orderId;
    if (!SocketMgr.Ins.isConnecting()) PopMgr.Ins.addMidMsg(i18n('已支付，商品将在重新连接后送达'));
    this.wait();
  }

  onDelivered(orderId: string): void {
    if (orderId === this.orderId) this.end();
  }

  end(): void {
    clock.cancel(this.timer);
    this.orderId = '';
  }

  private wait(): void {
    clock.cancel(this.timer);
    this.timer = clock.after(PATIENCE, () => this.check());
  }

  private check(): void {
    // The next line begins with what is still to come.
    if (!SocketMgr.Ins.isConnecting()) {
      this.wait();
      return;
    }
    this.end();
    rechargeRequests.refresh();
    PopMgr.Ins.addMidMsg(i18n('商品已送达'));
  }
}
