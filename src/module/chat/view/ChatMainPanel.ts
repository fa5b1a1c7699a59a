import { ChannelToText } from '#core/constant/texts';
import { Layout } from '#engine/layout/Layout';
import { Node } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ChatChannel, ChatSendCheckType, SChatMsg_Chat_S2C } from '#proxy/proto/ChatProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { type ChatEntry, dtOf } from '../ChatEntry';
import { ChatModule, ChatModuleEventType, isWith } from '../ChatModule';
import { timeLabel } from '../chatTime';
import { ChatCells } from '../items/ChatCells';
import { firstEmojis } from '../items/ChatEmojiItem';
import { ChatItemType } from '../items/ChatItemType';
import type { ChatPartner } from '../items/ChatPartnerItem';
import { maxLength } from '../maxLength';

export { ChatItemType };

export interface ChatMainPanelData {
  targetType?: ChatChannel;
  /** Partner of the private talk to show. */
  targetPlayerId?: number;
}

const { EChatChannelTypeWorld: World, EChatChannelTypePrivate: Private, SameServer } = ChatChannel;
const EMOJI_COUNT = 100;
/** Padding above the first message. */
const [TOP_PADDING, PRIVATE_TOP_PADDING] = [7, 17];

/**
 * World, server and private messages in one panel. No button of the game opens it: all of them lead to `ChatView`. It
 * remains for code that opens it by its name.
 */
export class ChatMainPanel extends BasePanel<ChatMainPanelData | undefined> {
  override skinName = 'chat/prefabs/chatMainPanel';
  private readonly ui = this.parts({
    tabBar: TabBarComponent,
    sl_msg: ScrollView,
    gp_msg: Node,
    gp_other: Node,
    gp_self: Node,
    gp_system: Node,
    gp_time: Node,
    editBox_input: EditBox,
    btn_send: CommonButtonComponent,
    btn_emoji: GameButton,
    img_emoji_bg: GameButton,
    sl_emoji: ScrollerListComponent,
    gp_private: Node,
    list_privateTalkHeads: ScrollerListComponent,
    lb_curPrivatePeople: Label,
    btn_removePrivate: CommonButtonComponent,
  });
  private cells!: ChatCells;
  private channel = ChatChannel.Zero;
  private partner = 0;

  override init(): void {
    const { ui } = this;
    ui.tabBar.setData(
      [World, SameServer, Private].map((index) => ({ index, text: i18n(ChannelToText[index] ?? '') })),
    );
    ui.editBox_input.maxLength = maxLength();
    this.cells = new ChatCells(ui.sl_msg, [
      [ChatItemType.Other, ui.gp_other],
      [ChatItemType.Self, ui.gp_self],
      [ChatItemType.System, ui.gp_system],
      [ChatItemType.Time, ui.gp_time],
    ]);
  }

  override initRunData(): void {
    this.channel = World;
    this.partner = 0;
    this.ui.tabBar.currentIndex = World;
    this.showEmojis(false);
  }

  override updateView(data?: ChatMainPanelData): void {
    if (data?.targetType === Private) {
      this.channel = Private;
      this.partner = data.targetPlayerId ?? 0;
    }
    this.draw();
  }

  override addEvents(): void {
    const { ui } = this;
    const chat = ChatModule.Ins;
    this.hear(chat, ChatModuleEventType.NewMsg, this.onMessage);
    this.hear(chat, ChatModuleEventType.RemovePrivateTalk, () => {
      this.partner = 0;
      this.draw();
    });
    this.hear(chat, ChatModuleEventType.SelectEmoji, (emojiNumber) => {
      ui.editBox_input.string += `/${emojiNumber}`;
    });
    ui.tabBar.onItemSelectCallback = (channel) => {
      if (channel === this.channel && channel !== Private) return;
      this.channel = channel;
      this.draw();
    };
    this.onTap(ui.btn_send, this.onSend);
    this.onTap(ui.btn_emoji, () => this.showEmojis(!ui.img_emoji_bg.node.active));
    this.onTap(ui.img_emoji_bg, () => this.showEmojis(false));
    this.onTap(ui.btn_removePrivate, () => chat.removePartner(this.partner));
    this.hear(ui.list_privateTalkHeads, ListEvent.ItemTapped, (_, record) => {
      const { playerId } = record as ChatPartner;
      if (playerId === this.partner) return;
      this.partner = playerId;
      this.draw();
    });
  }

