import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';

export interface LetterRowData {
  isUnread: boolean;
  title: string;
  /** What it brings, in place of its words. */
  gifts?: readonly EntityTriple[];
  words?: string;
  status: string;
  timeLeft: string;
}

/** So many things find room. */
const MOST_GIFTS = 5;
const [FRESH, READ] = ['#b06131', '#816338'];

/** A letter in a mailbox: sealed with a dot, or open and sunk. The list tells of taps. */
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
    ui.lb_status.node.color = isUnread ? FRESH : READ;
    ui.lb_time.string = timeLeft;
    ui.lb_content.string = gifts.length ? '' : words;
    ui.reward_gp.dataProvider = gifts.slice(0, MOST_GIFTS).map(([type, code, num]) => ({ type, code, num }));
  }
}
