import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { CHAT_JUBAO_TYPE } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { HorizontalAlign } from '#engine/text/TextComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { isMe } from '#module/player/isMe';
import { ChatChannel } from '#proxy/proto/ChatProto';
import { shownName } from '#rules/player/roleNames';
import type { ChatEntry } from '../ChatEntry';
import { reportWords } from '../reportWords';
import { BUBBLE_PADDING_X, NAME_HEIGHT, SPEECH_WIDTH, talkSize } from '../talkSize';

export interface GuildChatItemCompVo {
  readonly chatData: ChatEntry;
}

/** Colours of the bubbles: dark, as their texts are light. */
const [OTHERS_BUBBLE, OWN_BUBBLE] = ['#4a3526', '#1d504c'];
/** Distances from the row's centre to the avatar, and to the start of bubble and name. */
const [AVATAR_X, BUBBLE_X] = [295, 240];
const REPORT_BUTTON_X = 64;

/** Row of the chat: a message with its sender, the player's own on the right. Announcements are centred. */
export class GuildChatItemComp extends BaseItemRender<GuildChatItemCompVo> {
  private readonly ui = this.parts({
    speech: Node,
    playerHead_node: PlayerHeadDataComponent,
    player_name_lb: Label,
    content_lb: GameRichText,
    content_bg: Node,
    touchArea: GameButton,
    btn_jubao: GameButton,
    news: Node,
    news_lb: GameRichText,
    news_bg: Node,
  });

  override onEnable(): void {
    super.onEnable();
    const { touchArea, btn_jubao } = this.ui;
    btn_jubao.node.active = false;
    this.onTap(touchArea, () => {
      btn_jubao.node.active = !btn_jubao.node.active;
    });
    this.onTap(btn_jubao, this.report);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info } = this.data.chatData;
    ui.speech.active = info.fromPlayer !== undefined;
    ui.news.active = !info.fromPlayer;
    ui.btn_jubao.node.active = false;
    if (info.fromPlayer) this.showSpeech();
    else this.showNews();
  }

  private showNews(): void {
    const { ui, data } = this;
    const [width, height] = talkSize(data.chatData).bubble;
    ui.news_bg.setSize(width, height);
    ui.news_lb.string = data.chatData.textFlow;
  }

  private showSpeech(): void {
    const { ui } = this;
    const { chatData: entry } = this.data;
    const { fromPlayer: baseInfo, channelType } = entry.info;
    const isOwn = isMe(baseInfo?.playerId);
    const side = isOwn ? 1 : -1;
    const { bubble, lines } = talkSize(entry);
    const [width, height] = bubble;
    const start = side * BUBBLE_X;

    ui.playerHead_node.data = { baseInfo };
    ui.playerHead_node.clickHead = channelType !== ChatChannel.EChatChannelTypeWorld;
    ui.playerHead_node.node.x = side * AVATAR_X;

    const name = ui.player_name_lb;
    name.string = shownName(baseInfo?.name);
    name.horizontalAlign = isOwn ? HorizontalAlign.Right : HorizontalAlign.Left;
    name.node.setAnchor(isOwn ? 1 : 0, 0.5);
    name.node.x = start;

    ui.content_bg.setSize(width, height);
    ui.content_bg.color = isOwn ? OWN_BUBBLE : OTHERS_BUBBLE;
    const middle = start - (side * width) / 2;
    ui.content_bg.x = middle;
    ui.touchArea.node.setSize(width, height);
    ui.touchArea.node.setPosition(middle, -NAME_HEIGHT - height / 2);

    const words = ui.content_lb;
    words.maxWidth = lines > 1 ? SPEECH_WIDTH : 0;
    words.horizontalAlign = name.horizontalAlign;
    words.string = entry.textFlow;
    words.node.x = start - side * BUBBLE_PADDING_X - (isOwn ? width - 2 * BUBBLE_PADDING_X : 0);
    ui.btn_jubao.node.x = -side * REPORT_BUTTON_X;
  }

  private report(): void {
    const { chatData: entry } = this.data;
    const { content, fromPlayer } = entry.info;
    if (!fromPlayer) return;
    const from = { id: fromPlayer.playerId, name: fromPlayer.name };
    reportWords({ type: CHAT_JUBAO_TYPE.Chat, content, from }, () => {
      // The row may show another message by now.
      if (this.isValid && this.data.chatData === entry) this.ui.btn_jubao.node.active = false;
    });
  }
}
