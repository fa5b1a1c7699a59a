import { BaseItem } from '#component/ui/item/BaseItem';
import { CommonRewardBaseItem, type RewardCellData } from '#component/ui/item/CommonRewardBaseItem';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { Widget } from '#engine/layout/Widget';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import type { RewardList } from '#framework/service/entity/RewardList';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { UIAnimationScale } from '#framework/view/list/UIAnimationScale';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { CommonModule } from '../CommonModule';
import { CommonModuleEventType } from '../CommonModuleEventType';
import type { ServerRewardList } from '../entites/ServerRewardList';
import { isTicked, type RewardRepeat, RewardRepeatBar } from './RewardRepeatBar';
import { COLUMNS, type RevealStage, RewardReveal } from './RewardReveal';

export interface CommonRewardData {
  entityList: RewardList;
  /** Rewards that are put into the stores when the screen closes. */
  serverReward?: ServerRewardList;
  /** Multiplier of each entry, by its index; 0 for none. */
  critTimes?: ArrayLike<number>;
  /** Text below the rewards; `entityListShow` lists things under it. */
  rewardTip?: string;
  entityListShow?: RewardList;
  sweepTip?: string;
  noShowToyGetView?: boolean;
  /** Closes the screen after `countdownTime` seconds. */
  autoCloseConfig?: { autoClose: boolean; countdownTime?: number };
  mulConfig?: RewardRepeat;
  /** An earlier request to open the screen, which came while it was loading. */
  earlier?: CommonRewardData;
}

/** Maximum number of visible rows, enough for ten draws. Text below the rewards takes the space of one. */
const MAX_ROWS = 4;
/** Distance by which a panel with `MAX_ROWS` rows is moved down, so that it doesn't cover the resource bar. */
const FULL_PANEL_OFFSET = 35;
/** Number of things per row in `entityListShow`. */
const EXTRA_LIST_COLUMNS = 5;
const DEFAULT_COUNTDOWN_TIME = 3;
const TITLE = 'ui_gongxihuode_1_01';
/** Key of the tick that skips the greeting of heroes who were converted into chips. */
const GASHAPON_TOGGLE = 'GashponToggleText';
const GREETING_VIEWS = ['NewHeroGetView', 'toyGetView'];
/** Seconds until loading a greeting counts as failed. A stalled load may take minutes. */
const GREETING_TIMEOUT = 10;
/** Seconds after the last entry appears in which taps are ignored, as they were meant to speed up the reveal. */
const CLOSE_GUARD = 0.35;

/**
 * Shows new rewards one after another. New heroes and toys are presented on a screen of their own. Rewards that come before
 * the player has closed the screen are added to the list.
 */
export class CommonRewardView extends BaseView<CommonRewardData> implements RevealStage {
  override skinName = ResPathUtils.getPrefabPath('view/entites/common_reward_view');
  /** Waits for a tap. Moments wait for its end, as for that of screens that close by themselves. */
  override stays = Number.POSITIVE_INFINITY;
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  private readonly ui = this.parts({
    panel: Node,
    titleEffect: GameSpine,
    rays: Node,
    scrollView: ScrollView,
    list: ListView,
    lb_sweep: Label,
    gp_tips: Node,
    lb_rewardTip: Label,
    listShow: ListView,
    lb_close: Label,
    block_node: Node,
    background: Node,
    repeat: Node,
  });
  private readonly repeatBar = new RewardRepeatBar();
  private readonly reveals = new RewardReveal(this);
  private readonly greeted = new Set<number>();
  private params: CommonRewardData | undefined;
  private rewards: RewardCellData[] = [];
  private drawnCells = 0;
  private shownAt = 0;
  private secondsToClose = 0;
  private panelY = 0;

  get scroll(): ScrollView {
    return this.ui.scrollView;
  }

  get rowsInSight(): number {
    return this.params?.rewardTip ? MAX_ROWS - 1 : MAX_ROWS;
  }

  get rowStep(): number {
    const { cells, layout } = this.ui.list;
    return cells.size[1] + (layout?.spacingY ?? 0);
  }

  override init(): void {
    this.repeatBar.init(this.ui.repeat);
    // The player has seen these rewards. Those of the next draw replace them.
    this.repeatBar.onRepeat = () => {
      this.rewards = [];
      this.greeted.clear();
    };
    // Otherwise dragging a list that fits would count as a tap, which closes the screen.
    this.ui.scrollView.alwaysBounce = true;
    this.panelY = Number(this.ui.panel.getComponent(Widget)?.verticalCenter);
  }

