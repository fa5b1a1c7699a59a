import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { currentOrder, stageOrder, stageSteps } from '#rules/activities/warOrders';
import { i18n } from '#runtime/i18n';
import { gainsBetween } from '../orderGains';

const SHOWN_HERO = 41000301;

/** Invitation to the Stage Pass, for players who have reached its first steps. */
export class ActView5Jump extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView5Jump';
  private readonly ui = this.parts({
    gp_rewards: ListView,
    btn_go: GameButton,
    lb_layerId: Label,
    lb_time: Label,
    heroDynamicModel: HeroDynamicModel,
  });

  override updateView(): void {
    this.code = ActivityType.HangUpSystemWarOrder;
    const part = this.act.read(stageOrder);
    if (!part) return;
    const { config, data } = part;
    const { ui } = this;
    ui.lb_layerId.string = i18n('${0}层', currentOrder(config, data.orderCode)?.lastStage ?? '');
    ui.gp_rewards.setData(gainsBetween(stageSteps(data, 0), 0, Number.POSITIVE_INFINITY));
    ui.heroDynamicModel.code = SHOWN_HERO;
    this.decorateTimer(ui.lb_time);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_go, () => {
      this.close(true);
      ActivityModule.Ins.openViewByCode(ActivityType.HangUpSystemWarOrder);
    });
  }
}
