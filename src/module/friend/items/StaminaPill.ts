import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonBuyTimesPanel } from '#module/common/views';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';
import { FriendEventType, FriendModule } from '../FriendModule';
import { friendRequests } from '../friendRequests';

/** The stamina that cans and pets cost. */
export const powerItem = { type: EntityType.EEntityTypeItem, code: 30000120 };

/** Shows the player's stamina and the time until the next point, and sells more. It updates itself. */
export class StaminaPill extends BaseComponent {
  private readonly ui = this.parts({
    powerIcon: GameSprite,
    powerNum: Label,
    btn_add: GameButton,
    powerTimeInfoGroup: Node,
    recoverTime: Label,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_add, this.onAdd);
    this.hear(FriendModule.Ins, FriendEventType.POWER_INFO_UPDATE, this.draw);
    this.timers.every(1, this.draw, clock);
    this.ui.powerIcon.source = EntityDataLoader.Ins.iconOf(powerItem);
    this.draw();
  }

  private draw(): void {
    const { ui } = this;
    const left = FriendModule.Ins.untilNextPower;
    ui.powerNum.string = String(FriendModule.Ins.powerInfo?.power ?? 0);
    ui.powerTimeInfoGroup.active = left > 0;
    ui.recoverTime.string = TimerManager.getFormatBySecond1(left);
  }

  private onAdd(): void {
    if (friendRequests.purchaseGate.mustWait('power')) return;
    UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
      moduleId: Feature.FriendPower,
      curNum: FriendModule.Ins.powerInfo?.power ?? 0,
      get hasBuyNum() {
        return FriendModule.Ins.powerInfo?.buyPowerTimes ?? 0;
      },
      itemCfg: powerItem,
      buyCB: (num) => friendRequests.buyPower(num),
    });
  }
}
