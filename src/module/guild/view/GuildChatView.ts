import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ChatEntry } from '#module/chat/ChatEntry';
import { ChatModule, ChatModuleEventType } from '#module/chat/ChatModule';
import { HomeLine } from '#module/chat/view/HomeLine';
import { ChatView } from '#module/chat/views';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { ChatChannel } from '#proxy/proto/ChatProto';
import { type GuildMiniChatItemCompVo, linesOf, MAX_LINES } from '../items/GuildMiniChatItemComp';

/** A strip with the latest messages of the guild chat, the newest at the bottom. A tap opens the chat. */
export class GuildChatView extends HomeLine {
  protected override readonly skinName = 'chat/prefabs/view/guildChatView';
  private readonly ui = this.parts({ chat_mini_scr: GameButton, chat_mini_list: ListView });

  override show(): void {
    super.show();
    this.updateView();
  }

  override addEvents(): void {
    this.hear(ChatModule.Ins, ChatModuleEventType.UpdateMessageList, this.updateView);
    this.hear(ChatModule.Ins, ChatModuleEventType.NewMsg, (entry: ChatEntry) => {
      if (entry.info.channelType === ChatChannel.EChatChannelTypeGuild) this.updateView();
    });
    // Messages of blocked players disappear.
    this.hear(PlayerModule.Ins, PlayerModuleEventType.TiesUpdate, this.updateView);
  }

  override updateView(): void {
    if (!this.build()) return;
    // Only whole messages: the last words of a longer one would make no sense at the top.
    const shown: GuildMiniChatItemCompVo[] = [];
    let room = MAX_LINES;
    for (const chatData of ChatModule.Ins.visibleMessages(ChatChannel.EChatChannelTypeGuild).reverse()) {
      room -= linesOf(chatData);
      if (room < 0 && shown.length) break;
      shown.unshift({ chatData });
    }
    this.ui.chat_mini_list.setData(shown);
  }

  protected override onBuilt(): void {
    this.ui.chat_mini_scr.addListener(BtnEventType.OnTouchTap, () =>
      UIMgr.Ins.open(ChatView, UILayerType.View),
    );
  }

  protected override logFailure(error: unknown): void {
    this.logWarning('聊天界面加载失败', error);
  }
}
