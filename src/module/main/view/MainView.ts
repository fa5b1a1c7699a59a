import { Node } from '#engine/scene/Node';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { menu } from '../menu';
import { BottomMenuBaseSubBtn, BottomMenuViewEventType } from './BottomMenuBaseSubBtn';

/** The bottom menu: leads to the main screens, and shows which one is open. */
export class MainView extends BaseView {
  override skinName = 'main/prefabs/view/mainView';
  override isPlayDefaultCloseSound = false;
  /** Only the bar itself takes touches. */
  override isBlockInputEvents = false;
  private readonly ui = this.parts({ menuBar: Node });
  private buttons: BottomMenuBaseSubBtn[] = [];

  override init(root: Node, standsAlone?: boolean): void {
    super.init(root, standsAlone);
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
    for (const [notice, { noticeSp, noticeLb }] of this.dots()) {
      NoticeMgr.Ins.addNoticeListenerFromCustom(notice, noticeSp, noticeLb);
    }
  }

  override removeEvents(): void {
    for (const button of this.buttons) button.hide();
    for (const [notice, { noticeSp }] of this.dots()) {
      NoticeMgr.Ins.removeNoticeListener(notice, noticeSp.node);
    }
  }

  override destroy(): void {
    for (const button of this.buttons.splice(0)) button.dispose();
    super.destroy();
  }

  private dots(): (readonly [notice: number, button: BottomMenuBaseSubBtn])[] {
    return this.buttons.flatMap((button) => {
      const notice = menu.find(({ feature }) => feature === button.module)?.notice;
      return notice === undefined ? [] : [[notice, button] as const];
    });
  }

  private onSwitch(state: number): void {
    for (const button of this.buttons) button.isSelect = button.module === state;
  }

  private showLocks(): void {
    for (const button of this.buttons) button.setLocked(!CommonModule.Ins.isStateValid(button.module));
  }
}
