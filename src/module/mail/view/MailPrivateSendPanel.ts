import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { isHarmless, sensitiveCheck } from '#module/player/sensitiveCheck';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { MailModule } from '../MailModule';

/** Somebody by his card, or by his id alone. */
export interface MailPrivateSendData {
  info?: BaseInfo_GameDef_S2C;
  playerId?: number;
}

const FRESH = 60;

/** A letter to another player. */
export class MailPrivateSendPanel extends BasePanel<MailPrivateSendData> {
  override skinName = 'mail/prefabs/mailPrivateSendPanel';
  private readonly ui = this.parts({
    playerHead: PlayerHeadDataComponent,
    lb_name: Label,
    et_input: EditBox,
    btn_send: CommonButtonComponent,
  });
  private receiver = 0;
  /** The letter is being checked or on its way. */
  private isSending = false;

  override initRunData({ info, playerId }: MailPrivateSendData): void {
    this.receiver = info?.playerId ?? playerId ?? 0;
    this.isSending = false;
    this.ui.et_input.string = '';
    this.ui.et_input.placeholder = i18n('请输入私信内容');
    this.drawReceiver(info);
  }

  override addEvents(): void {
    this.hear(this.ui.btn_send, BtnEventType.OnTouchTap, this.onSend);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, ({ baseInfo }) => {
      if (baseInfo?.playerId === this.receiver) this.drawReceiver(baseInfo);
    });
    PlayerModule.Ins.getPublicPlayerData(this.receiver, 0, FRESH, { playerId: this.receiver });
  }

  private drawReceiver(info: BaseInfo_GameDef_S2C | undefined): void {
    const { playerHead, lb_name } = this.ui;
    playerHead.data = { baseInfo: info, playerId: this.receiver };
    lb_name.string = shownName(info?.name);
  }

  private onSend(): void {
    const text = this.ui.et_input.string;
    if (this.isSending) return;
    if (text.trim())
      PlayerModule.Ins.checkTextVaild(text, () => this.check(text), PerformType.CheckTextValid);
    else PopMgr.Ins.show(i18n('请输入内容'));
  }

  /** Whatever isn't let through stays on the paper. */
  private check(text: string): void {
    const { receiver } = this;
    if (!SDKMgr.Ins.getPerformConfig(PerformType.ChatDetect, 0)) {
      this.send(receiver, text);
      return;
    }
    this.isSending = true;
    sensitiveCheck(JSON.stringify([text]), (error, answer) => {
      // Another letter may have been begun meanwhile.
      if (receiver !== this.receiver) return;
      this.isSending = false;
      if (error) PopMgr.Ins.show(i18n('请求失败，请重试'));
      else if (isHarmless(answer)) this.send(receiver, text);
      else PopMgr.Ins.show(i18n('存在敏感词汇，发送失败'));
    });
  }

  private send(receiver: number, text: string): void {
    this.isSending = true;
    MailModule.Ins.write(receiver, text, (isSent) => {
      if (receiver !== this.receiver || !this.isSending) return;
      this.isSending = false;
      if (!isSent) return;
      PopMgr.Ins.show(i18n('信已寄出'));
      this.close();
    });
  }
}
