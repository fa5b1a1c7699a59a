import type { CHAT_CHANNEL } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { ScrollView } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ChatChannel, ChatSendCheckType } from '#proxy/proto/ChatProto';
import { i18n } from '#runtime/i18n';
import type { ChatEntry } from '../ChatEntry';
import { ChatModule, ChatModuleEventType } from '../ChatModule';
import { ChatCells } from './ChatCells';
import { firstEmojis } from './ChatEmojiItem';
import { ChatItemType } from './ChatItemType';

/** Width of a list for which the cells are laid out. */
const USUAL_WIDTH = 700;
const EMOJI_COUNT = 100;

/** Shows a channel's messages within any screen, with an optional input field. */
export class ChatListComponent extends BaseComponent {
  static settings: readonly string[] = ['channel'];

  private readonly ui = this.parts({ sl_msg: ScrollView, gp_other: Node, gp_self: Node, gp_system: Node });
  private readonly more = this.optionalParts({
    editBox_input: EditBox,
    btn_send: GameButton,
    btn_emoji: GameButton,
    img_emoji_bg: GameButton,
    sl_emoji: ScrollerListComponent,
  });
  private cells: ChatCells | undefined;
  private shownChannel: CHAT_CHANNEL | ChatChannel = ChatChannel.EChatChannelTypeWorld;

  get channel(): CHAT_CHANNEL | ChatChannel {
    return this.shownChannel;
  }
  set channel(value: CHAT_CHANNEL | ChatChannel) {
    this.shownChannel = value;
    this.fill(true);
  }

  override onLoad(): void {
    super.onLoad();
    const { sl_msg, gp_other, gp_self, gp_system } = this.ui;
    this.cells = new ChatCells(
      sl_msg,
      [
        [ChatItemType.Other, gp_other],
        [ChatItemType.Self, gp_self],
        [ChatItemType.System, gp_system],
      ],
      USUAL_WIDTH - this.node.width,
    );
  }

  override onEnable(): void {
    super.onEnable();
    const { btn_send, btn_emoji, img_emoji_bg, editBox_input } = this.more;
    const chat = ChatModule.Ins;
    this.hear(chat, ChatModuleEventType.NewMsg, this.onMessage);
    this.hear(chat, ChatModuleEventType.UpdateMessageList, ({ channelType }) => {
      // An empty page must not cause another request.
      if (channelType === this.shownChannel) this.fill(false);
    });
    if (btn_send) this.onTap(btn_send, this.onSend);
    if (btn_emoji) this.onTap(btn_emoji, () => this.toggleEmojis());
    if (img_emoji_bg) this.onTap(img_emoji_bg, () => this.toggleEmojis());
    if (editBox_input) {
      this.hear(chat, ChatModuleEventType.SelectEmoji, (emojiNumber) => {
        editBox_input.string += `/${emojiNumber}`;
      });
    }
    this.fill(true);
  }

  override onDisable(): void {
    super.onDisable();
    this.cells?.clear();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.cells?.destroy();
  }

  sendMsg(content: string): void {
    const message = {
      channelType: Number(this.shownChannel),
      content,
      checkType: ChatSendCheckType.LevelAndLength,
    };
    ChatModule.Ins.send(message, () => {
      if (this.more.editBox_input) this.more.editBox_input.string ||= content;
    });
  }

  private fill(mayAsk: boolean): void {
    if (!this.cells || !this.enabledInHierarchy) return;
    const chat = ChatModule.Ins;
    const channel = Number(this.shownChannel);
    if (mayAsk && !chat.GetMessageList(channel)?.length) chat.ask(channel);
    this.cells.fill(chat.getDataProvider(channel));
  }

  private onMessage(entry: ChatEntry): void {
    const isHere =
      entry.info.channelType === this.shownChannel &&
      this.shownChannel !== ChatChannel.EChatChannelTypePrivate;
    if (isHere && ChatModule.Ins.isShown(entry)) this.cells?.add(entry);
  }

  private onSend(): void {
    const { editBox_input } = this.more;
    if (!editBox_input) return;
    const text = editBox_input.string;
    if (!text.trim()) {
      PopMgr.Ins.show(i18n('请输入内容'));
      return;
    }
    editBox_input.string = '';
    this.sendMsg(text);
  }

  private toggleEmojis(): void {
    const { img_emoji_bg, sl_emoji } = this.more;
    if (!img_emoji_bg || !sl_emoji) return;
    const isOn = !img_emoji_bg.node.active;
    img_emoji_bg.node.active = isOn;
    sl_emoji.node.active = isOn;
    if (isOn) sl_emoji.setData(firstEmojis(EMOJI_COUNT));
  }
}
