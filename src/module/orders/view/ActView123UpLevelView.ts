import { Label } from '#engine/text/Label';
import { GameSpine } from '#extension/game/GameSpine';
import { BasePanel } from '#framework/view/base/BasePanel';
import { MathLabel } from '#framework/view/text/MathLabel';
import { titleOf } from '#module/activity/base/activityPictures';
import { EaseType } from '#runtime/EaseType';
import { i18n } from '#runtime/i18n';

/** The new level, an unused value, and the activity's code. */
export type UpLevelData = readonly [level: number, _: unknown, activity: number];

const ANIMATION = 'ui_shengjila';

/** Celebrates a new level of the Daily Pass. */
export class ActView123UpLevelView extends BasePanel<UpLevelData> {
  override skinName = 'activity/prefabs/views/ActView123UpLevelView';
  override stays = 0.99;
  private readonly ui = this.parts({ spine: GameSpine, num: MathLabel, tips: Label });

  override updateView(data?: UpLevelData): void {
    if (!data) return;
    const [level, , activity] = data;
    const { spine, num, tips } = this.ui;
    tips.string = i18n('${0}等级达到', i18n(titleOf(activity) || '历练战令'));
    num.setValue(0);
    spine.play(ANIMATION, false, true);
    this.timers.after(0.1, () => num.countTo(level, 0.2, EaseType.OutCirc));
  }
}
