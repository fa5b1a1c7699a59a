import { Node } from '#engine/scene/Node';
import { measureRichText } from '#engine/text/rich/measureRichText';
import { GameRichText } from '#extension/game/GameRichText';
import { ChatModule, ChatModuleEventType } from '../ChatModule';
import { HomeLine } from './HomeLine';

/** Seconds for which each announcement is shown. */
const SHOW_TIME = 3;
/** Padding above and below the text together. */
const PADDING_HEIGHT = 17;

/** Shows the queued announcements on the home screen, one after the other. */
export class ChatBroadcastMsgView extends HomeLine {
  protected override readonly skinName = 'chat/prefabs/view/chat_broadcast_msg_view';
  private readonly ui = this.parts({ broadcast_msg: Node, rich_txt: GameRichText });

  override show(): void {
    super.show();
    this.updateView();
  }

  override addEvents(): void {
    this.hear(ChatModule.Ins, ChatModuleEventType.ShowBroadcastMsg, this.updateView);
  }

  override updateView(): void {
    if (!this.timers.has(this.showNext)) this.showNext();
  }

  private showNext(): void {
    const queue = ChatModule.Ins.broadcastPopInfoQueue;
    this.root.active = queue.length > 0;
    if (!queue.length || !this.build()) return;
    const { broadcast_msg, rich_txt } = this.ui;
    const words = queue.removeAt(0)?.info.textFlow ?? '';
    rich_txt.string = words;
    const { lines } = measureRichText(words, rich_txt.fontSize, rich_txt.maxWidth);
    broadcast_msg.height = PADDING_HEIGHT + rich_txt.lineHeight * lines;
    this.timers.after(SHOW_TIME, this.showNext);
  }
}
