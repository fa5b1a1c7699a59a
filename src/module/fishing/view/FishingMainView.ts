import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { FishingGroundLO } from '#config/table/fishing';
import { TimerManager } from '#core/utils/time/TimerManager';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { SocketMgr } from '#extension/socket/SocketMgr';
import type { NoticePlace } from '#framework/service/notice/NoticeMgr';
import { showDot, showOwnDot } from '#framework/service/notice/showDot';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { ActivityModule } from '#module/activity/ActivityModule';
import { timeLeft } from '#module/activity/activityButtons';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { openRules } from '#module/common/openRules';
import { GMModule } from '#module/gm/GMModule';
import { NoticeType } from '#module/notice/NoticeType';
import { ShopMgr } from '#module/shop/ShopMgr';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { FishingGear, FishingOutcome } from '#proxy/proto/FishingProto';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { i18n } from '#runtime/i18n';
import { AnglerComponent, RodState } from '../component/AnglerComponent';
import { FishItemTweenComponent } from '../component/FishItemTweenComponent';
import { FishingEquipComponent } from '../component/FishingEquipComponent';
import { Drawer } from '../Drawer';
import { FishingEventType, FishingModule, FishingStatusType } from '../FishingModule';
import { waitsForPlayer } from '../fishingDots';
import { gearDots } from '../gearDots';
import {
  FishDetailView,
  FishingAttrDetailView,
  FishingBoxAttrView,
  FishingDailyTaskView,
  FishingEquipUpgradeView,
  FishingGroundView,
  FishingHandBookDetailView,
  FishingHostView,
} from '../views';

/** Place of the catch, from which the coins of a sale jump, and their number. */
const SALE_COINS = { from: { x: 0, y: -100 }, count: 5 };
/** Effect of a new angler level. */
const LEVEL_UP_EFFECT = 'ui_piaozi_yufushengjila';
const dotOnSlot: NoticePlace = { x: 33, y: 33, scale: 0.6 };
const dotOnShelf: NoticePlace = { x: 30, y: 33, scale: 0.6 };
const dotOnArrow: NoticePlace = { x: 48, y: 18, scale: 0.6 };

/** States of the rod while a cast is under way. */
const busyStates: ReadonlySet<RodState> = new Set([
  RodState.Attack,
  RodState.Wait,
  RodState.Hit,
  RodState.Pull,
]);

const open = (ref: ViewRef<unknown>) => UIMgr.Ins.open(ref, UILayerType.View);

/** The fishing scene: an otter on a raft, which fishes at the player's taps or automatically. */
export class FishingMainView extends ActivityBaseView<ActivityOpenData | undefined> {
  override skinName = 'fishing/prefabs/fishingMainView';
  override isOpaque = true;
  private readonly ui = this.parts({
    groundBg: GameSprite,
    fishingNode: GameButton,
    angler: AnglerComponent,
    gp_host_work: Node,
    btn_fishlevel: Node,
    sp_levelup: GameSpine,
    resourceBar: ResourceBarComponent,
    actTime: Node,
    lb_time: Label,
    equipPanel: Node,
    node_equip_content: Node,
    btn_open_equip: GameButton,
    equipArrow: Node,
    btn_all_attr: GameButton,
    node_task: Node,
    node_task_content: GameButton,
    btn_open_task: GameButton,
    taskArrow: Node,
    taskDot: GameSprite,
    fishingBox: GameButton,
    boxDot: GameSprite,
    btn_handbook: GameButton,
    btn_group: GameButton,
    btn_shop: GameButton,
    fishingBait: Node,
    btn_host: GameButton,
    hostRound: GameSprite,
    btn_host_set: GameButton,
    backBtn: GameButton,
    btn_debug: GameButton,
    debug_panel: Node,
    top: FishItemTweenComponent,
  });
  private readonly gear = this.parts({
    fishingEquip_rod: FishingEquipComponent,
    fishingEquip_hook: FishingEquipComponent,
    fishingEquip_line: FishingEquipComponent,
    fishingEquip_float: FishingEquipComponent,
  });
  private tackle!: Drawer;
  private orders!: Drawer;

  override init(): void {
    const { ui } = this;
    this.tackle = new Drawer(ui.equipPanel, ui.node_equip_content, ui.equipArrow, {
      axis: 'y',
      open: 449,
      folded: 635,
      openAngle: 270,
      foldedAngle: -270,
    });
    this.orders = new Drawer(ui.node_task, ui.node_task_content.node, ui.taskArrow, {
      axis: 'x',
      open: 246,
      folded: 465,
      openAngle: 0,
      foldedAngle: 180,
    });
    ui.btn_debug.node.active = Boolean(GMModule.Ins.checkOpen());
  }

