import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import type { SwapRow } from '../view/ActView89';

/** An exchange, shown as an equation: the price, "=", and the rewards. */
export class ActView89Component extends BaseItemRender<SwapRow> {
  private readonly ui = this.parts({
    readyGround: Node,
    lb_title: Label,
    lb_tip_cur: Label,
    gp_reward: ListView,
    btn_operate: CommonButtonComponent,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_operate, () => this.data.btnFunc?.(this.data));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { title = '', key, max, costs, rewards, status } = this.data;
    ui.readyGround.active = status === REWARD_STATUS.AVAILABLE;
    ui.lb_title.string = title;
    ui.lb_tip_cur.string = `${key}/${max}`;
    // Each cell shows an item and the sign before it.
    const signed = (things: typeof costs, first: string) =>
      things.map((thing, place) => ({ thing, sign: place ? '+' : first }));
    ui.gp_reward.setData([...signed(costs, ''), ...signed(rewards, '=')]);
    const isOver = status === REWARD_STATUS.RECEIVED;
    ui.btn_operate.string = i18n(isOver ? '已兑换' : '兑换@swap');
    ui.btn_operate.color = isOver ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    UIUtils.setGrey(ui.btn_operate.node, status === REWARD_STATUS.UNAVAILABLE);
  }
}
