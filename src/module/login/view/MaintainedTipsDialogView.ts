import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';

export interface TwoAnswers {
  tipStr: string;
  comfirmCB?: () => void;
  cancelCB?: () => void;
  /** Whether a tap beside the dialog closes it without an answer; it does unless this is false. */
  isClickMaskerToClose?: boolean;
}

/** A message with two answers. Each is called once at most, after the dialog has closed. */
export class MaintainedTipsDialogView extends BasePanel<TwoAnswers> {
  override skinName = 'login/prefabs/view/login/MaintainedTipsDialogView';
  private readonly ui = this.parts({
    lbWithImage: Label,
    btn_cancle: CommonButtonComponent,
    btn_confirm: CommonButtonComponent,
  });
  private data: Partial<TwoAnswers> = {};

  override updateView(data?: TwoAnswers): void {
    if (!data) return;
    this.data = { ...data };
    this.isClickMaskerToClose = data.isClickMaskerToClose ?? true;
    this.ui.lbWithImage.string = data.tipStr;
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_confirm, this.onConfirm);
    this.onTap(this.ui.btn_cancle, this.onCancel);
  }

  private onConfirm(): void {
    this.answer('comfirmCB');
  }

  private onCancel(): void {
    this.answer('cancelCB');
  }

  private answer(which: 'comfirmCB' | 'cancelCB'): void {
    const callback = this.data[which];
    delete this.data[which];
    this.close();
    callback?.();
  }
}
