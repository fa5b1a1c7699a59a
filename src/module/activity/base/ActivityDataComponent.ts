import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { withoutNumbers } from '#component/ui/item/withoutNumbers';
import type { Triple } from '#config/column/columns';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';

/** A gift, goal or offer in an activity's list. Lists may add members of their own. */
export interface ActivityRow {
  /** Identifies the row in claims. */
  readonly id?: number;
  /** Key by which the row keeps its cell when the list changes. Needed where claimed rows move. */
  readonly alterOptiId?: number | string;
  readonly activityCode?: number;
  readonly title?: string;
  readonly tip?: string;
  /** The player's progress, shown before `max`. 0 is shown, too. */
  readonly key?: number | string | null;
  readonly max?: number | null;
  /** The price. It turns red if the player can't pay it. */
  readonly cost?: EntityLike;
  /** Icon and number of a price that isn't an item or a currency. */
  readonly costIcon?: string;
  readonly costNum?: number;
  readonly rewards: readonly Triple[];
  readonly bg?: string;
  readonly status: REWARD_STATUS;
  /** Replaces the button's text, which follows from `status`. An empty text shows none. */
  readonly btnLabel?: string;
  /** Called on a tap on the button, whatever the status. */
  btnFunc?(row: this): void;
  readonly ext?: unknown;
}

/** For sorting rows: those with something to do first, claimed ones last. */
export const byStatus = (a: ActivityRow, b: ActivityRow): number =>
  a.status - b.status || Number(a.id) - Number(b.id);

const ROW_BACKGROUND = 'activity/ui/huodong_img_liebiao';
const { GRAY, YELLOW, BLUE } = BTN_COLOR;

const faces: Readonly<Partial<Record<REWARD_STATUS, readonly [words: string, color: BTN_COLOR]>>> = {
  [REWARD_STATUS.UNAVAILABLE]: ['未完成', GRAY],
  [REWARD_STATUS.RECEIVED]: ['已领取', GRAY],
  [REWARD_STATUS.CANBUY]: ['兑换', YELLOW],
  [REWARD_STATUS.HASBUY]: ['已兑换', GRAY],
  [REWARD_STATUS.GO_RECHARGE]: ['充值', YELLOW],
  [REWARD_STATUS.UNAVAILABLE_BUY]: ['兑换', YELLOW],
};

/** One row of an activity's list. */
export class ActivityDataComponent extends BaseItemRender<ActivityRow> {
  private readonly ui = this.parts({
    img_bg: GameSprite,
    readyGround: Node,
    lb_title: Label,
    lb_tip: Label,
    lb_tip_cur: Label,
    lb_tip_max: Label,
    rewardsLit: ScrollerListComponent,
    btn_operate: ColorCostBtnComponent,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_operate, () => this.data.btnFunc?.(this.data));
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { AVAILABLE, FADE_AVAILABLE, RECEIVED, HASBUY } = REWARD_STATUS;
    ui.img_bg.source = data.bg ?? ROW_BACKGROUND;
    ui.readyGround.active = !data.bg && (data.status === AVAILABLE || data.status === FADE_AVAILABLE);
    ui.lb_title.string = data.title ?? '';
    ui.lb_tip.string = data.tip ?? '';
    ui.lb_tip_cur.string = String(data.key ?? '');
    ui.lb_tip_max.string = data.max ? `/${data.max}` : '';
    const isOver = data.status === RECEIVED || data.status === HASBUY;
    ui.rewardsLit.setData(isOver ? withoutNumbers(data.rewards) : data.rewards);
    UIUtils.setGrey(ui.rewardsLit.node, isOver);
    this.drawButton();
  }

  private drawButton(): void {
    const { btn_operate: button } = this.ui;
    const { status, btnLabel, cost, costIcon, costNum } = this.data;
    button.node.active = status !== REWARD_STATUS.NEXT_REWARD;
    const [words, color] = faces[status] ?? ['领取', BLUE];
    button.string = btnLabel ?? i18n(words);
    button.color = color;
    button.cost = cost;
    if (!cost && costIcon) button.writeCost(costIcon, String(costNum || ''));
  }
}