  override sceneFor(): string | undefined {
    return FishingGroundLO.get(FishingModule.Ins.fishingInfo?.sceneId ?? 0)?.bg;
  }

  override initRunData(): void {
    this.tackle.reset(false);
    this.orders.reset(true);
    this.ui.debug_panel.active = false;
    FishingModule.Ins.hostToast = false;
    this.drawGear();
    this.drawHosting();
    this.resumeCast();
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.refresh();
    this.ui.resourceBar.setData({ data: [[EntityType.EEntityTypeMoney, Currency.EPropertyTypeFishGold]] });
    this.ui.actTime.active = timeLeft(ActivityModule.Ins.getActivityEndDt(this.code)) !== undefined;
    if (this.ui.actTime.active) this.decorateTimer(this.ui.lb_time);
  }

  override addEvents(): void {
    super.addEvents();
    const store = FishingModule.Ins;
    this.hear(store, FishingEventType.FishingInfoUpdate, this.refresh);
    this.hear(store, FishingEventType.FishEquipInfoUpdate, this.drawGear);
    this.hear(store, FishingEventType.FishingStatueUpdate, this.onStatus);
    this.hear(store, FishingEventType.FishingLevelInfoUpdate, this.showLevelUp);
    this.hear(store, FishingEventType.FishingHostChange, this.drawHosting);
    this.hear(store, FishingEventType.FishingSellResultUpdate, this.throwCoins);
    this.hearTaps();
    for (const [type, node, place] of this.dots) showDot(this, type, node, place);
    showOwnDot(this, NoticeType.FishingDailyTask, this.ui.taskDot);
    showOwnDot(this, NoticeType.FishingBoxProgressUpgrade1, this.ui.boxDot);
    this.ui.top.resetAddCoinPanel();
  }

  override removeEvents(): void {
    super.removeEvents();
    this.ui.top.clear();
    this.ui.sp_levelup.setCompleteListener(null);
  }

  override onBtnHelpTap(): void {
    openRules(Feature.Fishing);
  }

  private hearTaps(): void {
    const { ui } = this;
    this.onTap(ui.fishingNode, this.onWaterTap);
    this.onTap(ui.btn_host, this.onAutoTap);
    this.onTap(ui.btn_host_set, () => open(FishingHostView));
    this.onTap(ui.fishingBox, () => open(FishingBoxAttrView));
    this.onTap(ui.btn_handbook, () => open(FishingHandBookDetailView));
    this.onTap(ui.btn_group, () => open(FishingGroundView));
    this.onTap(ui.btn_shop, () => ShopMgr.Ins.openByType({ shopType: ShopType.ShopTypeBait }));
    this.onTap(ui.node_task_content, () => open(FishingDailyTaskView));
    this.onTap(ui.btn_open_task, () => this.orders.toggle());
    this.onTap(ui.btn_open_equip, () => this.tackle.toggle());
    this.onTap(ui.btn_all_attr, () => open(FishingAttrDetailView));
    this.onTap(ui.backBtn, () => this.close());
    this.onTap(ui.btn_debug, () => {
      ui.debug_panel.active = !ui.debug_panel.active;
    });
    for (const [slot, type] of this.slots) {
      const button = slot.node.getComponent(GameButton);
      if (button)
        this.onTap(button, () => UIMgr.Ins.open(FishingEquipUpgradeView, UILayerType.View, { type }));
    }
  }

  private get slots() {
    const { gear } = this;
    return [
      [gear.fishingEquip_rod, FishingGear.Rod],
      [gear.fishingEquip_hook, FishingGear.Hook],
      [gear.fishingEquip_line, FishingGear.Line],
      [gear.fishingEquip_float, FishingGear.Float],
    ] as const;
  }

  private get dots() {
    const { ui, gear } = this;
    return [
      [NoticeType.FishingRodTask, gear.fishingEquip_rod.node, dotOnSlot],
      [NoticeType.FishingHookTask, gear.fishingEquip_hook.node, dotOnSlot],
      [NoticeType.FishingLineTask, gear.fishingEquip_line.node, dotOnSlot],
      [NoticeType.FishingFloatTask, gear.fishingEquip_float.node, dotOnSlot],
      // While the tackle panel is folded, its arrow shows the dots.
      ...[...gearDots.keys()].map((type) => [type, ui.btn_open_equip.node, dotOnArrow] as const),
      [NoticeType.FishingLevelUpgrade, ui.btn_fishlevel, { x: 180, y: 26, scale: 0.8 }],
      [NoticeType.FishingNewBait, ui.fishingBait, { x: 50, y: 40, scale: 0.8 }],
      [NoticeType.FishingNewGround, ui.btn_group.node, dotOnShelf],
      [NoticeType.FishingHandBookEntranceNew, ui.btn_handbook.node, dotOnShelf],
    ] as const;
  }

  // --- what the store holds ---

