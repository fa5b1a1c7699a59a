import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { PerformType } from '#core/constant/ClientEnum';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { failAll, isLost } from '#extension/socket/RequestWaiter';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { checkWords } from '#module/player/sensitiveCheck';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { MailModule } from '../MailModule';

/** The receiver's data, or only the id. */
export interface MailPrivateSendData {
  info?: BaseInfo_GameDef_S2C;
  playerId?: number;
}

/** Seconds for which the receiver's loaded data is used again. */
const CACHE_TIME = 60;

/** Allows one letter per receiver at a time, from the check of its text to the reply. */
const sendGate = new RequestGate();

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
  /** Letters whose text the host is checking. */
  private readonly checked = new Set<string>();

  override initRunData({ info, playerId }: MailPrivateSendData): void {
    this.receiver = info?.playerId ?? playerId ?? 0;
    this.ui.et_input.string = '';
    this.drawReceiver(info);
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_send, this.onSend);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, ({ baseInfo }) => {
      if (baseInfo?.playerId === this.receiver) this.drawReceiver(baseInfo);
    });
    PlayerModule.Ins.getPublicPlayerData(this.receiver, 0, CACHE_TIME, { playerId: this.receiver });
  }

  private drawReceiver(info: BaseInfo_GameDef_S2C | undefined): void {
    const { playerHead, lb_name } = this.ui;
    playerHead.data = { baseInfo: info, playerId: this.receiver };
    lb_name.string = shownName(info?.name);
  }

  private onSend(): void {
    const { receiver } = this;
    const text = this.ui.et_input.string;
    if (!text.trim()) {
      PopMgr.Ins.show(i18n('请输入内容'));
      return;
    }
    const letter = `${receiver} ${text}`;
    this.checked.add(letter);
    // After a double tap, the host answers twice.
    const send = () => this.checked.delete(letter) && this.send(receiver, text);
    PlayerModule.Ins.checkTextVaild(text, send, PerformType.CheckTextValid);
  }

  /** Sends the text and closes the panel. If that fails, the text stays in the input. */
  private send(receiver: number, text: string): void {
    const end: Ending = (failure) => {
      if (failure) {
        if (isLost(failure)) PopMgr.Ins.show(i18n('请求失败，请重试'));
        return;
      }
      PopMgr.Ins.show(i18n('信已寄出'));
      // The player may have begun another letter meanwhile.
      if (receiver === this.receiver && text === this.ui.et_input.string) this.close();
    };
    sendGate.ask((args) => writeIfHarmless(receiver, text, args), end, receiver);
  }
}

function writeIfHarmless(receiver: number, text: string, args: unknown[]): void {
  checkWords(JSON.stringify([text]), '存在敏感词汇，发送失败', (fault) => {
    if (!fault) {
      MailModule.Ins.write(receiver, text, args);
      return;
    }
    PopMgr.Ins.show(fault);
    failAll(args, { reason: 'refused', err: 0 });
  });
}
