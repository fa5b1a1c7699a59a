import { Node } from '#engine/scene/Node';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { menu } from '../menu';

/** Where red dots stand on an entrance. */
const DOT = { x: 36, y: 46 };

/** The bottom menu: leads to the main screens, and shows which one is open. */
export class MainView extends BaseView {
  private readonly ui = this.parts({ menuBar: Node });

  constructor() {
    super();
    this.skinName = 'main/prefabs/view/mainView';
    this.isPlayDefaultCloseSound = false;
    // Only the bar itself takes touches.
    this.isBlockInputEvents = false;
  }

  override init(root: Node, standsAlone?: boolean): void {
    super.init(root, standsAlone);
    for (const { feature } of menu) {
      this.getComponent(`menu${feature}`, GameButton)?.addListener(
        BtnEventType.OnTouchTap,
        () => CommonModule.Ins.switchMainState(feature),
        this,
      );
    }
  }

  override updateView(): void {
    this.showState();
  }

  override addEvents(): void {
    CommonModule.Ins.addListener(CommonModuleEventType.SwitchMainViewSubView, this.showState, this);
    this.forDots((notice, button) => NoticeMgr.Ins.addNoticeListener(notice, button, DOT));
  }

  override removeEvents(): void {
    CommonModule.Ins.removeListener(CommonModuleEventType.SwitchMainViewSubView, this.showState, this);
    this.forDots((notice, button) => NoticeMgr.Ins.removeNoticeListener(notice, button));
  }

  private forDots(act: (notice: number, button: Node) => void): void {
    for (const { feature, notice } of menu) {
      const button = this.ui.menuBar.find(`menu${feature}`);
      if (button && notice !== undefined) act(notice, button);
    }
  }

  private showState(): void {
    for (const { feature } of menu) {
      const button = this.ui.menuBar.find(`menu${feature}`);
      const chosen = CommonModule.Ins.state === feature;
      const plate = button?.find('chosen');
      const icon = button?.find('icon');
      if (plate) plate.active = chosen;
      if (icon) icon.y = chosen ? 26 : 12;
    }
  }
}
