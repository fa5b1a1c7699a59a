import { constJson } from '#config/constants';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { openRules } from '#module/common/openRules';
import { Feature } from '#proxy/proto/CommonProto';
import type { GetRankByAreaIdR_Qualifying_S2C } from '#proxy/proto/QualifyingProto';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import type { Honoured } from '../items/honoured';
import { QualifyHonourRankViewTopItem } from '../items/QualifyHonourRankViewTopItem';
import { QualifyingModule, QualifyingModuleEventType } from '../QualifyingModule';
import { QualifyingMainView } from '../views';

export interface HonourHallData {
  /** Area that is shown first. */
  area?: number;
}

const NO_AREA = -1;
/** Number of players on the podium. */
const PODIUM_SIZE = 3;
/** Distance from one tab to the next. */
const TAB_DISTANCE = 137;

/** The rankings of all areas, in which the player can praise others. */
export class QualifyHonourRankView extends BaseView<HonourHallData | undefined> {
  override skinName = 'qualifying/prefabs/qualifyHonourRankView';
  override isOpaque = true;
  private readonly ui = this.parts({
    firstNode: QualifyHonourRankViewTopItem,
    secondNode: QualifyHonourRankViewTopItem,
    thirdNode: QualifyHonourRankViewTopItem,
    rankList: ScrollerListComponent,
    closeBtn: GameButton,
    btn_help: GameButton,
    tabBarScrollView: ScrollView,
    tabBar: TabBarComponent,
    lastBtn: GameButton,
    nextBtn: GameButton,
    addLb_tips: Label,
  });
  private area = NO_AREA;
  private areas = 0;
  /** All players of the shown ranking. */
  private shown: Honoured[] = [];

  override init(): void {
    this.ui.tabBar.onItemSelectCallback = (area) => this.showArea(area);
  }

  override updateView(data?: HonourHallData): void {
    this.showAllowance();
    this.makeTabs();
    // Without data, the screen shows its present area again.
    const area = data?.area || (this.area > 0 ? this.area : 1);
    this.area = NO_AREA;
    this.choose(Mathf.clamp(area, 1, Math.max(1, this.areas)));
  }

  override addEvents(): void {
    const { ui } = this;
    const store = QualifyingModule.Ins;
    this.onTap(ui.closeBtn, () => {
      UIMgr.Ins.open(QualifyingMainView, UILayerType.FullScreen);
      this.close();
    });
    this.onTap(ui.btn_help, () => openRules(Feature.Qualifying));
    this.onTap(ui.lastBtn, () => this.area > 1 && this.choose(this.area - 1));
    this.onTap(ui.nextBtn, () => this.area < this.areas && this.choose(this.area + 1));
    this.hear(store, QualifyingModuleEventType.QualifyingAreaRankDataReturn, this.onRanks);
    this.hear(store, QualifyingModuleEventType.AddInfoProxy, this.onPraised);
    // The store sets the number of areas right after this event, so the update waits a frame.
    this.hear(store, QualifyingModuleEventType.InfoUpdate, () => this.timers.after(0, this.onInfo));
  }

  override onClose(): void {
    this.area = NO_AREA;
  }

  private onInfo(): void {
    if (this.area === NO_AREA) return;
    if (QualifyingModule.Ins.qualifyingAreaTotalNum !== this.areas) this.updateView();
    else {
      this.showAllowance();
      // On a new day the player can praise everyone again.
      this.askForRanks();
    }
  }

  private makeTabs(): void {
    const { qualifyingAreaTotalNum: areas } = QualifyingModule.Ins;
    if (areas === this.areas) return;
    this.areas = areas;
    this.ui.tabBar.setData(
      Array.from({ length: areas }, (_, i) => ({
        index: i + 1,
        text: i18n('第${0}赛区', i + 1),
        icon: 'qualifying/ui/honourRank/pw_btn_anniu2',
      })),
    );
  }

  private choose(area: number): void {
    this.ui.tabBar.setIndex(area);
    this.ui.tabBarScrollView.scrollToOffset({ x: TAB_DISTANCE * (area - 1), y: 0 });
  }

  private showArea(area: number): void {
    if (area === this.area) return;
    this.area = area;
    this.clear();
    this.ui.lastBtn.node.active = area > 1;
    this.ui.nextBtn.node.active = area < this.areas;
    // Deferred, as a cached ranking is dispatched at once, and an opening screen has no listeners yet.
    this.timers.after(0, this.askForRanks);
  }

  private askForRanks(): void {
    if (this.area !== NO_AREA) QualifyingModule.Ins.getQualifyingAreaRankData(this.area);
  }

  private clear(): void {
    this.shown = [];
    for (const card of this.cards) card.data = { isLoading: true };
    this.ui.rankList.clearForLoading();
  }

  private get cards(): QualifyHonourRankViewTopItem[] {
    const { firstNode, secondNode, thirdNode } = this.ui;
    return [firstNode, secondNode, thirdNode];
  }

  /** Players below the podium. */
  private get others(): Honoured[] {
    return this.shown.filter(({ rankData }) => rankData.rank > PODIUM_SIZE);
  }

  private onRanks(area: number, reply: GetRankByAreaIdR_Qualifying_S2C): void {
    if (area !== this.area) return;
    for (const card of this.cards) card.data = {};
    const ranks = [...reply.ranks].filter(({ rank }) => rank);
    if (!ranks.length) PopMgr.Ins.show(i18n('荣耀殿堂暂无排名数据'));
    this.shown = ranks.map((rankData) => {
      const playerId = rankData.playerBaseInfo?.playerId ?? 0;
      return {
        alterOptiId: playerId,
        rankData,
        clickFun: (player) => this.praise(player),
        isAdd: QualifyingModule.Ins.checkHasAddPlayerById(playerId),
        addNum: reply.rankThumbsUpRecordMap.get(playerId) ?? 0,
      };
    });
    for (const player of this.shown) {
      const card = this.cards[player.rankData.rank - 1];
      if (card) card.data = player;
    }
    this.ui.rankList.setData(this.others, { keepPlace: true });
  }

  // --- praise ---

  private get allowance(): { limit: number; left: number } {
    const [limit = 0] = constJson<readonly number[]>('QualifyingThumbsUp');
    return { limit, left: limit - QualifyingModule.Ins.getAddNum() };
  }

  private showAllowance(): void {
    const { limit, left } = this.allowance;
    this.ui.addLb_tips.string = i18n('今日可点赞次数：${0}', `${left}/${limit}`);
  }

  private praise({ isAdd, rankData }: Honoured): void {
    const playerId = rankData.playerBaseInfo?.playerId;
    if (QualifyingModule.Ins.requestedPraises >= this.allowance.limit)
      PopMgr.Ins.show(i18n('今天点赞次数已用完，请明天再来'));
    else if (isAdd) PopMgr.Ins.show(i18n('今天已经点赞过该玩家啦，请明天再来'));
    else if (playerId) QualifyingModule.Ins.praise(playerId, this.area);
  }

  private onPraised(counts: { getKeys(): number[]; get(id: number): number | undefined } | undefined): void {
    this.showAllowance();
    const [playerId] = counts?.getKeys() ?? [];
    const player = this.shown.find(({ rankData }) => rankData.playerBaseInfo?.playerId === playerId);
    if (!player || playerId === undefined) return;
    player.isAdd = true;
    player.addNum = counts?.get(playerId) ?? player.addNum;
    const card = this.cards[player.rankData.rank - 1];
    if (card) card.data = player;
    else this.ui.rankList.updateItem(this.others.indexOf(player), player);
  }
}