  override initRunData(data: CommonRewardData): void {
    if (data.earlier) this.initRunData(data.earlier);
    this.shownAt = TimeMgr.timestamp;
    this.drawnCells = 0;
    AudioMgr.Ins.playSound(AudioConfig.UI_Reward_Get);
    // The screen may still show an earlier reward, which is given now.
    this.params?.serverReward?.handleClientReward();
    this.params = data;
    this.reveals.stop();
    this.showContent(true);
    this.repeatBar.hide();
    const parsers = data.serverReward?.parsers;
    const added = data.entityList.entites.map((entityLoader, i) => {
      const originalReward = parsers?.[i]?.originalReward;
      return { entityLoader, rate: data.critTimes?.[i] ?? 0, originalReward };
    });
    this.rewards = [...this.rewards, ...added];
    this.ui.block_node.active = true;
    this.layOut();
    this.ui.list.setData(this.rewards);
    this.ui.scrollView.contentPosition = { x: 0, y: 0 };
    this.startCountdown();
    this.ui.titleEffect.source = ResPathUtils.getNewUIEffectPath(TITLE);
    this.ui.titleEffect.play(TITLE, false, true);
    this.showSweepTip();
    if (!this.rewards.length) this.finish();
  }

  override addEvents(): void {
    const { background, block_node, scrollView } = this.ui;
    this.hear(CommonModule.Ins, CommonModuleEventType.OndCommonRewardItemAdd, this.onCellDrawn);
    this.hear(UIMgr.Ins, UIEventType.Open, this.onViewOpened);
    this.hear(UIMgr.Ins, UIEventType.Close, this.onViewClosed);
    this.hear(background, TouchType.TOUCH_END, this.onBackground);
    this.hear(scrollView.content, TouchType.TOUCH_END, this.onBackground);
    this.hear(block_node, TouchType.TOUCH_END, this.onHurry);
  }

  override removeEvents(): void {
    this.repeatBar.hide();
  }

  override onVisibleChange(): void {
    if (this.visible) this.resume();
  }

