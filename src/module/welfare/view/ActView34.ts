import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { i18n } from '#runtime/i18n';
import { currentTrailer } from '../currentTrailer';

/** Preview of the next festival, with the time until it begins. */
export class ActView34 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView34';
  private readonly ui = this.parts({
    item1: GameSprite,
    lb_time: Label,
    comingName: Label,
    comingIcon: GameSprite,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.act.countDown(() => this.draw());
  }

  private draw(): void {
    const { ui } = this;
    const { entry, left } = currentTrailer();
    // The plan of festivals may lack pictures.
    const { picture = '', name = '', icon = '' } = entry ?? {};
    ui.item1.source = picture && `activity/ui/34/${picture}`;
    ui.comingName.string = i18n(name);
    ui.comingIcon.source = icon;
    if (left !== undefined) ui.lb_time.string = TimerManager.getFormatBySecond2(left);
  }
}
