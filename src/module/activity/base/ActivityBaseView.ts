import { releases } from '#core/stage/releases';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import type { GameSprite } from '#extension/game/GameSprite';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRulerHelperView } from '#module/common/views';
import { i18n } from '#runtime/i18n';
import { ActivityModule } from '../ActivityModule';
import {
  ActEntranceBgColor,
  type ActivityArgs,
  ActivityModuleEventType,
  type ActivityReply,
} from '../ActivityModuleEventType';
import { EventHead } from '../component/EventHead';
import type { ActivityOpenData } from './ActivityOpenData';
import { titleOf, titlePicture } from './activityPictures';
import { ScreenAct, showGains } from './ScreenAct';

/** The pages that are open. */
const pages = new Set<{ readonly isPlaying: boolean; readonly isRunning: boolean }>();
releases.obstacles.push(() => [...pages].some(({ isPlaying }) => isPlaying));
releases.games.push(() => [...pages].some(({ isRunning }) => isRunning));

/**
 * Base of an activity's page in the entrance window. Calls `updateView()` when new data have arrived, and shows the
 * gains of the player's claims.
 */
export class ActivityBaseView<D extends ActivityOpenData | undefined = ActivityOpenData> extends BaseView<D> {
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

  /** Whether the player takes a turn, or watches its result. */
  get isPlaying(): boolean {
    return false;
  }

  /** Whether a game of skill is under way, which may take long. */
  get isRunning(): boolean {
    return false;
  }

  override updateView(params?: D): void {
    super.updateView(params);
    if (params?.activityCode) this.code = params.activityCode;
    const head = this.getComponent('eventHead', EventHead);
    if (head) head.data = this.code;
  }

  override addEvents(): void {
    super.addEvents();
    pages.add(this);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, this.onDataUpdate);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.ON_OPE_CB, this.commonOperationHandle);
    const help = this.getComponent('btn_help', GameButton);
    if (help) this.onTap(help, this.onBtnHelpTap);
    ActivityModule.Ins.dispatchEvent(
      ActivityModuleEventType.CHANGE_ENTR_BG_COLOR,
      ActEntranceBgColor.LightBrown,
    );
  }

  override removeEvents(): void {
    super.removeEvents();
    pages.delete(this);
    this.stopTimer();
  }

  onDataUpdate(code: number): void {
    if (code === this.code) this.updateView();
  }

  commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    const [extra] = asked;
    if (!extra) this.logError('需要在调起协议的时候额外在args传入客户端参数');
    else if (extra.code && extra.code === this.code) showGains(reply);
  }

  decorateTimer(label: Label): void {
    this.act.countDown((left) => {
      label.string = TimerManager.getFormatBySecond3(left);
    });
  }

  stopTimer(): void {
    this.act.stop();
  }

  decorateTitleImg(sprite: GameSprite): void {
    sprite.source = titlePicture(this.code) ?? titlePicture();
  }

  decorateTitle(label: Label): void {
    label.string = i18n(titleOf(this.code) ?? '');
  }

  onBtnHelpTap(): void {
    const moduleId = ActivityModule.Ins.getActivityModuleId(this.code);
    UIMgr.Ins.open(CommonRulerHelperView, UILayerType.View, { moduleId });
  }
}
