import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { CrystalTowerLO } from '#config/table/hangUp';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TouchType } from '#engine/input/EventTouch';
import { Node, NodeEvent } from '#engine/scene/Node';
import { ScrollEvent, ScrollView } from '#engine/ui/ScrollView';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { RewardList } from '#framework/service/entity/RewardList';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import type { RewardRepeat } from '#module/common/view/RewardRepeatBar';
import { CommonRewardView } from '#module/common/views';
import { GashaponModule } from '#module/gasha/GashaponModule';
import { GuideModule } from '#module/guide/GuideModule';
import { GuideLockTypes } from '#module/guide/types/GuideLockTypes';
import { GuideModuleEventType } from '#module/guide/types/GuideModuleEventType';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { type CrystalsOpened, crystalRequests } from '../crystalRequests';
import { CrystalBreaking } from './CrystalBreaking';
import {
  CrystalTowerListItem,
  type CrystalTowerListItemVo,
  MAX_OPENED_AT_ONCE,
} from './CrystalTowerListItem';
import { ScoreBar } from './ScoreBar';
import { ScoreIcons } from './ScoreIcons';

/** Crystals that were opened together. Their rewards are in the stores; the player has yet to see them. */
interface Opening {
  readonly rewards: RewardList;
  readonly count: number;
  readonly crystal: number;
}

const { EPropertyTypeDiamond, EPropertyTypeGold, EPropertyTypeCrystalTower: SCORE } = Currency;
/** Rewards that the reward screen leaves out, as other parts of the game show them. */
const hiddenRewards: readonly (readonly [type: number, code: number])[] = [
  [EntityType.EEntityTypeMoney, SCORE],
  [EntityType.EEntityTypeExp, Experience.EExpTypeSecondAchievement],
];
const firstOpened: Partial<Record<number, ReportType>> = {
  34200001: ReportType.FirstOpenGreenCrystal,
  34200002: ReportType.FirstOpenBlueCrystal,
};

/** Rows grow with the window between these heights. */
const [MIN_ROW_HEIGHT, MAX_ROW_HEIGHT] = [136, 196];
/** Space between two rows, and above and below all rows together. */
const [ROW_GAP, LIST_MARGIN] = [12, 16];

