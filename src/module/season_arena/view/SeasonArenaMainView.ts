import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { showDot } from '#framework/service/notice/showDot';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { CommonModule } from '#module/common/CommonModule';
import { NoticeType } from '#module/notice/NoticeType';
import { ServerArenaModule, ServerArenaModuleEventType } from '#module/serverArena/ServerArenaModule';
import { ServerArenaSubView } from '#module/serverArena/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { periodLeft, seasonLeft } from '../arenaHours';
import { SeasonArenaSubViewType } from '../SeasonArenaSubViewType';
import { LocalSeasonArenaSubView } from '../views';

export interface SeasonArenaMainData {
  /** Page that is shown first. */
  subViewType?: SeasonArenaSubViewType;
}

const { LocalArena, ServerArena } = SeasonArenaSubViewType;
const scenes = { [LocalArena]: 'season_arena/ui/kfjjc_bg_lan', [ServerArena]: 'season_arena/ui/kfjjc_bg_zi' };
/** Colours of a tab's clock, the same as those of the tab's name. */
const [CHOSEN_COLOR, OTHER_COLOR] = ['#6b3a10', '#a0703c'];

/** Screen of both arenas: that of the player's own server and, for its participants, that of all servers. */
export class SeasonArenaMainView extends BaseView<SeasonArenaMainData | undefined> {
  override skinName = 'season_arena/prefabs/view/season_arena_main_view';
  override isOpaque = true;
  private readonly ui = this.parts({
    bgImg: GameSprite,
    subViewContent: ViewStackComponent,
    tab_bar: TabBarComponent,
    tabBarTipsGroup: Node,
    countDownTimeTips0: Label,
    countDownTime0: Label,
    countDownTimeTips1: Label,
    countDownTime1: Label,
    orderPlace: Node,
    order_btn: GameButton,
    order_level: Label,
    closeBtn: GameButton,
  });
  private shown: SeasonArenaSubViewType | undefined;

  override init(): void {
    const { ui } = this;
    const tabs: TabItemData[] = [
      { index: LocalArena, text: i18n('竞技场'), notice: NoticeType.seasonArena },
      {
        index: ServerArena,
        text: i18n('跨服竞技场'),
        notice: NoticeType.ServerArena,
        noticeParams: { showNum: false },
      },
    ];
    ui.tab_bar.setData(tabs);
    ui.tab_bar.onItemSelectCallback = (index) => this.choose(index);
    const isReviewed = SDKMgr.Ins.getPerformConfig(PerformType.isiOSShenhe, 0) === 1;
    ui.tabBarTipsGroup.active = !isReviewed;
    ui.tab_bar.node.active = !isReviewed;
  }

  override sceneFor(data?: SeasonArenaMainData): string {
    return scenes[this.isServerArenaFor(data) ? ServerArena : LocalArena];
  }

  override updateView(data?: SeasonArenaMainData): void {
    ServerArenaModule.Ins.prepare();
    this.shown = undefined;
    this.ui.tab_bar.setIndex(this.isServerArenaFor(data) ? ServerArena : LocalArena);
    this.drawClocks();
    this.timers.every(1, this.drawClocks);
    this.drawPass();
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.closeBtn, () => CommonModule.Ins.switchMainState(Feature.Campaign, true));
    this.onTap(ui.order_btn, () => ActivityModule.Ins.openViewByCode(ActivityType.ModuleWarOrder));
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, this.drawPass);
    this.hear(ServerArenaModule.Ins, ServerArenaModuleEventType.inWarStateUpdate, this.leaveWar);
    showDot(this, NoticeType.ALL_ACTIVITY[ActivityType.ModuleWarOrder], ui.orderPlace, { scale: 0.6 });
  }

  override onClose(): void {
    this.shown = undefined;
  }

  /** Why the player can't open the arena of all servers now; undefined if the player can. */
  private get refusal(): string | undefined {
    const { allow, isOpen, ext } = UnlockMgr.Ins.getOpenInfo(Feature.ServerArena);
    if (!allow) return ext.tips ?? i18n('暂未开启');
    if (!isOpen) return i18n('跨服竞技场尚未开启，请等待');
    return ServerArenaModule.Ins.inWar ? undefined : ServerArenaModule.Ins.strangersTip;
  }

  /** Whether the screen is to open with the arena of all servers. */
  private isServerArenaFor(data: SeasonArenaMainData | undefined): boolean {
    return data?.subViewType === ServerArena && !this.refusal;
  }

  private choose(page: SeasonArenaSubViewType): void {
    const { ui, shown } = this;
    if (page === shown && !ui.subViewContent.isEmpty) return;
    const refusal = page === ServerArena ? this.refusal : undefined;
    if (refusal) {
      PopMgr.Ins.show(refusal);
      ui.tab_bar.setIndex(LocalArena);
      return;
    }
    this.shown = page;
    ui.subViewContent.open(page === ServerArena ? ServerArenaSubView : LocalSeasonArenaSubView);
    ui.bgImg.source = scenes[page];
    const clocks = [
      [ui.countDownTimeTips0, ui.countDownTime0],
      [ui.countDownTimeTips1, ui.countDownTime1],
    ];
    for (const [tab, labels] of clocks.entries()) {
      for (const { node } of labels) node.color = tab === page ? CHOSEN_COLOR : OTHER_COLOR;
    }
  }

  /** While the player looks at the arena of all servers, a new week may begin without them. */
  private leaveWar(): void {
    const { inWar, strangersTip } = ServerArenaModule.Ins;
    if (inWar !== false || this.shown !== ServerArena) return;
    PopMgr.Ins.show(strangersTip);
    this.ui.tab_bar.setIndex(LocalArena);
  }

  private drawClocks(): void {
    const { countDownTime0, countDownTimeTips1, countDownTime1 } = this.ui;
    const season = seasonLeft(Feature.SeasonArena);
    if (season !== undefined) countDownTime0.string = TimerManager.getFormatBySecond3(season);
    const period = periodLeft(Feature.ServerArena);
    if (!period) return;
    countDownTimeTips1.string = i18n(period.isOpen ? '赛季倒计时:' : '开启倒计时:');
    countDownTime1.string = TimerManager.getFormatBySecond3(period.left);
  }

  /** Shows the entrance to the arenas' pass, which is an activity. */
  private drawPass(): void {
    const { orderPlace, order_level } = this.ui;
    orderPlace.active = ActivityModule.Ins.isOpen(ActivityType.ModuleWarOrder);
    order_level.string = String(
      ActivityModule.Ins.lastData<{ level?: number }>(ActivityType.ModuleWarOrder)?.level ?? 0,
    );
  }
}
