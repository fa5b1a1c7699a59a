import { BTN_COLOR } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { CommonRulerHelperView } from '#module/common/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { currentOrder, stageOrder, stageSteps } from '#rules/activities/warOrders';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { orderRows } from '../orderRows';
import { stageReached } from '../progress';
import { ActView5Reward } from '../views';
import { claimOrder, isWithoutPass } from './LevelBoard';
import { TargetScroll } from './TargetScroll';

const EFFECT = 'ui_tongguanzhanling';

/** Stage Pass: gifts along the stages of the adventure. */
export class ActView5 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView5';
  private readonly ui = this.parts({
    lb_time: Label,
    timeNode: Node,
    list_rewards: ScrollerListComponent,
    btn_buy: CommonButtonComponent,
    buyGroup: Node,
    lb_oldPrice: Label,
    lb_layerId: Label,
    sp_effect: GameSpine,
    boughtWords: Node,
  });
  private target!: TargetScroll;

  override init(): void {
    this.code = ActivityType.HangUpSystemWarOrder;
    this.target = new TargetScroll(this.ui.list_rewards);
  }

  override initRunData(): void {
    this.target.begin();
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { ui } = this;
    const part = this.act.read(stageOrder);
    if (!part) return;
    const { config, data } = part;
    if (isWithoutPass(this.code) || this.target.isReplaced(data.orderCode)) {
      clock.after(0, () => this.close());
      return;
    }
    const section = stageReached(data);
    ui.lb_layerId.string = i18n('${0}关', section);
    const rows = orderRows(this.code, stageSteps(data, section), data, (row) =>
      claimOrder(this.act, row, 'hangUpCode'),
    );
    this.target.show(rows, params !== undefined);
    ui.lb_oldPrice.node.active = !data.isPurchase;
    ui.lb_oldPrice.string = i18n('原价：${0}元', currentOrder(config, data.orderCode)?.oldPrice ?? 0);
    ui.timeNode.active = !data.isPurchase;
    ui.buyGroup.active = !data.isPurchase;
    ui.boughtWords.active = data.isPurchase;
    this.drawButton(data.isPurchase, data.rechargeLevel);
    ui.sp_effect.source = data.isPurchase ? ResPathUtils.getNewUIEffectPath(EFFECT) : '';
    if (data.isPurchase) {
      this.stopTimer();
      ui.sp_effect.play(EFFECT, true);
    } else this.decorateTimer(ui.lb_time);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_buy, () => {
      if (this.act.read(stageOrder)?.data.isPurchase) PopMgr.Ins.show(i18n('已兑换@own'));
      else UIMgr.Ins.open(ActView5Reward, UILayerType.View);
    });
  }

  /** Shows the help text, which the server sends with the gifts. */
  override onBtnHelpTap(): void {
    const content = this.act.read(stageOrder)?.config[0]?.help;
    if (content?.length) UIMgr.Ins.open(CommonRulerHelperView, UILayerType.View, { content });
  }

  private drawButton(isPurchase: boolean, goods: number): void {
    const { btn_buy } = this.ui;
    const price = this.act.priceOf(goods);
    btn_buy.color = isPurchase ? BTN_COLOR.GRAY : BTN_COLOR.BLUE;
    if (price === undefined) btn_buy.string = i18n('商品信息错误');
    else btn_buy.string = isPurchase ? i18n('已兑换@own') : i18n('${0}元解锁', price);
  }
}
