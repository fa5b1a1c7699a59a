import type { SelectFilterItemData } from '#component/ui/tabbar/SelectFilterItemDataComponent';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { isReady, type OrderRow } from '../orderRows';

const { AVAILABLE, RECEIVED } = REWARD_STATUS;
const TICK = 'resources/ui/common/btn/common_btn_gou.png';
const LOCK = 'activity/ui/94/ui/viptq_img_suo.png';
/** The way to the next step, behind the player and before him. */
const [PASSED, AHEAD] = ['#f6b53c', '#e9d3ab'];

/** One step of an order: what it stands for, its free gift, and those of the side that is paid for. */
export class ActView123Comp extends BaseItemRender<OrderRow> {
  private readonly ui = this.parts({
    img_bg: GameSprite,
    gp_rewards_free: ListView,
    gp_rewards_buy: ListView,
    btn_get: GameButton,
    lb_id: Label,
    rail: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.btn_get, BtnEventType.OnTouchTap, () => this.data.btnFunc(this.data));
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { status, rewards, ext } = data;
    ui.lb_id.string = String(data.label ?? data.id);
    ui.gp_rewards_free.dataProvider = ext.rewards.map((reward) => cellOf(reward, ext.status));
    ui.gp_rewards_buy.dataProvider = rewards.map((reward) =>
      cellOf(reward, status, ext.isPurchase ? '' : this.lock),
    );
    ui.btn_get.node.active = isReady(data) && !ext.isEnd;
    ui.img_bg.source = this.groundOf(data);
    ui.rail.color = ext.status === AVAILABLE || ext.status === RECEIVED ? PASSED : AHEAD;
  }

  /** What stands on gifts that aren't paid for. */
  protected readonly lock: string = LOCK;

  protected groundOf({ ext }: OrderRow): string {
    const isReached = ext.status === AVAILABLE || ext.status === RECEIVED;
    return `activity/ui/5/tgzl_img_lbk${isReached ? 1 : 2}.png`;
  }
}

function cellOf(
  [type, code, num]: readonly [number, number, number],
  status: REWARD_STATUS,
  mark = '',
): SelectFilterItemData {
  const isTaken = status === RECEIVED;
  const choseSource = isTaken ? TICK : mark;
  return {
    vo: { type, code, num },
    effect: status === AVAILABLE ? ResPathUtils.getNewUIEffectPath('ui_wupinkuang') : '',
    choseSource,
    chosen: choseSource !== '',
    setGrey: isTaken,
  };
}