  override show(): void {
    super.show();
    this.draw();
  }

  override destroy(): void {
    this.cells.destroy();
    super.destroy();
  }

  private draw(): void {
    const { ui } = this;
    const isPrivate = this.channel === Private;
    if (isPrivate && !this.choosePartner()) {
      this.channel = World;
      PopMgr.Ins.show(i18n('没有私聊对象'));
      this.draw();
      return;
    }
    ui.tabBar.currentIndex = this.channel;
    ui.gp_private.active = isPrivate;
    const layout = ui.gp_msg.getComponent(Layout);
    if (layout) layout.paddingTop = isPrivate ? PRIVATE_TOP_PADDING : TOP_PADDING;
    const entries = ChatModule.Ins.getDataProvider(this.channel, isPrivate ? this.partner : 0);
    this.cells.fill(entries.flatMap((entry, i) => withTime(entry, entries[i - 1])));
  }

  /** Lists the partners and chooses the first one if none is chosen. Returns whether there is one. */
  private choosePartner(): boolean {
    const { ui } = this;
    const chat = ChatModule.Ins;
    const playerIds = chat.GetPrivatePlayerList().map(({ playerId }) => playerId);
    this.partner ||= playerIds[0] ?? 0;
    const partners = Array.from(playerIds, (playerId): ChatPartner => {
      return { playerId, baseInfo: chat.getPlayerBaseInfo(playerId), chosen: playerId === this.partner };
    });
    ui.list_privateTalkHeads.setData(partners);
    const card = chat.getPlayerBaseInfo(this.partner);
    if (card) ui.lb_curPrivatePeople.string = i18n('正在与 ${0} 对话', shownName(card.name));
    return this.partner !== 0;
  }

  private onMessage(entry: ChatEntry): void {
    if (entry.info.channelType !== this.channel || !ChatModule.Ins.isShown(entry)) return;
    // The message may come from a new partner.
    if (this.channel === Private) this.choosePartner();
    if (this.channel === Private && !isWith(entry, this.partner)) return;
    this.cells.add(...withTime(entry, this.cells.last));
  }

  private showEmojis(isOn: boolean): void {
    const { img_emoji_bg, sl_emoji } = this.ui;
    img_emoji_bg.node.active = isOn;
    sl_emoji.node.active = isOn;
    if (isOn) sl_emoji.setData(firstEmojis(EMOJI_COUNT));
  }

  private onSend(): void {
    const { editBox_input } = this.ui;
    const content = editBox_input.string;
    if (!content.trim()) {
      PopMgr.Ins.show(i18n('请输入内容'));
      return;
    }
    editBox_input.string = '';
    const playerId = this.channel === Private ? this.partner : 0;
    const message = {
      channelType: this.channel,
      playerId,
      content,
      checkType: ChatSendCheckType.LevelAndLength,
    };
    ChatModule.Ins.send(message, () => {
      editBox_input.string ||= content;
    });
  }
}

/** The message, after a row with its time if that differs from the previous message's. */
function withTime(entry: ChatEntry, previous: ChatEntry | undefined): ChatEntry[] {
  const label = timeLabel(dtOf(entry));
  if (previous && timeLabel(dtOf(previous)) === label) return [entry];
  return [{ info: new SChatMsg_Chat_S2C(), textFlow: label, type: ChatItemType.Time }, entry];
}