  private refresh(): void {
    const store = FishingModule.Ins;
    const info = store.fishingInfo;
    if (!info) {
      store.requestInfo();
      return;
    }
    const { groundBg, angler } = this.ui;
    groundBg.source = this.sceneFor() ?? '';
    // During a cast, the cast's own events decide what is shown.
    if (store.waitingFishing) return;
    const fish = store.currentfish;
    angler.catch = fish?.uuid ? fish.code : 0;
    if (waitsForPlayer(store)) angler.state = RodState.SuccessIdel;
  }

  private drawGear(): void {
    for (const [slot, type] of this.slots) {
      slot.data = FishingModule.Ins.getFishEquipInfoByType(type)?.code ?? 0;
    }
  }

  private drawHosting(): void {
    const { hostFishing } = FishingModule.Ins;
    this.ui.gp_host_work.active = hostFishing;
    this.ui.hostRound.source = `fishing/ui/dy_icon_${hostFishing ? 'tuoguangzz' : 'tuoguanwgz'}`;
  }

  private showLevelUp(): void {
    const { sp_levelup } = this.ui;
    sp_levelup.source = `fishing/spine/${LEVEL_UP_EFFECT}/${LEVEL_UP_EFFECT}`;
    sp_levelup.node.opacity = 255;
    sp_levelup.playOnce(LEVEL_UP_EFFECT, () => {
      sp_levelup.node.opacity = 0;
    });
    AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
  }

  private throwCoins(reward: SClientReward_GameDef_S2C): void {
    const first = EntityDataParser.Ins.getRewardFromSClientReward(reward)?.rewardList.entites.get(0);
    if (first) this.ui.top.playCoin(first.icon, SALE_COINS.from, SALE_COINS.count, first.num);
  }

  // --- the cast ---

  /** Picks up the animation of a cast that began before the scene was opened. */
  private resumeCast(): void {
    const store = FishingModule.Ins;
    const { angler } = this.ui;
    if (!store.waitingFishing) angler.state = RodState.Idle;
    else if (!store.fishingRes) return;
    else if (store.waitTimeDt > TimerManager.getServerTime()) this.play();
    else angler.state = RodState.Hit;
  }

  /** Loads the catch's model and its panel during the wait, so that they show without delay. */
  private prepareCatch(): void {
    this.ui.angler.preloadCatch(FishingModule.Ins.fishingRes?.fishingInfo?.fish?.code ?? 0);
    // If this fails, the panel loads when it opens.
    FishDetailView.load().catch(() => {});
    ResourceManager.sInstance.preload('fishing/prefabs/fishDetailView', PrefabAsset);
  }

  private play(): void {
    this.ui.angler.state = RodState.Attack;
    this.prepareCatch();
    this.timers.after(FishingModule.Ins.waitTimeDt - TimerManager.getServerTime(), this.showBite);
  }

  private showBite(): void {
    this.ui.angler.state = RodState.Hit;
  }

  private onStatus(status: FishingStatusType): void {
    const { angler } = this.ui;
    if (status === FishingStatusType.Start) this.play();
    else if (status === FishingStatusType.Result) this.showResult();
    else {
      this.timers.stop(this.showBite);
      // The cast was cancelled, so no result follows.
      if (busyStates.has(angler.state)) angler.state = RodState.Idle;
      this.refresh();
    }
  }

  private showResult(): void {
    const reply = FishingModule.Ins.fishingRes;
    const { angler } = this.ui;
    if (!reply) return;
    this.timers.stop(this.showBite);
    if (reply.result === FishingOutcome.Success) {
      angler.catch = reply.fishingInfo?.fish?.code ?? 0;
      angler.state = RodState.Success;
    } else {
      const isBroken = reply.result === FishingOutcome.Break;
      angler.state = isBroken ? RodState.BreakLine : RodState.RunAway;
      PopMgr.Ins.addMidMsg(i18n(isBroken ? '鱼线断了' : '鱼逃跑了'));
    }
  }

  private onWaterTap(): void {
    const store = FishingModule.Ins;
    store.hostFishing = false;
    if (store.waitingFishing) {
      // Until the answer has come, the player sees no line in the water.
      if (!store.fishingRes) SocketMgr.Ins.unknownResults.tellTapper();
      return;
    }
    if (!store.mustDecide) store.startFishing();
    // Without a connection, a catch that has just been sold still seems to wait.
    else if (!SocketMgr.Ins.tellIfOffline()) store.openCurrenFishDetailView();
  }

  private onAutoTap(): void {
    const store = FishingModule.Ins;
    if (store.hostFishing) store.hostFishing = false;
    else if (store.mustDecide) PopMgr.Ins.addMidMsg(i18n('请先处理当前渔获'));
    else {
      store.hostFishing = true;
      if (!store.waitingFishing) store.startFishing();
    }
  }
}
