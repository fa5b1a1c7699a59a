import { releases } from '#core/stage/releases';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import type { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRulerHelperView } from '#module/common/views';
import { RechargeModule, RechargeModuleEventType } from '#module/recharge/RechargeModule';
import { i18n } from '#runtime/i18n';
import { ActivityModule, type ActivityScreen } from '../ActivityModule';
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

releases.obstacles.push(() => [...ActivityModule.Ins.screens].some(({ isPlaying }) => isPlaying));
releases.games.push(() => [...ActivityModule.Ins.screens].some(({ isRunning }) => isRunning));

/**
 * Base of an activity's screens: of pages in the entrance window, of those that open alone, and of panels. Calls
 * `updateView()` when new data have arrived, and shows the gains of the player's claims.
 */
export class ActivityBaseView<D extends ActivityOpenData | undefined = ActivityOpenData>
  extends BasePanel<D>
  implements ActivityScreen
{
  override isPanel = false;
  /** Colour that the entrance window takes while the page shows. */
  protected readonly windowColor: ActEntranceBgColor = ActEntranceBgColor.LightBrown;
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

  /** Override it for a screen of several activities, which then redraws with the data of each. */
  serves(code: number | undefined): boolean {
    return code === this.code;
  }

  get isPlaying(): boolean {
    return false;
  }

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
    ActivityModule.Ins.screens.add(this);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, this.onDataUpdate);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.ON_OPE_CB, this.commonOperationHandle);
    // The list with the prices may arrive after the screen has opened.
    this.hear(RechargeModule.Ins, RechargeModuleEventType.GoodListUpdated, () =>
      this.onDataUpdate(this.code),
    );
    const help = this.getComponent('btn_help', GameButton);
    if (help) this.onTap(help, this.onBtnHelpTap);
    // Behind a panel, the entrance window keeps the colour of its page.
    if (!this.isPanel) {
      ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.CHANGE_ENTR_BG_COLOR, this.windowColor);
    }
  }

  override removeEvents(): void {
    super.removeEvents();
    ActivityModule.Ins.screens.delete(this);
    this.stopTimer();
  }

  onDataUpdate(code: number): void {
    // Some screens open a dialog when they redraw, which mustn't happen because of old data.
    if (this.serves(code) && !ActivityModule.Ins.isLoading(this.code)) this.updateView();
  }

  commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    const [extra] = asked;
    if (!extra) this.logError('需要在调起协议的时候额外在args传入客户端参数');
    else if (extra.code && this.serves(extra.code)) showGains(reply);
  }

  /** Shows the time left, which panels round more. */
  decorateTimer(label: Label): void {
    this.act.countDown((left) => {
      label.string = this.isPanel
        ? TimerManager.getFormatBySecond2(left)
        : TimerManager.getFormatBySecond3(left);
    });
  }

  stopTimer(): void {
    this.act.stop();
  }

  /** Shows the activity's title picture. If there is none, a panel keeps its own. */
  decorateTitleImg(sprite: GameSprite): void {
    sprite.source = titlePicture(this.code) ?? (this.isPanel ? sprite.source : titlePicture());
  }

  /** Shows the activity's title. If there is none, a panel keeps its own. */
  decorateTitle(label: Label): void {
    const title = titleOf(this.code);
    if (title !== undefined || !this.isPanel) label.string = i18n(title ?? '');
  }

  onBtnHelpTap(): void {
    const moduleId = ActivityModule.Ins.getActivityModuleId(this.code);
    UIMgr.Ins.open(CommonRulerHelperView, this.isPanel ? UILayerType.Tooltip : UILayerType.View, {
      moduleId,
    });
  }
}
