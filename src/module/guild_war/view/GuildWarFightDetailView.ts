import { Label } from '#engine/text/Label';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { GuildBasePanel } from '#module/guild/view/GuildBasePanel';
import type {
  BattleRecord_GuildWar_S2C,
  RouteBattleRecord_GuildWar_S2C,
  WarGuildEntity_GuildWar_S2C,
} from '#proxy/proto/GuildWarProto';
import { i18n } from '#runtime/i18n';
import { isOurs } from '../duelPoints';
import { GuildWarModule } from '../GuildWarModule';
import type { GuildWarFightDetailInfoItemVo } from '../items/GuildWarFightDetailInfoItem';
import { GuildWarFightDetailResultItem } from '../items/GuildWarFightDetailResultItem';
import { RouteType } from '../types/GuildWarType';
import { warNow } from '../WarTimes';

export interface GuildWarFightDetailViewVo {
  readonly records: Iterable<RouteBattleRecord_GuildWar_S2C>;
  readonly leftGuildId: number;
  /** Undefined if there was no opponent. */
  readonly rightGuildId?: number;
  /** Numbers of teams still waiting on each road, counted by the server. */
  readonly leftNums_l?: ArrayLike<number>;
  readonly leftNums_r?: ArrayLike<number>;
  /** Whether the waiting teams are counted here, for the battle of the current round. */
  readonly isNeedCal: boolean;
  readonly isShowLeftNum: boolean;
  readonly round: number;
}

const TABS = ['上路战况', '中路战况', '下路战况'];
/** The list's place without and with the road's result above it. Red dots and rings need 8 more on each side. */
const FULL_LIST = { y: 357 + 8, height: 728 + 16 };
const SHORT_LIST = { y: 150 + 8, height: 521 + 16 };

const placedOn = (side: WarGuildEntity_GuildWar_S2C | undefined, route: RouteType): number =>
  side?.routes.find(({ index }) => index === route)?.entities.length ?? 0;

/** The duels of a match by road; those to come are hidden. */
export class GuildWarFightDetailView extends GuildBasePanel<GuildWarFightDetailViewVo> {
  override skinName = 'guild_war/prefabs/view/guild_war_fight_detail_view';
  private readonly ui = this.parts({
    fight_list: ScrollerListComponent,
    route_tab_bar: TabBarComponent,
    result_item: GuildWarFightDetailResultItem,
    remain_team_lb_l: Label,
    remain_team_lb_r: Label,
  });
  private data: GuildWarFightDetailViewVo | undefined;
  private route: RouteType | undefined;

  override init(): void {
    this.ui.route_tab_bar.setData(TABS.map((text, index) => ({ index, text: i18n(text) })));
    this.ui.route_tab_bar.onItemSelectCallback = (index) => this.choose(index + 1);
  }

  override initRunData(data: GuildWarFightDetailViewVo): void {
    this.data = data;
    this.route = undefined;
    this.ui.route_tab_bar.setIndex(RouteType.Top - 1);
  }

  override onClose(): void {
    this.data = undefined;
    this.route = undefined;
  }

  private choose(route: RouteType): void {
    if (route === this.route || !this.data) return;
    this.route = route;
    this.fill(this.data, route);
  }

  private fill(data: GuildWarFightDetailViewVo, route: RouteType): void {
    const { ui } = this;
    const recordInfo = [...data.records].find(({ index }) => index === route);
    const duels = [...(recordInfo?.records ?? [])];
    const shown = duels.filter(({ battleDt }) => battleDt <= warNow());
    const store = GuildWarModule.Ins;
    const rows = shown.toReversed().map(
      (info): GuildWarFightDetailInfoItemVo => ({
        info,
        challengerBaseInfo: store.getBaseInfo(info.challenger),
        beChallengerBaseInfo: store.getBaseInfo(info.beChallenger),
      }),
    );
    ui.fight_list.setData(rows);
    const isDecided = recordInfo !== undefined && shown.length === duels.length;
    ui.result_item.node.opacity = isDecided ? 255 : 0;
    Object.assign(ui.fight_list.node, isDecided ? SHORT_LIST : FULL_LIST);
    if (isDecided) {
      const { leftGuildId, rightGuildId } = data;
      ui.result_item.data = { recordInfo, leftGuildId, rightGuildId };
    }
    this.showWaiting(data, route, shown);
  }

  private showWaiting(
    data: GuildWarFightDetailViewVo,
    route: RouteType,
    fought: readonly BattleRecord_GuildWar_S2C[],
  ): void {
    const { remain_team_lb_l, remain_team_lb_r } = this.ui;
    const counts = data.isNeedCal
      ? this.countWaiting(route, fought)
      : [data.leftNums_l?.[route - 1] ?? 0, data.leftNums_r?.[route - 1] ?? 0];
    if (data.isShowLeftNum && counts.some((count) => count < 0)) {
      PopMgr.Ins.show(i18n('数据缺失，请重新打开界面'));
      this.close();
      return;
    }
    for (const [i, label] of [remain_team_lb_l, remain_team_lb_r].entries()) {
      label.string = data.isShowLeftNum ? i18n('待战队伍\n（${0}人）', counts[i]) : '';
      if (label.node.parent) label.node.parent.active = data.isShowLeftNum;
    }
  }

  private countWaiting(route: RouteType, fought: readonly BattleRecord_GuildWar_S2C[]): number[] {
    const { self, opponent } = GuildWarModule.Ins;
    const [ours, theirs] = [new Set<number>(), new Set<number>()];
    for (const { challenger, beChallenger } of fought) {
      const isChallenger = isOurs(challenger);
      ours.add(isChallenger ? challenger : beChallenger);
      theirs.add(isChallenger ? beChallenger : challenger);
    }
    return [placedOn(self, route) - ours.size, placedOn(opponent, route) - theirs.size];
  }
}
