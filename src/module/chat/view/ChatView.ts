import { PerformType } from '#core/constant/ClientEnum';
import { ChannelToText } from '#core/constant/texts';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { TouchType } from '#engine/input/EventTouch';
import { Widget } from '#engine/layout/Widget';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { ScrollEvent } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { RequestGate } from '#extension/socket/RequestGate';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { isMe } from '#module/player/isMe';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { checkWords } from '#module/player/sensitiveCheck';
import { ChatChannel, ChatSendCheckType, type GetChatList_Chat_C2S } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import type { ChatEntry } from '../ChatEntry';
import { ChatModule, ChatModuleEventType, OlderMessages } from '../ChatModule';
import { chatTies } from '../chatTies';
import { firstEmojis } from '../items/ChatEmojiItem';
import { TalkList } from '../items/TalkList';
import { maxLength } from '../maxLength';

const { EChatChannelTypeWorld: World, EChatChannelTypeGuild: Guild } = ChatChannel;
const [WORLD_TAB, GUILD_TAB] = [0, 1];
const channels: Readonly<Record<number, ChatChannel>> = { [WORLD_TAB]: World, [GUILD_TAB]: Guild };
const features: Partial<Record<ChatChannel, Feature>> = {
  [World]: Feature.ChatWorld,
  [Guild]: Feature.Guild,
};

/** Minimum seconds between two messages of the player. */
const SEND_PAUSE = 5;
const EMOJI_COUNT = 20;
/** Scroll offset beyond the top from which the list asks for older messages. */
const PULL_OFFSET = -30;
const SCROLL_TIME = 0.2;
const [OPEN_TIME, CLOSE_TIME] = [0.2, 0.12];

/** Lets the platform check one text at a time. */
const checks = new RequestGate();

/** The chat window, with the channels of the world and the guild. */
export class ChatView extends BaseView {
  override skinName = 'chat/prefabs/view/ChatView';
  private readonly ui = this.parts({
    black_bg: Node,
    chat_gp: Node,
    tabbar: TabBarComponent,
    close_btn: GameButton,
    chat_scr: TalkList,
    new_msg_tip: GameButton,
    input_edt: EditBox,
    emoji_btn: GameButton,
    send_btn: GameButton,
    chat_emoji_gp: Node,
    chat_emoji_list: ListView,
  });
  private hasWorld = false;
  private channel: ChatChannel | undefined;
  private tab: number | undefined;
  private isPulled = false;
  /** Server time of the player's last message; 0: none yet. */
  private sentDt = 0;
  private readonly motions = new Motions();

  override init(): void {
    const { ui } = this;
    ui.input_edt.maxLength = maxLength();
    ui.chat_emoji_list.setData(firstEmojis(EMOJI_COUNT));
    this.hasWorld = !SDKMgr.Ins.getPerformConfig(PerformType.CloseWorldChat, 1);
  }

