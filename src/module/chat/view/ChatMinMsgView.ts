import { escapeRichText } from '#engine/text/escapeRichText';
import { clipRichText } from '#engine/text/rich/measureRichText';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { MainBtnConfig } from '#module/main/MainBtnConfig';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { ChatChannel } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import { shownName } from '#rules/player/roleNames';
import { colon, i18n } from '#runtime/i18n';
import { ChatModule, ChatModuleEventType } from '../ChatModule';
import { ChatLinks } from '../items/ChatLinks';
import { ChatView } from '../views';
import { HomeLine } from './HomeLine';

/** Width of the text, and of the text beside the tip bubble that covers the line's end. */
const [TEXT_WIDTH, TEXT_WIDTH_BESIDE_TIP] = [444, 330];

/** Shows the latest message of the world channel. A tap opens the chat. */
export class ChatMinMsgView extends HomeLine {
  protected override readonly skinName = 'chat/prefabs/view/chatMinMsgView';
  private readonly ui = this.parts({ rich_txt: GameRichText, broadcast_msg: GameButton });
  allow = false;

  override show(): void {
    super.show();
    this.updateView();
  }

  override addEvents(): void {
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, () => {
      if (!this.allow) this.updateView();
    });
    this.hear(HangUpModule.Ins, HangUpModuleEventType.UpdateBtns, this.receiveMsg);
    this.hear(ChatModule.Ins, ChatModuleEventType.UpdateMessageList, this.receiveMsg);
    this.hear(ChatModule.Ins, ChatModuleEventType.NewMsg, this.receiveMsg);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.TiesUpdate, this.receiveMsg);
  }

  override updateView(): void {
    this.allow ||= UnlockMgr.Ins.checkPass(Feature.ChatWorld).allow;
    this.root.active = this.allow;
    if (this.allow && this.build()) this.receiveMsg();
  }

  protected override onBuilt(): void {
    this.ui.broadcast_msg.addListener(BtnEventType.OnTouchTap, (_, [touch]) => {
      if (touch !== ChatLinks.followedBy) UIMgr.Ins.open(ChatView, UILayerType.View);
    });
  }

  private receiveMsg(): void {
    if (!this.isInit) return;
    const entry = ChatModule.Ins.visibleMessages(ChatChannel.EChatChannelTypeWorld).at(-1);
    const name = entry?.info.fromPlayer?.name;
    const speaker = name ? `<color=#e76721>${escapeRichText(shownName(name))}${colon()}</color>` : '';
    const { rich_txt } = this.ui;
    const line = entry
      ? speaker + entry.textFlow
      : i18n('<color=#e0bc66>倡导绿色正能量聊天，严禁发送任何违规行为~~</color>');
    rich_txt.string = clipRichText(
      line,
      rich_txt.fontSize,
      MainBtnConfig.hasTip ? TEXT_WIDTH_BESIDE_TIP : TEXT_WIDTH,
    );
  }
}
