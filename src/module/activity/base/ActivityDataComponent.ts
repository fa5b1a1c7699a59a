import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { withoutNumbers } from '#component/ui/item/withoutNumbers';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityRecord, EntityTriple } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';

/** A gift, a goal or an offer in the list of an activity. Lists may add members of their own. */
export interface ActivityRow {
  /** Names it in claims, and keeps its cell when the list changes. */
  readonly id?: number;
  readonly activityCode?: number;
  readonly title?: string;
  readonly tip?: string;
  /** How far the player is: shown when it is there, 0 included, and before the goal. */
  readonly key?: number | string | null;
  readonly max?: number | null;
  /** What it costs. A price that the player can't pay turns red. */
  readonly cost?: EntityRecord;
  /** The same where no thing says it: a picture and a number. */
  readonly costIcon?: string;
  readonly costNum?: number;
  readonly rewards: readonly EntityTriple[];
  readonly bg?: string;
  readonly status: REWARD_STATUS;
  /** In place of the words that the status gives the button; an empty text leaves it bare. */
  readonly btnLabel?: string;
  /** Called for every state: the list decides. */
  btnFunc?(row: this): void;
  readonly ext?: unknown;
}

const GROUND = 'activity/ui/huodong_img_liebiao';
const { GRAY, YELLOW, BLUE } = BTN_COLOR;

const faces: Readonly<Partial<Record<REWARD_STATUS, readonly [words: string, color: BTN_COLOR]>>> = {
  [REWARD_STATUS.UNAVAILABLE]: ['未完成', GRAY],
  [REWARD_STATUS.RECEIVED]: ['已领取', GRAY],
  [REWARD_STATUS.CANBUY]: ['兑换', YELLOW],
  [REWARD_STATUS.HASBUY]: ['已兑换', GRAY],
  [REWARD_STATUS.GO_RECHARGE]: ['充值', YELLOW],
  [REWARD_STATUS.UNAVAILABLE_BUY]: ['兑换', YELLOW],
};

/** One row of an activity's list. Whether a tap does anything, the row's own function decides. */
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
    this.hear(this.ui.btn_operate, BtnEventType.OnTouchTap, () => this.data.btnFunc?.(this.data));
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { AVAILABLE, FADE_AVAILABLE, RECEIVED, HASBUY } = REWARD_STATUS;
    ui.img_bg.source = data.bg ?? GROUND;
    ui.readyGround.active = !data.bg && (data.status === AVAILABLE || data.status === FADE_AVAILABLE);
    ui.lb_title.string = data.title ?? '';
    ui.lb_tip.string = data.tip ?? '';
    ui.lb_tip_cur.string = String(data.key ?? '');
    ui.lb_tip_max.string = data.max ? `/${data.max}` : '';
    const isOver = data.status === RECEIVED || data.status === HASBUY;
    const rewards = GeneralConfig.convertRewardList(data.rewards);
    ui.rewardsLit.dataProvider = isOver ? withoutNumbers(rewards) : rewards;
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
