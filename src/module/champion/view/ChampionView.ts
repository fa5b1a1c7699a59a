import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ChampionLO } from '#config/table/dungeons';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node, NodeEvent } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { showDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { PopMgr } from '#framework/view/PopMgr';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { CommonBuyTimesPanel } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { SummonerModule, SummonerModuleEventType } from '#module/summoner/SummonerModule';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { floorOrder } from '#rules/activities/warOrders';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { ChampionModule, ChampionModuleEventType } from '../ChampionModule';
import { TowerMapComp } from '../items/TowerMapComp';
import { showFloor } from '../showFloor';
import { type Tower, towerOf } from '../towerPlan';
import { TowerStage } from './TowerStage';

/** Item that buys a try. */
const TICKET = { type: EntityType.EEntityTypeItem, code: 30000123, num: 1 };
const FADE_TIME = 0.2;

/** The tower, with the summoner on the floor to fight for. */
export class ChampionView extends BaseView {
  override skinName = 'champion/prefabs/championView';
  override isOpaque = true;
  private readonly ui = this.parts({
    sl_root: Node,
    towerContent: ScrollerListComponent,
    playerModel: RoleSpine,
    puffs: Node,
    controls: Node,
    blockNode: Node,
    towerMap: TowerMapComp,
    orderPlace: Node,
    btn_order: GameButton,
    btn_rank: GameButton,
    btn_help: GameButton,
    btn_close: GameButton,
    btn_add: GameButton,
    buyIcon: GameSprite,
    buyTimes: Label,
    timeTipGroup: Node,
    lb_recover: TimerComponent,
    prize: Node,
    prizeList: ListView,
    news: Node,
    newsChest: GameSprite,
    newsTitle: Label,
    newsHint: Node,
    challengeBtn: ColorCostBtnComponent,
  });
  private stage!: TowerStage;
  /** The tower that is shown, and the floor where the summoner stands. */
  private tower: Tower = { first: 1, last: 1 };
  private floor = 0;
  private fading: Tween<Node> | undefined;

  override init(): void {
    const { sl_root: place, towerContent: list, playerModel: figure, puffs } = this.ui;
    this.stage = new TowerStage({ place, list, figure, puffs }, (on) => this.setBusy(on));
    this.ui.buyIcon.source = this.ticketIcon;
  }

  override updateView(): void {
    this.showSummoner();
    this.showTower();
    this.showControls();
  }

  override addEvents(): void {
    const { ui } = this;
    const store = ChampionModule.Ins;
    this.onTap(ui.btn_close, () => CommonModule.Ins.switchMainState(Feature.Campaign, true));
    this.onTap(ui.btn_rank, () =>
      UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName: 'ChampionRank' }),
    );
    this.onTap(ui.btn_help, () => openRules(Feature.Champion));
    this.onTap(ui.btn_order, this.onPass);
    this.onTap(ui.btn_add, this.offerTries);
    this.onTap(ui.challengeBtn, this.onChallenge);
    this.hear(store, ChampionModuleEventType.ChampionInfoUpdate, this.onInfo);
    this.hear(store, ChampionModuleEventType.BusyUpdate, this.showControls);
    this.hear(store, ChampionModuleEventType.ShowNextTower, this.onNextTower);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.showSummoner);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, (code) => {
      if (code === ActivityType.ChampionWarOrder) this.showPass();
    });
    this.hear(ui.towerContent.node, NodeEvent.SizeChanged, () => {
      if (this.floor) this.stage.keepInSight(this.floor);
    });
    showDot(this, NoticeType.ALL_ACTIVITY[ActivityType.ChampionWarOrder], ui.orderPlace, { scale: 0.6 });
  }

  /** After a won fight, the summoner climbs to the next floor. */
  override onVisibleChange(): void {
    const { passedFloors } = ChampionModule.Ins;
    if (!this.visible || !this.floor || passedFloors < this.floor) return;
    if (this.shownTower.last !== this.tower.last) {
      this.showTower();
      return;
    }
    this.floor = passedFloors + 1;
    this.stage.refresh();
    this.stage.climb(this.floor);
  }

  override onClose(): void {
    this.stage.stop();
    this.ui.lb_recover.stopTimer();
    this.floor = 0;
  }

  private get ticketIcon(): string {
    return EntityDataLoader.Ins.iconOf(TICKET);
  }

  private onInfo(): void {
    const store = ChampionModule.Ins;
    this.showControls();
    // After a fight `onVisibleChange` shows the change; after a chest `onNextTower` does.
    if (!this.visible || store.isNextTowerDue) return;
    if (this.floor !== store.passedFloors + 1) this.showTower();
  }

  private onNextTower(): void {
    const store = ChampionModule.Ins;
    this.floor = store.passedFloors + 1;
    if (store.isPassAllFloor || !this.visible) {
      this.showTower();
      this.showControls();
      return;
    }
    this.tower = towerOf(this.floor);
    this.stage.leap(this.tower);
    this.showControls();
  }

  /** The tower with the floor to fight for, or with a chest that is still to be opened. */
  private get shownTower(): Tower {
    const { passedFloors, obstacle } = ChampionModule.Ins;
    return towerOf(obstacle ? passedFloors : passedFloors + 1);
  }

  private showTower(): void {
    if (!ChampionModule.Ins.championInfo) return;
    this.floor = ChampionModule.Ins.passedFloors + 1;
    this.tower = this.shownTower;
    this.stage.show(this.tower, this.floor);
    this.ui.towerMap.data = this.tower;
  }

  private showSummoner(): void {
    const { playerModel } = this.ui;
    playerModel.qualityLevel = SummonerUtils.getSummonerModelQuality();
    playerModel.source = SummonerUtils.getSummonerSkinPath();
  }

  // --- buttons, tries and rewards ---

  private showControls(): void {
    const { ui } = this;
    const store = ChampionModule.Ins;
    ui.towerMap.data = this.tower;
    const tries = `${store.triesLeft}/${store.maxChallengeCount}`;
    ui.buyTimes.string = tries;
    const wait = store.championInfo && store.triesLeft < store.maxChallengeCount ? store.untilNextTry : -1;
    ui.timeTipGroup.active = wait >= 0;
    ui.lb_recover.startTimer(wait, () => {
      ui.timeTipGroup.active = false;
    });
    this.showPass();
    ui.challengeBtn.writeCost(this.ticketIcon, tries);
    // The rest keeps showing the old tower until the next one appears.
    if (store.isNextTowerDue) return;
    const { obstacle } = store;
    UIUtils.setGrey(ui.challengeBtn.node, obstacle !== '' || store.isBusy);
    NoticeMgr.Ins.setNoticeImg(ui.challengeBtn.node, !obstacle && store.hasNews);
    ui.prize.active = !obstacle;
    ui.news.active = obstacle !== '';
    if (obstacle) {
      const hasChest = store.checkCurLayerCanGet();
      const name = ChampionLO.get(store.passedFloors)?.towerName ?? '';
      ui.newsChest.source = hasChest ? 'thing/chest' : 'thing/chest_open';
      ui.newsTitle.string = hasChest ? i18n('${0}通关！', name) : obstacle;
      ui.newsHint.active = hasChest;
    } else {
      const prizes = readJson(ChampionLO.get(store.passedFloors + 1)?.passReward);
      ui.prizeList.setData(prizes);
    }
  }

  /** Hides the controls and blocks touches while the summoner climbs or leaps. */
  private setBusy(on: boolean): void {
    const { blockNode, controls } = this.ui;
    if (blockNode.active === on) return;
    blockNode.active = on;
    this.fading?.stop();
    this.fading = tween(controls)
      .to(FADE_TIME, { opacity: on ? 0 : 255 })
      .start();
  }

  // --- the next fight ---

  private onChallenge(): void {
    const store = ChampionModule.Ins;
    const floor = ChampionLO.get(store.passedFloors + 1);
    if (store.mustWait() || !store.championInfo) return;
    if (store.obstacle) PopMgr.Ins.show(store.obstacle);
    else if (store.triesLeft <= 0) this.offerTries();
    else if (floor) {
      showFloor(floor, {
        rewardTitle: i18n('本关奖励'),
        isShowFormationBtn: true,
        formationModuleId: Feature.Champion,
        challengeBtnInfo: { costIcon: this.ticketIcon, costTxt: this.ui.buyTimes.string },
        challengeCB: () => store.challenge(),
      });
    }
  }

  private offerTries(): void {
    const store = ChampionModule.Ins;
    if (store.mustWait() || !store.championInfo) return;
    if (store.isPassAllFloor) {
      PopMgr.Ins.show(i18n('已通关所有塔'));
      return;
    }
    UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
      moduleId: Feature.Champion,
      get hasBuyNum() {
        return store.championInfo?.challengeInfo?.buyCount ?? 0;
      },
      itemCfg: TICKET,
      buyCB: (num) => store.buyTries(num),
    });
  }

  // --- the tower's pass, an activity ---

  /** Number of passed floors that open the pass. */
  private get passOpensAt(): number | undefined {
    const [order] = floorOrder.config(ActivityModule.Ins.lastInfo(ActivityType.ChampionWarOrder)?.config);
    return order?.opensAt;
  }

  private showPass(): void {
    const { passOpensAt: floors } = this;
    const isComing = floors !== undefined && ChampionModule.Ins.passedFloors < floors;
    this.ui.orderPlace.active = ActivityModule.Ins.isOpen(ActivityType.ChampionWarOrder) || isComing;
  }

  private onPass(): void {
    const floors = this.passOpensAt ?? 0;
    if (ChampionModule.Ins.passedFloors < floors) PopMgr.Ins.show(i18n('通关${0}层解锁', floors));
    else ActivityModule.Ins.openViewByCode(ActivityType.ChampionWarOrder);
  }
}
