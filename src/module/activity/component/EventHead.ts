import { ACTIVITY_ENTRANCE } from '#core/constant/gameCodes';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { i18n } from '#runtime/i18n';
import { ActivityModule } from '../ActivityModule';
import { entrancePicture, isBare, titleOf, titlePicture } from '../base/activityPictures';
import { ScreenAct } from '../base/ScreenAct';

/** Head of an activity's page with its picture, name and time left. `data` is the activity's code. */
export class EventHead extends BaseComponent {
  static settings: readonly string[] = ['hasOwnClock'];

  /** The screen shows the time left itself. */
  hasOwnClock = false;
  private readonly ui = this.parts({
    img_viewBg: GameSprite,
    eventName: Label,
    eventPicture: GameSprite,
    timeNode: Node,
    lb_time: Label,
  });
  private readonly act = new ScreenAct();
  private tab = 0;

  get data(): number {
    return this.act.code;
  }
  set data(code: number) {
    this.act.code = code;
    this.draw();
  }

  /** Shows the title picture of one of the page's tabs. */
  showTab(tab: number): void {
    this.tab = tab;
    this.draw();
  }

  override onEnable(): void {
    super.onEnable();
    if (this.data) this.draw();
  }

  override onDisable(): void {
    super.onDisable();
    this.act.stop();
  }

  private draw(): void {
    const { ui } = this;
    const { code } = this.act;
    const title = titlePicture(code, this.tab) ?? titlePicture();
    const isWordless = isBare(title);
    ui.img_viewBg.source = title;
    ui.eventName.string = isWordless ? i18n(titleOf(code) ?? '') : '';
    ui.eventPicture.source = isWordless ? entrancePicture(code) : '';
    if (this.hasOwnClock) return;
    // Permanent activities show no time left.
    const entrance = ActivityModule.Ins.getActEntranceByCode(code);
    ui.timeNode.active = entrance > 0 && entrance !== ACTIVITY_ENTRANCE.FIX;
    if (ui.timeNode.active && this.enabledInHierarchy) {
      this.act.countDown((left) => {
        ui.lb_time.string = TimerManager.getFormatBySecond3(left);
      });
    } else this.act.stop();
  }
}
