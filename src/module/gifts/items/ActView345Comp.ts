import { withoutNumbers } from '#component/ui/item/withoutNumbers';
import type { Triple } from '#config/column/columns';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import { i18n } from '#runtime/i18n';
import { MathUtils } from '#runtime/MathUtils';

export interface FirstPackDay {
  readonly day: number;
  readonly rewards: readonly Triple[];
  readonly isReceive: boolean;
  readonly isCanReceive: boolean;
  readonly code: number;
}

/** Text colours of days to come, and of claimed ones. */
const [UPCOMING_COLOR, CLAIMED_COLOR] = ['#eea46e', '#b4b4b4'];

/** One day of the First Pack with its rewards. */
export class ActView345Comp extends BaseItemRender<FirstPackDay> {
  private readonly ui = this.parts({
    readyGround: Node,
    dayLabel: Label,
    dayRewards: ListView,
    dayTick: Node,
    btn_get: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_get, this.onTouchItemTap);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { day, rewards, isReceive, isCanReceive } = this.data;
    const isReady = isCanReceive && !isReceive;
    ui.readyGround.active = isReady;
    ui.btn_get.node.active = isReady;
    ui.dayLabel.node.active = !isReady;
    ui.dayLabel.string = i18n(`第${MathUtils.formatNumToCharacter(day)}天领取`);
    ui.dayLabel.node.color = isReceive ? CLAIMED_COLOR : UPCOMING_COLOR;
    ui.dayTick.active = isReceive;
    ui.dayRewards.setData(isReceive ? withoutNumbers(rewards) : rewards);
    UIUtils.setGrey(ui.dayRewards.node, isReceive);
  }

  private onTouchItemTap(): void {
    const { code, day } = this.data;
    ActivityModule.Ins.getCommonReward({ code, jsonArgs: JSON.stringify({ day }) });
  }
}