/** Where crystals are opened. A miner breaks them, and their score fills a bar towards the next gift. */
export class CrystalTowerMainView extends BaseView {
  override skinName = 'crystal_tower/prefabs/view/crystal_tower_main_view';
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    scoreCard: Node,
    crystal_scroll: ScrollView,
    crystal_list: ListView,
    beat_crystal_panel: Node,
    drift_parent: Node,
    block_panel: Node,
  });
  private readonly bar = new ScoreBar();
  private readonly breaking = new CrystalBreaking();
  private icons!: ScoreIcons;
  private readonly queue: Opening[] = [];
  private isOpen = false;
  /** Whether the reward screen is showing rewards of this screen. */
  private isShowing = false;

  override init(): void {
    const { scoreCard, beat_crystal_panel, drift_parent } = this.ui;
    this.bar.init(scoreCard);
    this.breaking.init(beat_crystal_panel);
    const score = EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeMoney, SCORE);
    this.icons = new ScoreIcons(drift_parent, () => score?.icon ?? '');
  }

  override initRunData(): void {
    this.isOpen = true;
    this.isShowing = false;
    this.stopAnimations();
  }

  override updateView(): void {
    const { resourceBar, crystal_list } = this.ui;
    const money = [EPropertyTypeDiamond, EPropertyTypeGold].map(
      (code) => [EntityType.EEntityTypeMoney, code, true] as const,
    );
    resourceBar.setData({ data: money });
    this.bar.updateView();
    const { openRewardCallback: rewardCallback } = this;
    const kinds = CrystalTowerLO.store.getValues();
    const crystals = kinds.map((cfg, index): CrystalTowerListItemVo => ({ cfg, index, rewardCallback }));
    crystal_list.setData(crystals);
    this.fitRows();
    if (!this.isHeld) this.timers.after(0.2, this.showOnlyKind);
    this.onRest();
  }

  override addEvents(): void {
    this.bar.show();
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, this.onRewardClosed);
    this.hear(this.ui.crystal_scroll.node, ScrollEvent.End, () => this.onRest());
    this.hear(this.ui.crystal_scroll.node, NodeEvent.SizeChanged, this.fitRows);
    this.hear(GuideModule.Ins, GuideModuleEventType.LockUpdate, this.holdList);
    this.hear(this.ui.block_panel, TouchType.TOUCH_END, () => this.breaking.finish());
  }

  override removeEvents(): void {
    this.bar.hide();
  }

  override onClose(): void {
    if (!this.isOpen) return;
    this.isOpen = false;
    AudioMgr.Ins.playSound(AudioConfig.UI_Switch);
    const unseen = this.queue.splice(0).slice(this.isShowing ? 1 : 0);
    this.isShowing = false;
    this.stopAnimations();
    if (!unseen.length) return;
    const entityList = new RewardList();
    for (const { rewards } of unseen) entityList.addList(rewards);
    UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList });
  }

  override destroy(): void {
    this.icons.destroy();
    super.destroy();
  }

  /** For the tutorial: the button that opens this kind of crystal. */
  getItemByCfgCode(code: number): Node | undefined {
    const { crystal_list } = this.ui;
    const index = CrystalTowerLO.store.getValues().findIndex((row) => row.code === code);
    return crystal_list.getItemByIndex(index)?.getComponent(CrystalTowerListItem)?.open_btn.node;
  }

  /** For the tutorial, which waits for the end of the animations. */
  get isPlayingAnimation(): boolean {
    return this.breaking.isOn || this.icons.isMoving;
  }

  /** Handles the rewards of opened crystals, also of those that were opened from the reward screen. */
  readonly openRewardCallback: CrystalsOpened = (rewards, count = 1, crystal = 0) => {
    if (!rewards) return;
    const node = firstOpened[crystal];
    if (node) SDKMgr.Ins.nodeRecord(node);
    const shownRewards = new RewardList();
    for (const entity of rewards.entites) {
      if (!hiddenRewards.some(([type, code]) => entity.type === type && entity.code === code))
        shownRewards.addEntity(entity);
    }
    const opening = { rewards: shownRewards, count, crystal };
    if (!this.isOpen) UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList: shownRewards });
    else if (this.isShowing) this.present(opening);
    else {
      this.queue.push(opening);
      if (this.queue.length === 1 && !this.isPlayingAnimation) this.dig(opening);
    }
  };

  private fitRows(): void {
    const { crystal_scroll, crystal_list } = this.ui;
    const rows = crystal_list.node.children;
    const share = (crystal_scroll.node.height - LIST_MARGIN + ROW_GAP) / rows.length - ROW_GAP;
    for (const row of rows) row.height = Mathf.clamp(share, MIN_ROW_HEIGHT, MAX_ROW_HEIGHT);
  }

  /** Whether the tutorial points at a row, so that the list must not scroll. */
  private get isHeld(): boolean {
    return GuideModule.Ins.isLock(GuideLockTypes.CrystalViewRoll);
  }

  private holdList(): void {
    this.ui.crystal_scroll.vertical = !this.isHeld;
  }

  /** Lets the tutorial look for its next step, once the screen has opened and nothing moves any more. */
  private onRest(): void {
    GuideModule.Ins.tiggerCheck();
    this.holdList();
  }

  /** Stops all animations, and lets the bar follow the score again. */
  private stopAnimations(): void {
    this.breaking.clear();
    this.icons.clear();
    this.ui.block_panel.active = false;
    this.bar.isHeld = false;
  }

  private dig(opening: Opening): void {
    const kinds = CrystalTowerLO.store.getValues();
    const kind = kinds.find(({ costs }) => costs.entites[0]?.code === opening.crystal);
    this.ui.block_panel.active = true;
    this.bar.isHeld = true;
    this.breaking.play(kind?.code ?? 1, () => this.reveal(opening));
  }

  private reveal({ count }: Opening): void {
    this.bar.isHeld = true;
    this.icons.fanOut(count, () => {
      if (this.breaking.root.active) this.breaking.fadeOut();
      this.showNext();
    });
  }

  private showNext(): void {
    const [next] = this.queue;
    if (next) this.present(next);
    else this.flyIn();
  }

  private present({ rewards, crystal }: Opening): void {
    this.isShowing = true;
    for (const reward of rewards.entites) GashaponModule.Ins.checkChipIsChangeHero(reward);
    const data = { entityList: rewards, mulConfig: this.repeatOf(crystal) };
    UIMgr.Ins.open(CommonRewardView, UILayerType.View, data);
  }

  /** Continues after the reward screen, unless that showed the rewards of another feature. */
  private onRewardClosed(): void {
    if (!this.isShowing) return;
    this.isShowing = false;
    this.queue.shift();
    // Delayed, as the reward screen is still closing.
    this.timers.after(0, this.showNext);
  }

  private flyIn(): void {
    const { bar, icons } = this;
    // From here on the player can open further crystals.
    this.ui.block_panel.active = false;
    const share = icons.count ? bar.shareOf(icons.count) : 0;
    icons.flyTo(
      bar.iconTarget,
      () => bar.add(share),
      () => {
        bar.isHeld = false;
        bar.updateView();
        const [next] = this.queue;
        if (next) {
          this.reveal(next);
          return;
        }
        this.stopAnimations();
        this.onRest();
      },
    );
  }

  /** Button of the reward screen that opens more crystals of the same kind. */
  private repeatOf(crystal: number): RewardRepeat {
    const owned = () =>
      Math.min(
        EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeItem, crystal)?.hasNum ?? 0,
        MAX_OPENED_AT_ONCE,
      );
    return {
      getTip1: () => i18n('确定'),
      getTip2: () => (owned() ? i18n('再开${0}次', owned()) : undefined),
      confirmHandle: (times) => {
        if (times > 1 && owned()) crystalRequests.open(crystal, owned(), this.openRewardCallback);
        else UIMgr.Ins.close(CommonRewardView);
      },
    };
  }

  /** Scrolls to the last kind of crystal if the player has no other. */
  private showOnlyKind(): void {
    const counts = CrystalTowerLO.store.getValues().map(({ costs }) => costs.entites[0]?.hasNum ?? 0);
    if (counts.findIndex((count) => count > 0) === counts.length - 1)
      this.ui.crystal_scroll.scrollToBottom(0.2);
  }
}
