import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { CommonIconWithNumComponent } from '#component/ui/item/CommonIconWithNumComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { keepTouch } from '#engine/input/keepTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { showDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { openRules } from '#module/common/openRules';
import { CommonRewardView } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature, type GashaponType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { drawCurrencies, SKIP_TAG, skipsBox } from '../drawAgain';
import { entryOf, GashaponConfig } from '../GashaponConfig';
import { EGashaEventType, GashaponModule } from '../GashaponModule';
import { GashaponResultView } from '../views';
import { TreasureBox } from './TreasureBox';

type Times = 1 | 10;

/** Offset of the red dot from a button's centre. */
const DOT_OFFSET = { x: 120, y: 45 };
/** Seconds from the end of the countdown to the request for new data: the server needs a moment. */
const FREE_DRAW_DELAY = 0.5;
/** Seconds before midnight in which a free draw is requested at once: after the box's animation it would be the next day's. */
const LAST_SECONDS = 5;

/** Whether a screen is above this one, or about to open there. Rewards from before may still be open below it. */
function isAbove({ name }: { readonly name: string }): boolean {
  const names = UIMgr.Ins.place.covers.map((entry) => entry.name);
  return names.indexOf(name) > names.indexOf(GashaponMainView.name);
}

/** Screen for recruiting heroes, who come out of a treasure box. */
export class GashaponMainView extends BaseView<{ type: GashaponType; race?: number } | undefined> {
  override skinName = 'gacha/prefabs/gashaponMainView';
  override isOpaque = true;
  private readonly ui = this.parts({
    btn_1: CommonButtonComponent,
    btn_10: CommonButtonComponent,
    ciw_cost_1: CommonIconWithNumComponent,
    ciw_cost_10: CommonIconWithNumComponent,
    gp_height_free: TimerComponent,
    lb_after: Node,
    gp_height_free_label: Node,
    free_label: Node,
    toggle_skip: Toggle,
    lb_limit: Label,
    img_bg: Node,
    btn_close: GameButton,
    btn_help: GameButton,
    resourceBar: ResourceBarComponent,
    controls: Node,
    titleBar: Node,
    sp1: GameSpine,
    sp2: GameSpine,
    sp3: GameSpine,
    sp4: GameSpine,
    sp5: GameSpine,
  });
  private readonly box = new TreasureBox();
  /** Whether the box is opening, or its rewards are on the screen. */
  private isRevealing = false;

  override init(root: Node): void {
    const { sp1, sp2, sp3, sp4, sp5, toggle_skip } = this.ui;
    for (const figure of [sp1, sp2, sp3, sp4, sp5]) figure.play('daiji', true);
    this.box.init(root);
    toggle_skip.isChecked = skipsBox();
    SDKMgr.Ins.nodeRecord(ReportType.FirstEnterGashaponView);
  }

  override initRunData(): void {
    this.isRevealing = false;
    this.box.close();
    this.showControls();
  }

  override updateView(): void {
    const pool = this.pool();
    if (!pool) return;
    const { ui } = this;
    ui.resourceBar.setData({ data: drawCurrencies() });
    this.showPrice(ui.ciw_cost_1, 1);
    this.showPrice(ui.ciw_cost_10, 10);
    this.showFree();
    const isLimited = SDKMgr.Ins.isModuleBlock(Feature.Gashapon);
    ui.lb_limit.string = isLimited ? i18n('每日招募上限次数为50次') : '';
  }