  override onClose(): void {
    super.onClose();
    const { params } = this;
    this.params = undefined;
    this.rewards = [];
    this.reveals.stop();
    this.greeted.clear();
    params?.serverReward?.handleClientReward();
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.CloseCommonRewardView);
  }

  // --- called by the reveal ---

  reveal(index: number): boolean {
    const node = this.ui.list.getItemByIndex(index);
    if (!node) return false;
    // When another reward joins the list, this one needs no greeting any more.
    this.greeted.add(this.rewards[index].entityLoader.code);
    node.opacity = 255;
    node.getComponent(UIAnimationScale)?.play();
    node.getComponent(CommonRewardBaseItem)?.playAni();
    return true;
  }

  mustGreet(index: number): boolean {
    const { entityLoader: loader } = this.rewards[index];
    if (this.greeted.has(loader.code)) return false;
    if (loader.type === EntityType.EEntityTypeHero) return true;
    if (loader.type === EntityType.EEntityTypeHeroArtifact)
      return !this.params?.noShowToyGetView && !loader.hasNum;
    return this.isConvertedHero(loader);
  }

  greet(index: number): void {
    const { entityLoader: loader } = this.rewards[index];
    this.greeted.add(loader.code);
    const isToy = loader.type === EntityType.EEntityTypeHeroArtifact;
    const code = loader.type === EntityType.EEntityTypeItem ? heroOfChips(loader) : loader.code;
    // The layer of this screen, so that the greeting covers it.
    const layer = UIMgr.Ins.getLayerOf(CommonRewardView) ?? UILayerType.View;
    UIMgr.Ins.open(isToy ? 'toyGetView' : 'NewHeroGetView', layer, { code });
    this.timers.after(GREETING_TIMEOUT, this.skipGreetings);
  }

  finish(): void {
    const { ui, params } = this;
    ui.block_node.active = false;
    this.shownAt = TimeMgr.timestamp;
    if (!this.timers.has(this.countDown)) ui.lb_close.string = i18n('点击空白区域关闭');
    if (params?.mulConfig) {
      this.repeatBar.show();
      this.repeatBar.updateView(params.mulConfig);
    }
    ui.lb_rewardTip.string = params?.rewardTip ?? '';
    const shown = (params?.rewardTip && params.entityListShow?.entites) || [];
    ui.listShow.setData(shown.map((loader) => loader.entity));
    for (let i = 0; i < shown.length; i++) {
      const item = ui.listShow.getItemByIndex(i)?.getComponent(BaseItem);
      // Several rows leave no room for names; a tap shows them.
      if (item)
        Object.assign(item, { isShowNameLabel: shown.length <= EXTRA_LIST_COLUMNS, touchEnable: true });
    }
  }

  // --- content ---

  /** Adapts the panel's height to the number of visible rows. */
  private layOut(): void {
    const rows = Math.min(Math.ceil(this.rewards.length / COLUMNS), this.rowsInSight);
    const { spacingY = 0, paddingTop = 0, paddingBottom = 0 } = this.ui.list.layout ?? {};
    const place = this.ui.panel.getComponent(Widget);
    if (place) place.verticalCenter = this.panelY - (rows === MAX_ROWS ? FULL_PANEL_OFFSET : 0);
    this.ui.scrollView.node.height = Math.max(1, rows) * this.rowStep - spacingY + paddingTop + paddingBottom;
    // The lower section takes its space at once, so that nothing moves when it is filled later.
    this.ui.gp_tips.active = Boolean(this.params?.rewardTip);
    this.ui.listShow.node.active = Boolean(this.params?.entityListShow);
    this.ui.lb_rewardTip.string = '';
    this.ui.listShow.setData([]);
  }

  private showSweepTip(): void {
    const { lb_sweep } = this.ui;
    const text = this.params?.sweepTip ?? '';
    lb_sweep.node.active = text !== '';
    lb_sweep.string = text;
    lb_sweep.node.opacity = 0;
    if (text) this.timers.after(0.5, this.fadeSweepTip);
  }

  private fadeSweepTip(): void {
    tween(this.ui.lb_sweep.node).to(0.2, { opacity: 255 }).start();
  }

  private startCountdown(): void {
    this.timers.stop(this.countDown);
    const { autoClose, countdownTime } = this.params?.autoCloseConfig ?? {};
    this.ui.lb_close.string = i18n('点击任意处加速');
    if (!autoClose) return;
    this.secondsToClose = countdownTime || DEFAULT_COUNTDOWN_TIME;
    this.showCountdown();
    // Also in the background, where automatic play goes on.
    this.timers.every(1, this.countDown, clock);
  }

  private countDown(): void {
    if (this.secondsToClose < 1) this.close();
    else {
      this.showCountdown();
      this.secondsToClose--;
    }
  }

  private showCountdown(): void {
    this.ui.lb_close.string = i18n`${this.secondsToClose}秒后自动关闭`;
  }

  // --- events ---

  private onCellDrawn(): void {
    if (++this.drawnCells !== this.rewards.length) return;
    for (let i = 0; i < this.rewards.length; i++) {
      const node = this.ui.list.getItemByIndex(i);
      if (node) node.opacity = 0;
    }
    // The list's height is outdated until its layout runs.
    this.ui.list.layout?.updateLayout();
    this.reveals.start(this.rewards.length);
  }

  /** Hides the rewards while a greeting is open. */
  private onViewOpened(name: string): void {
    if (GREETING_VIEWS.includes(name) && this.reveals.isWaiting) this.showContent(false);
  }

  private onViewClosed(name: string): void {
    if (GREETING_VIEWS.includes(name) && this.visible) this.resume();
  }

  /** Shows the rest without greetings if one is still loading. */
  private skipGreetings(): void {
    const loading = GREETING_VIEWS.find((view) => UIMgr.Ins.isOpen(view) && !UIMgr.Ins.getView(view));
    if (!loading) return;
    for (const { entityLoader } of this.rewards) this.greeted.add(entityLoader.code);
    UIMgr.Ins.close(loading);
  }

  private resume(): void {
    const isGreeting = GREETING_VIEWS.some((view) => UIMgr.Ins.isOpen(view));
    if (!this.reveals.isWaiting || isGreeting) return;
    this.showContent(true);
    this.reveals.resume();
  }

  private showContent(on: boolean): void {
    const { panel, rays, lb_close } = this.ui;
    for (const node of [panel, rays, lb_close.node]) node.drawn = on;
  }

  private onHurry(): void {
    this.reveals.hurry();
  }

  private onBackground(touch: EventTouch): void {
    // Ignores taps that bubble up from the rewards.
    if (touch.target !== touch.currentTarget || this.ui.block_node.active) return;
    if (TimeMgr.timestamp - this.shownAt > CLOSE_GUARD) this.close();
  }

  private isConvertedHero(loader: BaseEntityDataLoader): boolean {
    if (!(loader as { isChange?: boolean }).isChange) return false;
    return this.params?.mulConfig?.toggleTag !== GASHAPON_TOGGLE || !isTicked(GASHAPON_TOGGLE);
  }
}

/** Code of the hero that these chips belong to. */
function heroOfChips(loader: BaseEntityDataLoader): number {
  const { effectData } = loader as { effectData?: { pool?: readonly (readonly number[])[] } };
  return effectData?.pool?.[0]?.[1] ?? 0;
}
