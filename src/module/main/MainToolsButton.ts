import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { Node, NodeEvent } from '#engine/scene/Node';
import { BtnEventType } from '#extension/components/BtnEventType';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { CommonModule } from '#module/common/CommonModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { type BtnRow, BUTTON_TYPE, MainBtnConfig } from './MainBtnConfig';

const HEIGHT = 100;
/** Height of a button with a line for the time left. */
const HEIGHT_WITH_CLOCK = 130;
/** `TimerComponent`'s format for the time left. */
const CLOCK_FORMAT = 2;
const DOT_NAME = 'notice_img_obj';

/** Button for a row of `MainBtnConfig`. The screen can place `root` before the button's prefab has loaded. */
export class MainToolsButton {
  readonly root = new Node();
  rootHeight = HEIGHT;
  private row: BtnRow | undefined;
  private path = '';
  private readonly prefab = new AssetSlot<PrefabAsset>();
  private node: Node | undefined;
  /** Height of the prefab, which may include a clock. */
  private fullHeight = 0;
  private button: CommonButtonComponent | undefined;
  private fullWidth = 0;
  private widthLimit = Number.POSITIVE_INFINITY;

  /** `onTap` is called with each tap, before the row's own action. */
  constructor(private readonly onTap = () => {}) {
    this.root.setSize(HEIGHT, HEIGHT);
  }

  set data(row: BtnRow) {
    const { BTN_PREFAB_BY_TYPE } = MainBtnConfig;
    if (this.row && this.row.noticeType !== row.noticeType) this.dropDot();
    this.row = row;
    this.root.name = row.name;
    const path =
      BTN_PREFAB_BY_TYPE[row.buttonType || BUTTON_TYPE.ICON] ?? BTN_PREFAB_BY_TYPE[BUTTON_TYPE.ICON] ?? '';
    if (path !== this.path) {
      this.reset();
      this.path = path;
      this.load(path);
    }
    if (this.node) {
      this.updateIcon();
      this.hangDot();
    } else this.setHeight(this.secondsLeft > 0);
  }

  /** Maximum width that the group allows. A long name then takes a second line. */
  set maxWidth(width: number) {
    this.widthLimit = width;
    this.setWidth();
  }

  get(): BtnRow | undefined {
    return this.row;
  }

  updateIcon(): void {
    const { row, node, button } = this;
    if (!row || !node || !button) return;
    const label = row.labelFunc?.() ?? (row.label ? i18n(row.label) : '');
    button.setData({ icon: row.iconFunc?.() ?? row.icon, label });
    if (button.label) button.label.node.active = label !== '';
    const seconds = this.secondsLeft;
    this.setHeight(seconds > 0);
    const timer = node.getComponent(TimerComponent);
    const pill = timer?.label?.node.parent;
    if (pill) pill.active = seconds > 0;
    if (seconds > 0) timer?.startTimer(seconds, this.onTimerEnd, this, CLOCK_FORMAT);
    else timer?.stopTimer();
  }

  destroy(): void {
    this.reset();
    this.root.destroy();
    this.row = undefined;
  }

  private get secondsLeft(): number {
    return this.row?.timerFunc?.() ?? 0;
  }

  private load(path: string): void {
    this.prefab.load(path, PrefabAsset, (_error, prefab) => {
      if (prefab) this.take(prefab);
      // The next `data` tries again.
      else this.path = '';
    });
  }

  private take(prefab: PrefabAsset): void {
    const node = prefab.create();
    this.node = node;
    this.fullHeight = node.height;
    this.fullWidth = node.width;
    this.button = node.getComponent(CommonButtonComponent);
    this.button?.addListener(BtnEventType.OnTouchTap, this.handleTap, this);
    this.root.addChild(node);
    this.setWidth();
    this.hangDot();
    this.updateIcon();
    this.root.parent?.emit(NodeEvent.ChildAdded, this.root);
  }

  private handleTap(): void {
    if (!this.row) return;
    this.onTap();
    CommonModule.Ins.noteVisit(this.row.name);
    this.row.clickFunc();
  }

  private setWidth(): void {
    const { root, node, button, fullWidth, widthLimit } = this;
    if (!node) return;
    const width = Math.min(fullWidth, widthLimit);
    root.width = width;
    const label = button?.label?.node;
    if (label && width !== node.width) label.width += width - node.width;
    node.width = width;
  }

  /** Aligns the prefab with the root's top, and limits its touch area to the root. */
  private setHeight(hasClock: boolean): void {
    const { root, node, fullHeight } = this;
    this.rootHeight = hasClock ? HEIGHT_WITH_CLOCK : HEIGHT;
    root.setSize(root.width, this.rootHeight);
    if (!node) return;
    const offset = (this.rootHeight - fullHeight) / 2;
    node.setSize(node.width, this.rootHeight);
    node.setAnchor(0.5, 0.5 + offset / this.rootHeight);
    node.setPosition(0, offset);
  }

  /** Updates all buttons one second later, because activities are still open in the second of their end. */
  private onTimerEnd(): void {
    TimeMgr.callLater(1, () => HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.UpdateBtns));
  }

  private hangDot(): void {
    const { node, row } = this;
    if (!node || !row?.noticeType || NoticeMgr.Ins.hasNotice(row.noticeType, node)) return;
    const ownDot = node.find(DOT_NAME)?.getComponent(GameSprite);
    if (ownDot) NoticeMgr.Ins.addNoticeListenerFromCustom(row.noticeType, ownDot);
    else NoticeMgr.Ins.addNoticeListener(row.noticeType, node, { x: 25, y: 30, scale: 0.8 });
  }

  private dropDot(): void {
    const { node, row } = this;
    if (node && row?.noticeType) NoticeMgr.Ins.removeNoticeListener(row.noticeType, node);
  }

  private reset(): void {
    this.prefab.clear();
    this.path = '';
    this.dropDot();
    this.node?.destroy();
    this.node = undefined;
    this.button = undefined;
  }
}
