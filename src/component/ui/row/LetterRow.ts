import type { Triple } from '#config/column/columns';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';

export interface LetterRowData {
  /** The letter's id, by which its row keeps its cell. */
  alterOptiId?: string;
  isUnread: boolean;
  title: string;
  /** Things that come with the letter, shown in place of its text. */
  gifts?: readonly Triple[];
  words?: string;
  status: string;
  timeLeft: string;
}

/** Number of things that fit into the row. */
const MAX_GIFTS = 5;
const [UNREAD_COLOR, READ_COLOR] = ['#b06131', '#816338'];

/** A letter in a mailbox: sealed and with a red dot, or open. The list handles taps. */
export class LetterRow extends BaseItemRender<LetterRowData> {
  private readonly ui = this.parts({
    letterGround: GameSprite,
    icon: GameSprite,
    letterDot: Node,
    lb_title: Label,
    lb_status: Label,
    lb_time: Label,
    lb_content: Label,
    reward_gp: ListView,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { isUnread, title, gifts = [], words = '', status, timeLeft } = this.data;
    ui.letterGround.source = isUnread ? 'kit/card' : 'kit/card_sunk';
    ui.icon.source = isUnread ? 'mail/ui/yj_img_xinfeng2' : 'mail/ui/yj_img_xinfeng';
    ui.letterDot.active = isUnread;
    ui.lb_title.string = title;
    ui.lb_status.string = status;
    ui.lb_status.node.color = isUnread ? UNREAD_COLOR : READ_COLOR;
    ui.lb_time.string = timeLeft;
    ui.lb_content.string = gifts.length ? '' : words;
    ui.reward_gp.setData(gifts.slice(0, MAX_GIFTS));
  }
}