  override initRunData(): void {
    const { ui } = this;
    this.showEmojis(false);
    ui.new_msg_tip.node.active = false;
    const tabs = [
      ...(this.hasWorld ? [{ index: WORLD_TAB, text: i18n(ChannelToText[World] ?? '') }] : []),
      ...(UnlockMgr.Ins.checkPass(Feature.Guild).allow
        ? [{ index: GUILD_TAB, text: i18n(ChannelToText[Guild] ?? '') }]
        : []),
    ];
    ui.tabbar.onItemSelectCallback = (tab) => this.chooseTab(tab);
    ui.tabbar.setData(tabs);
    // Makes `chooseTab` load the messages anew.
    this.channel = undefined;
    this.tab = undefined;
    if (tabs.length) ui.tabbar.setIndex(tabs[0].index);
    else ui.chat_scr.open([]);
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.send_btn, this.onSend);
    this.onTap(ui.new_msg_tip, () => ui.chat_scr.goToBottom(SCROLL_TIME));
    this.onTap(ui.emoji_btn, () => this.showEmojis(!ui.chat_emoji_gp.active));
    this.onTap(ui.close_btn, () => this.close());
    this.hear(ui.chat_emoji_gp, TouchType.TOUCH_END, () => this.showEmojis(false));
    this.hear(ui.black_bg, TouchType.TOUCH_END, () => this.close());
    const list = ui.chat_scr.node;
    this.hear(list, ScrollEvent.Scroll, this.onScroll);
    this.hear(list, ScrollEvent.End, this.onScroll);
    this.hear(list, TouchType.TOUCH_END, this.onRelease);
    this.hear(list, TouchType.TOUCH_CANCEL, this.onRelease);
    const chat = ChatModule.Ins;
    this.hear(chat, ChatModuleEventType.NewMsg, this.onMessage);
    this.hear(chat, ChatModuleEventType.UpdateMessageList, this.onPage);
    this.hear(chat, ChatModuleEventType.SelectEmoji, (emojiNumber) => this.addEmoji(emojiNumber));
    // Hides the messages of players who were just blocked.
    this.hear(PlayerModule.Ins, PlayerModuleEventType.TiesUpdate, () => ui.chat_scr.show(this.messages));
  }

  override removeEvents(): void {
    ChatModule.Ins.reading = ChatChannel.Zero;
  }

  // --- opening and closing ---

  override animateOpening(done: () => void): void {
    this.stopAnimation();
    const { black_bg, chat_gp } = this.ui;
    const { y } = chat_gp;
    chat_gp.y = y - chat_gp.height;
    black_bg.opacity = 1;
    this.motions.run(tween(black_bg).to(OPEN_TIME, { opacity: 255 }));
    this.motions.run(tween(chat_gp).to(OPEN_TIME, { y }, { easing: 'OutQuad' }), done);
  }

  override animateClosing(done: () => void): void {
    this.stopAnimation();
    const { black_bg, chat_gp } = this.ui;
    this.motions.run(tween(black_bg).to(CLOSE_TIME, { opacity: 0 }));
    this.motions.run(tween(chat_gp).to(CLOSE_TIME, { y: chat_gp.y - chat_gp.height }), done);
  }

  override stopAnimation(): void {
    this.motions.stop();
    this.ui.black_bg.opacity = 255;
    this.ui.chat_gp.getComponent(Widget)?.updateAlignment();
  }

  // --- the list ---

  private chooseTab(tab: number): void {
    const { ui } = this;
    const channel = channels[tab];
    if (channel === this.channel) {
      ui.chat_scr.goToBottom(SCROLL_TIME);
      return;
    }
    if (channel === Guild && !chatTies.guild.isMember()) {
      PopMgr.Ins.addMidMsg(i18n('您尚未加入联盟'));
      // If it is the only tab, it stays selected and empty.
      if (this.hasWorld) ui.tabbar.setIndex(this.tab ?? WORLD_TAB);
      return;
    }
    this.channel = channel;
    this.tab = tab;
    ChatModule.Ins.reading = ChatChannel.Zero;
    ui.new_msg_tip.node.active = false;
    ui.chat_scr.open(this.messages);
  }

  private get messages(): readonly ChatEntry[] {
    return ChatModule.Ins.visibleMessages(this.channel ?? ChatChannel.Zero);
  }

  private onMessage(entry: ChatEntry): void {
    const { info } = entry;
    if (info.channelType !== this.channel || !ChatModule.Ins.isShown(entry)) return;
    const list = this.ui.chat_scr;
    const isOwn = isMe(info.fromPlayer?.playerId);
    list.show(this.messages);
    if (isOwn) list.goToBottom(SCROLL_TIME);
    else if (!list.isFollowing) this.ui.new_msg_tip.node.active = true;
  }

  private onPage({ channelType }: GetChatList_Chat_C2S): void {
    if (channelType !== this.channel) return;
    // The page of a player whom the guild has just expelled is empty.
    if (channelType === Guild && !chatTies.guild.isMember()) {
      PopMgr.Ins.show(i18n('您已不是联盟成员'));
      this.close();
    } else this.ui.chat_scr.show(this.messages);
  }

  private onScroll(): void {
    const { chat_scr: list, new_msg_tip } = this.ui;
    this.isPulled = list.view.contentPosition.y < PULL_OFFSET;
    ChatModule.Ins.reading = (!list.isFollowing && this.channel) || ChatChannel.Zero;
    if (list.isFollowing) new_msg_tip.node.active = false;
  }

  private onRelease(): void {
    if (!this.isPulled || !this.channel) return;
    this.isPulled = false;
    if (ChatModule.Ins.askOlder(this.channel) === OlderMessages.None) PopMgr.Ins.show(i18n('没有历史记录'));
  }

  // --- writing ---

  private showEmojis(isOn: boolean): void {
    const { chat_emoji_gp: panel, chat_scr } = this.ui;
    if (isOn === panel.active) return;
    panel.active = isOn;
    const room = chat_scr.getComponent(Widget);
    if (room) room.bottom = Number(room.bottom) + (isOn ? panel.height : -panel.height);
  }

  private addEmoji(emojiNumber: string): void {
    const { input_edt } = this.ui;
    const text = `${input_edt.string}/${emojiNumber}`;
    // An emoji code that is cut off would be shown as digits.
    if (text.length <= input_edt.maxLength) input_edt.string = text;
  }

  private onSend(): void {
    const now = TimerManager.getServerTime();
    const left = this.sentDt + SEND_PAUSE - now;
    const content = this.ui.input_edt.string;
    const { channel } = this;
    if (checks.mustWait() || !channel) return;
    if (this.sentDt && left > 0) PopMgr.Ins.show(i18n('口舌干燥的，请休息${0}秒', Math.ceil(left)));
    else if (!content.trim()) PopMgr.Ins.show(i18n('不能发送空消息'));
    else this.check(content, channel);
  }

  private check(content: string, channel: ChatChannel): void {
    checks.ask((args) =>
      checkWords(content, '存在敏感词汇，发送失败', (fault) => {
        tellWaiters(args, (waiter) => waiter.reply(fault));
        if (fault) PopMgr.Ins.show(fault);
        else this.send(content, channel);
      }),
    );
  }

  private send(content: string, channel: ChatChannel): void {
    const { input_edt } = this.ui;
    this.sentDt = TimerManager.getServerTime();
    if (input_edt.string === content) input_edt.string = '';
    const moduleId = features[channel];
    ChatModule.Ins.send(
      { channelType: channel, checkType: ChatSendCheckType.Length, content, moduleId },
      () => {
        // The message wasn't delivered, so the player needn't wait.
        this.sentDt = 0;
        input_edt.string ||= content;
      },
    );
  }
}
