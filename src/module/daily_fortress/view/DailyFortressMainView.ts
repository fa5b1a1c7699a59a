import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { constJson, constNumber } from '#config/constants';
import { DailyFortressChapterLO } from '#config/table/dungeons';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseView } from '#framework/view/base/BaseView';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { BattleFormationUtil } from '#module/formation/BattleFormationUtil';
import { BattleFormationComponent } from '#module/formation/items/BattleFormationComponent';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { ShopMgr } from '#module/shop/ShopMgr';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { DailyFortressEventType, DailyFortressModule } from '../DailyFortressModule';
import { ladderOf } from '../dreams';
import { isCardSold, triesByCard } from '../offerCard';

/** Item that gives a try; its icon stands beside the number of tries. */
const TICKET = 30000125;
const SCROLL_TIME = 0.4;
const SHOPKEEPER = 'shop/spine/shangdian_01/shangdian_01';

/** The dungeon of dreams: chapters as tabs, and the stages of the chosen one. */
export class DailyFortressMainView extends BaseView {
  override skinName = 'daily_fortress/prefabs/daily_fortress_main_view';
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    tab_list: ListView,
    stage_list: ScrollerListComponent,
    btn_close: GameButton,
    btn_help: GameButton,
    buyIcon: GameSprite,
    buyTimes: Label,
    btn_add: GameButton,
    go_shop_btn: GameButton,
    battleFormationComponent: BattleFormationComponent,
    npc_model: GameSpine,
  });
  private chapter: DailyFortressChapterLO | undefined;
  /** Code of the stage to which the list was scrolled last. */
  private scrolledStage = 0;

  override init(): void {
    const { ui } = this;
    ui.battleFormationComponent.moduleId = Feature.DailyFortress;
    ui.buyIcon.source = EntityDataLoader.Ins.iconOf({ type: EntityType.EEntityTypeItem, code: TICKET });
    ui.npc_model.source = SHOPKEEPER;
    ui.npc_model.play('daiji', true);
  }

  override initRunData(): void {
    this.showToday();
  }

  override addEvents(): void {
    const { ui } = this;
    const store = DailyFortressModule.Ins;
    this.onTap(ui.btn_close, () => CommonModule.Ins.switchMainState(Feature.Campaign, true));
    this.onTap(ui.btn_help, () => openRules(Feature.DailyFortress));
    this.onTap(ui.btn_add, () => store.openBuyTimeView());
    this.onTap(ui.go_shop_btn, () => ShopMgr.Ins.openByType({ shopType: ShopType.ShopTypeRefresh }));
    this.hear(ui.tab_list.node, ListEvent.ListItemTouched, this.choose);
    this.hear(store, DailyFortressEventType.NewDayInfoUpdate, this.showToday);
    this.hear(store, DailyFortressEventType.CTimesUpdate, this.showTries);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, this.showTries);
    this.hear(store, DailyFortressEventType.StageLUpdate, this.showStages);
  }

  /** Updates the screen after a won fight, or after the purchase of the card that gives more tries. */
  override onVisibleChange(): void {
    if (this.visible) this.showTries();
    if (this.visible && this.lastPassed !== this.scrolledStage) this.scrollToLastPassed(SCROLL_TIME);
  }

  override onClose(): void {
    DailyFortressModule.Ins.showAllRewards();
  }

  private get chapters(): DailyFortressChapterLO[] {
    return DailyFortressChapterLO.store.getValues();
  }

  private showToday(): void {
    const open = DailyFortressModule.Ins.openChapters;
    const { ui, chapters } = this;
    if (!this.chapter || !open.includes(this.chapter)) [this.chapter] = open;
    ui.tab_list.setData(chapters.map((cfg) => ({ cfg, unlock: open.includes(cfg) })));
    if (this.chapter) ui.tab_list.setItemSelect(chapters.indexOf(this.chapter), true);
    this.showStages();
    this.scrollToLastPassed();
    this.showTries();
    const resource = constJson<readonly [type: number, code: number]>('DailyFortressResourceBar');
    ui.resourceBar.setData({ data: resource.length ? [[...resource, false]] : [] });
    ui.battleFormationComponent.node.active = BattleFormationUtil.isTeamUnlock(1);
  }

  /** Also called for changes of activities: on a new day, the one that sells the card arrives after the dreams. */
  private showTries(): void {
    this.ui.btn_add.node.active = isCardSold();
    const maxTries = constNumber('DailyFortressDailyInitTimes') + triesByCard();
    this.ui.buyTimes.string = `${DailyFortressModule.Ins.cTimes}/${maxTries}`;
  }

  private showStages(): void {
    const { chapter } = this;
    const section = HangUpModule.Ins.section;
    const passed = DailyFortressModule.Ins.getPassStagesCodeByChapterCode(chapter?.code ?? 0);
    this.ui.stage_list.setData(chapter ? ladderOf(chapter, passed, section) : [], { keepPlace: true });
  }

  private choose(index: number): void {
    const { chapters, chapter } = this;
    if (chapters[index] === chapter) return;
    if (chapter) this.ui.tab_list.setItemSelect(chapters.indexOf(chapter), false);
    this.ui.tab_list.setItemSelect(index, true);
    this.chapter = chapters[index];
    this.showStages();
    this.scrollToLastPassed();
  }

  /** Code of the last passed stage of the chapter. */
  private get lastPassed(): number {
    return DailyFortressModule.Ins.getPassStagesCodeByChapterCode(this.chapter?.code ?? 0).at(-1) ?? 0;
  }

  /** Scrolls to the last passed stage, so that the next one shows below it. */
  private scrollToLastPassed(seconds = 0): void {
    this.scrolledStage = this.lastPassed;
    const place = [...(this.chapter?.stageL ?? [])].indexOf(this.scrolledStage);
    this.ui.stage_list.scrollToIndex(Math.max(0, place), seconds);
  }
}
