import type { SelectFilterItemData } from '#component/ui/tabbar/SelectFilterItemDataComponent';
import type { Triple } from '#config/column/columns';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { i18n } from '#runtime/i18n';
import { isReady, type OrderRow } from '../orderRows';

const { AVAILABLE, RECEIVED } = REWARD_STATUS;
const TICK = 'resources/ui/common/btn/common_btn_gou.png';
const LOCK = 'activity/ui/94/ui/viptq_img_suo.png';
/** Colours of the line between the steps: up to the player's step, and after it. */
const [REACHED_COLOR, UPCOMING_COLOR] = ['#f6b53c', '#e9d3ab'];
const [GOLD_DISC, PLAIN_DISC] = ['kit/round_gold', 'kit/round'];

/** One step of a pass: its number, its free gifts and its premium gifts. */
export class ActView123Comp extends BaseItemRender<OrderRow> {
  private readonly ui = this.parts({
    img_bg: GameSprite,
    gp_rewards_free: ListView,
    gp_rewards_buy: ListView,
    btn_get: CommonButtonComponent,
    lb_id: Label,
    rail: Node,
    disc: GameSprite,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_get, () => this.data.btnFunc(this.data));
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { status, rewards, ext } = data;
    ui.lb_id.string = String(data.label ?? data.id);
    ui.gp_rewards_free.setData(ext.rewards.map((reward) => cellOf(reward, ext.status)));
    const rows = rewards.map((reward) => cellOf(reward, status, ext.isPurchase ? '' : this.lock));
    ui.gp_rewards_buy.setData(rows);
    ui.btn_get.node.active = isReady(data) && !ext.isEnd;
    this.drawButton(ui.btn_get, data);
    ui.img_bg.source = this.groundOf(data);
    const isReached = ext.status === AVAILABLE || ext.status === RECEIVED;
    ui.rail.color = isReached ? REACHED_COLOR : UPCOMING_COLOR;
    ui.disc.source = isReached ? GOLD_DISC : PLAIN_DISC;
  }

  /** Sets the text of the claim button. */
  protected drawButton(button: CommonButtonComponent, _row: OrderRow): void {
    button.string = i18n('一键领取');
  }

  /** Picture on the premium gifts before the purchase. */
  protected readonly lock: string = LOCK;

  protected groundOf({ ext }: OrderRow): string {
    const isReached = ext.status === AVAILABLE || ext.status === RECEIVED;
    return `activity/ui/5/tgzl_img_lbk${isReached ? 1 : 2}.png`;
  }
}

function cellOf([type, code, num]: Triple, status: REWARD_STATUS, mark = ''): SelectFilterItemData {
  const isTaken = status === RECEIVED;
  const choseSource = isTaken ? TICK : mark;
  return {
    // Claimed gifts show no number, because they may have been smaller then than they are now.
    vo: { type, code, num, hidesNum: isTaken },
    effect: status === AVAILABLE ? ResPathUtils.getNewUIEffectPath('ui_wupinkuang') : '',
    choseSource,
    chosen: choseSource !== '',
    setGrey: isTaken,
  };
}
