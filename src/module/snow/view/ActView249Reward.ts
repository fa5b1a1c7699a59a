import { pop } from '#component/effect/motions';
import { BaseItem } from '#component/ui/item/BaseItem';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { i18n } from '#runtime/i18n';
import { ActView249Game } from '../ActView249Game';
import { claimTarget } from '../claimTarget';
import { snowmanPicture } from '../snowmanPicture';

/** Shown when a field of Snowmen has its target snowman: claims the reward for it. */
export class ActView249Reward extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/249/ActView249Reward';
  private readonly ui = this.parts({
    reachedWords: Label,
    reachedMan: GameSprite,
    reachedReward: BaseItem,
    btn_get: CommonButtonComponent,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { field } = ActView249Game.Ins;
    if (!field) return;
    const { ui } = this;
    ui.reachedWords.string = i18n('雪场目标:${0}级雪人@built', field.wanted);
    ui.reachedMan.source = snowmanPicture(field.wanted);
    [ui.reachedReward.data] = field.gift;
    if (params) pop(ui.reachedMan.node).start();
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_get, () => claimTarget(this.act, () => this.close(false)));
  }

  /** Closes once the reward was claimed, also by an order whose answer came late. */
  override onDataUpdate(code: number): void {
    if (code === this.code && !ActView249Game.Ins.field?.isReached) this.close(false);
  }

  /** Does nothing: the page below shows the gains. */
  override commonOperationHandle(): void {}
}
