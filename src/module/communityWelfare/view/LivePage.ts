import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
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
    this.onTap(this.way.btn_go, () => this.toAccount?.());
  }
}
