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

const LINE_HEIGHT = 32;

/** A message in the chat strip of the guild's hall. */
export class GuildMiniChatItemComp extends BaseItemRender<GuildMiniChatItemCompVo> {
  private readonly ui = this.parts({ content_lb: GameRichText });

  override dataChanged(): void {
    const { content_lb } = this.ui;
    const { info, textFlow } = this.data.chatData;
    const name = escapeRichText(shownName(info.fromPlayer?.name));
    const words = `<color=#eb8541>${name}${colon()}</color>${textFlow}`;
    content_lb.string = words;
    this.node.height =
      LINE_HEIGHT * Math.max(1, measureRichText(words, content_lb.fontSize, content_lb.maxWidth).lines);
  }
}
