import { TouchType } from '#engine/input/EventTouch';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ChatModule, ChatModuleEventType } from '../ChatModule';

/** An emoji by its number, in three digits. */
export interface ChatEmojiItemVo {
  readonly emojiNumber: string;
}

/** An emoji that can be put into a message. */
export class ChatEmojiItem extends BaseItemRender<ChatEmojiItemVo> {
  private readonly ui = this.parts({ emoji_icon: GameSprite });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () => {
      ChatModule.Ins.dispatchEvent(ChatModuleEventType.SelectEmoji, this.data.emojiNumber);
    });
  }

  override dataChanged(): void {
    this.ui.emoji_icon.source = `chat/ui/emoji/bq_icon_expression${this.data.emojiNumber}`;
  }
}

export const firstEmojis = (count: number): ChatEmojiItemVo[] =>
  Array.from({ length: count }, (_, i) => ({ emojiNumber: String(i + 1).padStart(3, '0') }));
