import { TimerManager } from '#core/utils/time/TimerManager';
import type { Label } from '#engine/text/Label';
import type { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { i18n } from '#runtime/i18n';
import { ActivityModule } from '../ActivityModule';
import { type ActivityArgs, ActivityModuleEventType, type ActivityReply } from '../ActivityModuleEventType';
import type { ActivityOpenData } from './ActivityOpenData';
import { titleOf, titlePicture } from './activityPictures';
import { ScreenAct, showGains } from './ScreenAct';

/** Base of an activity's panel that opens alone. Redraws and shows gains like `ActivityBaseView`. */
export class ActivityBasePanel<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends BasePanel<D> {
  protected readonly act = new ScreenAct();

  get code(): number {
    return this.act.code;
  }
  set code(value: number) {
    this.act.code = value;
  }

  get info() {
    return this.act.info;
  }

  get data(): unknown {
    return ActivityModule.Ins.getData(this.code);
  }

  override updateView(params?: D): void {
    if (params?.activityCode) this.code = params.activityCode;
  }

  override addEvents(): void {
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, this.onDataUpdate);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.ON_OPE_CB, this.commonOperationHandle);
  }

  override removeEvents(): void {
    this.stopTimer();
  }

  onDataUpdate(code: number): void {
    if (code === this.code) this.updateView();
  }

  commonOperationHandle([extra]: readonly ActivityArgs[], reply: ActivityReply): void {
    if (extra?.code && extra.code === this.code) showGains(reply);
  }

  decorateTimer(label: Label): void {
    this.act.countDown((left) => {
      label.string = TimerManager.getFormatBySecond2(left);
    });
  }

  stopTimer(): void {
    this.act.stop();
  }

  decorateTitleImg(sprite: GameSprite): void {
    const picture = titlePicture(this.code);
    if (picture !== undefined) sprite.source = picture;
  }

  decorateTitle(label: Label): void {
    const title = titleOf(this.code);
    if (title !== undefined) label.string = i18n(title);
  }
}
