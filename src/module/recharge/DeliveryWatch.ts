import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { Timers } from '#runtime/Timers';
import { rechargeRequests } from './rechargeRequests';

const CHECK_DELAY = 5;

/** Makes sure that the player is told about the delivery of a paid order, even if the server's message was lost. */
export class DeliveryWatch {
  private orderId = '';
  private readonly timers = new Timers(this);

  get isWaiting(): boolean {
    return this.orderId !== '';
  }

  /** Starts to wait for the goods of a paid order. */
  expect(orderId: string): void {
    this.orderId = orderId;
    if (!SocketMgr.Ins.isConnecting()) PopMgr.Ins.addMidMsg(i18n('已支付，商品将在重新连接后送达'));
    this.timers.after(CHECK_DELAY, this.check, clock);
  }

  onDelivered(orderId: string): void {
    if (orderId === this.orderId) this.end();
  }

  end(): void {
    this.timers.end();
    this.orderId = '';
  }

  private check(): void {
    // Goods that are still due are delivered after the reconnect.
    if (!SocketMgr.Ins.isConnecting()) {
      this.timers.after(CHECK_DELAY, this.check, clock);
      return;
    }
    this.end();
    // Without an answer the connection is lost, and the goods are still to come.
    rechargeRequests.refresh(() => PopMgr.Ins.addMidMsg(i18n('商品已送达')));
  }
}
