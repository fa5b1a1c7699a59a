import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';

export interface LivePageData {
  toAccount(): void;
}

/** Page with a button to the video account, where streams are shown. */
export abstract class LivePage extends BaseView<LivePageData> {
  private readonly way = this.parts({ btn_go: CommonButtonComponent });
  private toAccount: (() => void) | undefined;

  override initRunData({ toAccount }: LivePageData): void {
    this.toAccount = toAccount;
  }

  override addEvents(): void {
    this.hear(this.way.btn_go, BtnEventType.OnTouchTap, () => this.toAccount?.());
  }
}
