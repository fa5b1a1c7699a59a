import { EditBox } from '#engine/text/edit/EditBox';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { exchangeCode } from '../giftCodes';

/** Minimum seconds between two codes. */
const EXCHANGE_INTERVAL = 5;

/** Gift Codes: a field to enter them. */
export class ActView14 extends BasePanel {
  override skinName = 'activity/prefabs/views/ActView14';
  private readonly ui = this.parts({ editBox: EditBox, btn_ope: GameButton });
  private isLocked = false;

  override addEvents(): void {
    this.unlock();
    this.onTap(this.ui.btn_ope, this.onExchange);
  }

  private onExchange(): void {
    const { editBox } = this.ui;
    const typed = editBox.string;
    if (this.isLocked) PopMgr.Ins.show(i18n('请求中，请稍后再试'));
    else if (!typed) PopMgr.Ins.show(i18n('请输入内容'));
    else {
      this.isLocked = true;
      this.timers.after(EXCHANGE_INTERVAL, this.unlock);
      exchangeCode(typed.replace(/\s/g, ''), (answer) => {
        if (!answer) {
          // The service may have taken the code. It stays in the field for another try.
          PopMgr.Ins.show(i18n('没有收到结果，请先查看邮件再重试'));
          return;
        }
        const { success, msg } = answer;
        if (success === 1) PopMgr.Ins.show(i18n('兑换成功'));
        else if (msg) PopMgr.Ins.show(i18n(msg));
        // The player may have typed the next code meanwhile.
        if (editBox.isValid && editBox.string === typed) editBox.string = '';
      });
    }
  }

  private unlock(): void {
    this.isLocked = false;
  }
}
