import { escapeRichText } from '#engine/text/escapeRichText';
import { measureRichText } from '#engine/text/rich/measureRichText';
import { GameRichText } from '#extension/game/GameRichText';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { ChatEntry } from '#module/chat/ChatEntry';
import { shownName } from '#rules/player/roleNames';
import { colon } from '#runtime/i18n';

export interface GuildMiniChatItemCompVo {
  readonly chatData: ChatEntry;
}

/** Font size, line height and width of the messages in the strip. */
export const [FONT_SIZE, LINE_HEIGHT, TEXT_WIDTH] = [22, 32, 600];
/** Number of lines that the strip has room for. */
export const MAX_LINES = 3;

function wordsOf({ info, textFlow }: ChatEntry): string {
  const name = escapeRichText(shownName(info.fromPlayer?.name));
  return `<color=#eb8541>${name}${colon()}</color>${textFlow}`;
}

/** The number of lines that a message takes in the strip. */
export const linesOf = (entry: ChatEntry): number =>
  Math.max(1, measureRichText(wordsOf(entry), FONT_SIZE, TEXT_WIDTH).lines);

/** A message in the chat strip of the guild's hall. */
export class GuildMiniChatItemComp extends BaseItemRender<GuildMiniChatItemCompVo> {
  private readonly ui = this.parts({ content_lb: GameRichText });

  override dataChanged(): void {
    const { chatData } = this.data;
    this.ui.content_lb.string = wordsOf(chatData);
    this.node.height = LINE_HEIGHT * linesOf(chatData);
  }
}
