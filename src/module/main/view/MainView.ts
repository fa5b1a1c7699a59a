import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { showOwnDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { i18n } from '#runtime/i18n';
import { menu } from '../menu';
import { BottomMenuBaseSubBtn, BottomMenuViewEventType } from './BottomMenuBaseSubBtn';

/** Seconds for which the bubble with a victory is shown. */
const VICTORY_TIME = 1.4;
/** Seconds in which the bubble appears or disappears. */
const FADE_TIME = 0.15;

/** The bottom menu: leads to the main screens, and shows which one is open. */
export class MainView extends BaseView {
  override skinName = 'main/prefabs/view/mainView';
  override isPlayDefaultCloseSound = false;
  /** Only the bar itself takes touches. */
  override isBlockInputEvents = false;
  private readonly ui = this.parts({ menuBar: Node, victory: Node, victoryWords: Label });
  private buttons: BottomMenuBaseSubBtn[] = [];

  override init(): void {
    this.buttons = menu.flatMap(({ feature }) => {
      const node = this.ui.menuBar.find(`menu${feature}`);
      if (!node) return [];
      const button = new BottomMenuBaseSubBtn(feature);
      button.init(node);
      button.addListener(BottomMenuViewEventType.Click, () => CommonModule.Ins.switchMainState(feature));
      return [button];
    });
  }

  override updateView(): void {
    for (const button of this.buttons) button.open(CommonModule.Ins.state === button.module);
    this.showLocks();
  }

  override addEvents(): void {
    const { SwitchMainViewSubView, UnlockTypeUpdate } = CommonModuleEventType;
    this.hear(CommonModule.Ins, SwitchMainViewSubView, this.onSwitch);
    this.hear(CommonModule.Ins, UnlockTypeUpdate, this.showLocks);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.WonElsewhere, this.showVictory);
    for (const { module, noticeSp, noticeLb } of this.buttons) {
      const notice = menu.find(({ feature }) => feature === module)?.notice;
      if (notice !== undefined) showOwnDot(this, notice, noticeSp, noticeLb);
    }
  }

  override removeEvents(): void {
    for (const button of this.buttons) button.hide();
    stopTweens(this.ui.victory);
    this.ui.victory.active = false;
  }

  override destroy(): void {
    for (const button of this.buttons.splice(0)) button.dispose();
    super.destroy();
  }

  private onSwitch(state: number): void {
    for (const button of this.buttons) button.isSelect = button.module === state;
  }

  /** Reports a victory in a bubble above the adventure's entry. */
  private showVictory(stage: number): void {
    const { victory, victoryWords } = this.ui;
    victoryWords.string = i18n`第${stage}关 过了`;
    victory.active = true;
    stopTweens(victory);
    tween(victory)
      .set({ scale: 0.7, opacity: 0 })
      .to(FADE_TIME, { scale: 1, opacity: 255 }, { easing: 'OutBack' })
      .delay(VICTORY_TIME - 2 * FADE_TIME)
      .to(FADE_TIME, { opacity: 0 })
      .set({ active: false })
      .start();
  }

  private showLocks(): void {
    for (const button of this.buttons) button.setLocked(!CommonModule.Ins.isStateValid(button.module));
  }
}
