import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { UIMgr } from '#framework/view/UIMgr';
import { RechargeModule, RechargeModuleEventType } from '../RechargeModule';

export interface PayCode {
  /** Path or address of the picture. */
  readonly qrCode: string;
  readonly orderId?: string;
}

/** Maximum width and height of the panel's body, as shares of the window's. */
const [WIDTH_SHARE, HEIGHT_SHARE] = [0.6, 0.9];

/** Shows a QR code for paying by phone, until the order is paid. */
export class QrcodePanel extends BasePanel<PayCode | undefined> {
  override skinName = 'recharge/prefabs/QrcodePanel';
  private readonly ui = this.parts({ body: Node, img_qrCode: GameSprite });
  private orderId = '';

  override initRunData(code: PayCode | undefined): void {
    const { body } = this.ui;
    const { x, y } = UIMgr.Ins.canvasSize;
    const scale = Math.min((WIDTH_SHARE * x) / body.width, (HEIGHT_SHARE * y) / body.height);
    // The root can't be scaled here, as the opening animation does so.
    body.setScale(scale);
    // The root keeps taps from the mask, so it must be as large as the body.
    this.root.setSize(body.width * scale, body.height * scale);
    this.ui.img_qrCode.source = code?.qrCode ?? '';
    this.orderId = code?.orderId ?? '';
  }

  override addEvents(): void {
    this.hear(RechargeModule.Ins, RechargeModuleEventType.PushRechargeSuccessPPush, (orderId) => {
      if (orderId && orderId === this.orderId) this.close();
    });
  }
}
