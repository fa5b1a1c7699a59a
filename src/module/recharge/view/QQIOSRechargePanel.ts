import { SDKMgr } from '#core/sdk/SDKMgr';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';

export interface PayLink {
  readonly url: string;
  /** Name of the goods. */
  readonly name: string;
  readonly price: number;
}

/** Lets the player copy the link that pays an order in a browser. */
export class QQIOSRechargePanel extends BasePanel<PayLink> {
  override skinName = 'recharge/prefabs/QQIOSRechargePanel';
  private readonly ui = this.parts({ lb_desc: Label, btn_copy: CommonButtonComponent });
  private url = '';

  override initRunData({ url, price }: PayLink): void {
    this.url = url;
    this.ui.lb_desc.string = i18n('您当前准备花费${0}元进行购买', price);
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_copy, this.onCopy);
  }

  private onCopy(): void {
    if (!this.url) PopMgr.Ins.show(i18n('支付链接生成失败'));
    else {
      SDKMgr.Ins.sdk.copyToClipBoard(this.url, (success) =>
        PopMgr.Ins.show(i18n(success ? '复制成功' : '复制失败')),
      );
    }
  }
}