  override addEvents(): void {
    const { ui } = this;
    const store = GashaponModule.Ins;
    this.onTap(ui.btn_1, () => this.draw(1));
    this.onTap(ui.btn_10, () => this.draw(10));
    this.onTap(ui.btn_close, () => this.isRevealing || this.close());
    this.onTap(ui.btn_help, () => openRules(Feature.Gashapon));
    this.hear(ui.toggle_skip.node, ToggleEvent.Toggled, () =>
      UserCacheMgr.Ins.saveData(SKIP_TAG, [ui.toggle_skip.isChecked]),
    );
    this.hear(store, EGashaEventType.INFO_UPDATE, this.updateView);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.updateView);
    this.hear(store, EGashaEventType.GASHA_RESPONSE, () => {
      this.updateView();
      SDKMgr.Ins.nodeRecord(ReportType.FirstGashaponSucc);
    });
    this.hear(store, EGashaEventType.GashaponOnce, (skips) => this.drawAgain(1, skips));
    this.hear(store, EGashaEventType.GashaponTen, (skips) => this.drawAgain(10, skips));
    this.hear(store, EGashaEventType.toggleEvent, () => {
      ui.toggle_skip.isChecked = skipsBox();
    });
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, () => {
      this.isRevealing = this.box.isOpening;
    });
    this.hear(UIMgr.Ins, UIEventType.Open, this.onRewardsCome);
    this.hear(UIMgr.Ins, UIEventType.Close, this.showControls);
    this.hear(UIMgr.Ins, UIEventType.OpenFailed, (name) => {
      if (name === CommonRewardView.name) this.onAnswered();
    });
    showDot(this, NoticeType.gashapon1, ui.btn_1.node, DOT_OFFSET);
    showDot(this, NoticeType.gashapon10, ui.btn_10.node, DOT_OFFSET);
  }

  override removeEvents(): void {
    this.ui.gp_height_free.stopTimer();
    this.box.close();
  }

  private pool() {
    const pool = Object.values(GashaponConfig).find(({ Type }) => Type === GashaponConfig.High.Type);
    if (!pool || !entryOf(pool, 1)) PopMgr.Ins.show(i18n('找不到招募配置'));
    return pool;
  }

  private get info() {
    return GashaponModule.Ins.getInfoByType(GashaponConfig.High.Type);
  }

  private showPrice(price: CommonIconWithNumComponent, times: Times): void {
    const cost = entryOf(GashaponConfig.High, times)?.itemCosts.entites[0];
    price.node.active = cost !== undefined;
    if (cost) price.data = { typeCodeNum: cost, showEnough: true };
  }

  /** Shows that a draw is free, or the time until the next free one. */
  private showFree(): void {
    const { ui, info } = this;
    const isFree = (info?.freeTimes ?? 0) > 0;
    const wait =
      isFree || !info?.nextFreeDt ? -1 : Math.max(0, info.nextFreeDt - TimerManager.getServerTime());
    ui.gp_height_free.startTimer(wait, this.onFreeAgain, this);
    ui.lb_after.active = wait >= 0;
    ui.gp_height_free_label.active = isFree;
    ui.free_label.active = isFree;
    if (isFree) ui.ciw_cost_1.node.active = false;
    ui.btn_1.color = isFree ? BTN_COLOR.GREEN : BTN_COLOR.YELLOW;
  }

  private onFreeAgain(): void {
    this.timers.after(FREE_DRAW_DELAY, () => GashaponModule.Ins.requestInfo());
  }

  private drawAgain(times: Times, skips: boolean): void {
    this.isRevealing = false;
    this.ui.toggle_skip.isChecked = skips;
    this.draw(times);
  }

  private draw(times: Times): void {
    if (this.isRevealing || !GashaponModule.Ins.mayDraw()) return;
    const pool = this.pool();
    const entry = entryOf(pool, times);
    if (!entry) return;
    const isFree = times === 1 && (this.info?.freeTimes ?? 0) > 0;
    if (!isFree && !entry.itemCosts.checkEnough()) {
      entry.itemCosts.entites[0].showBuyView();
      return;
    }
    const isLastMoment = isFree && TimerManager.untilMidnight() <= LAST_SECONDS;
    if (this.ui.toggle_skip.isChecked || isLastMoment) {
      GashaponModule.Ins.draw(entry.code, true);
      return;
    }
    if (SocketMgr.Ins.tellIfOffline()) return;
    this.isRevealing = true;
    const send = keepTouch(() => {
      const store = GashaponModule.Ins;
      if (store.mayDraw()) store.draw(entry.code, this.ui.toggle_skip.isChecked, () => this.onAnswered());
      else this.onAnswered();
    });
    this.box.open(send);
    this.showControls();
  }

  /** Called after a draw, also a failed one. The box stays in front until the reward screen shows. */
  private onAnswered(): void {
    this.isRevealing = isAbove(CommonRewardView);
    if (!this.isRevealing || UIMgr.Ins.isOpenAndShowed(CommonRewardView)) this.box.close();
    this.showControls();
  }

  private onRewardsCome(name: string): void {
    if (name === CommonRewardView.name && !this.box.isOpening) this.onAnswered();
    else this.showControls();
  }

  /** Shows the controls, unless the box is in front or a result is open above this screen. */
  private showControls(): void {
    const { controls, titleBar, resourceBar, btn_help, btn_close } = this.ui;
    const isQuiet = !isAbove(CommonRewardView) && !isAbove(GashaponResultView);
    for (const node of [controls, titleBar, resourceBar.node, btn_help.node, btn_close.node]) {
      node.active = isQuiet && !this.box.isInFront;
    }
  }
}
