import { constNumber } from '#config/constants';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonBuyTimesPanel } from '#module/common/views';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { maxPower } from '#rules/fishing/power';
import { i18n } from '#runtime/i18n';
import { FishingEventType, FishingModule } from '../FishingModule';
import { fishingRequests } from '../fishingRequests';

/** Item that refills the stamina. */
const refillItem = { type: EntityType.EEntityTypeItem, code: 30000021 };

/** The stamina that casts cost, with a countdown to the next point and a button to buy more. */
export class FishingPower extends BaseComponent {
  private readonly ui = this.parts({
    powerIcon: GameSprite,
    lb_power: Label,
    buttonAddPower: GameButton,
    powerTime: Node,
    lb_power_count: Label,
  });

  override onEnable(): void {
    super.onEnable();
    this.ui.powerIcon.source = EntityDataLoader.Ins.iconOf(refillItem);
    this.onTap(this.ui.buttonAddPower, this.buy);
    this.hear(FishingModule.Ins, FishingEventType.FishingInfoUpdate, this.draw);
    this.hear(FishingModule.Ins, FishingEventType.FishingStatueUpdate, this.draw);
    this.unscheduleAll();
    this.schedule(() => this.draw(), 1);
    this.ui.powerTime.active = false;
    this.draw();
  }

  private draw(): void {
    const info = FishingModule.Ins.fishingInfo;
    if (!info) return;
    const { lb_power, powerTime, lb_power_count } = this.ui;
    lb_power.string = `${info.power}/${maxPower()}`;
    powerTime.active = info.power < maxPower();
    const elapsed = TimerManager.getServerTime() - info.recoverDt;
    const remaining = constNumber('FishingRecoveryCD') - elapsed;
    if (remaining > 0) lb_power_count.string = TimerManager.getFormatBySecond1(remaining);
  }

  private buy(): void {
    const info = FishingModule.Ins.fishingInfo;
    if (!info || fishingRequests.gate.mustWait()) return;
    if (info.power >= maxPower()) {
      PopMgr.Ins.addMidMsg(i18n('体力已满'));
      return;
    }
    UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
      moduleId: Feature.Fishing,
      get curNum() {
        return FishingModule.Ins.fishingInfo?.power ?? 0;
      },
      maxNum: maxPower(),
      hasBuyNum: 0,
      itemCfg: refillItem,
      buyCB: (num) => fishingRequests.buyPower(num),
    });
  }
}
