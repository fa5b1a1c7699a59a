import { constNumber } from '#config/constants';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildBasePanel } from '#module/guild/view/GuildBasePanel';
import type { RouteInfo_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import type { GuildWarRouteInfoItem } from '../items/GuildWarRouteInfoItem';
import type { GuildWarRouteInfoItemVo, RouteMemberRow } from '../types/GuildWarEventType';
import { ROUTES, RouteType } from '../types/GuildWarType';
import { warRequests } from '../warRequests';

export interface GuildWarRouteInfoViewVo {
  readonly routeInfo: RouteInfo_GuildWar_S2C;
}

const titles: Readonly<Record<number, string>> = {
  [RouteType.Top]: '上路战况',
  [RouteType.Mid]: '中路战况',
  [RouteType.Bot]: '下路战况',
};
const OperationName: Readonly<Record<RouteType, string>> = {
  [RouteType.Top]: '派往上路',
  [RouteType.Mid]: '派往中路',
  [RouteType.Bot]: '派往下路',
};
/** Distance from a row's button down to its menu, and height of the menu. */
const [MENU_GAP, MENU_HEIGHT] = [30, 200];

/** The members on one of the guild's roads, in the order in which they fight. */
export class GuildWarRouteInfoView extends GuildBasePanel<GuildWarRouteInfoViewVo> {
  override skinName = 'guild_war/prefabs/view/guild_war_route_info_view';
  private readonly ui = this.parts({
    title: Label,
    team_num_lb: Label,
    team_list: ScrollerListComponent,
    operateGp: ListView,
    maskPanel: GameButton,
  });
  private route = 0;

  override initRunData({ routeInfo }: GuildWarRouteInfoViewVo): void {
    this.route = routeInfo.index;
    this.closeMenu();
    this.ui.team_list.setData([]);
    this.fill(routeInfo);
  }

  override addEvents(): void {
    const store = GuildWarModule.Ins;
    this.onTap(this.ui.maskPanel, this.closeMenu);
    this.hear(store, GuildWarEventType.SelectChangeRouteOperateBtn, this.openMenu);
    this.hear(store, GuildWarEventType.SelfGuildInfoUpdate, () =>
      this.fill(store.getMyRouteInfoByRouteIndex(this.route)),
    );
  }

  private fill(routeInfo: RouteInfo_GuildWar_S2C | undefined): void {
    const { ui, route } = this;
    const entities = [...(routeInfo?.entities ?? [])];
    ui.title.string = i18n(titles[route] ?? '');
    ui.team_list.setData(
      entities.map(
        (entityInfo, i): GuildWarRouteInfoItemVo => ({
          alterOptiId: entityInfo.baseInfo?.playerId,
          index: i + 1,
          routeIndex: route,
          entityInfo,
        }),
      ),
      { keepPlace: true },
    );
    ui.team_num_lb.string = `${entities.length} / ${constNumber('GuildWarRoutePlayerLimit')}`;
  }

  /** Opens the menu that sends a member to another road. */
  private openMenu(row: RouteMemberRow): void {
    const { operateGp, maskPanel } = this.ui;
    const playerId = row.data?.entityInfo.baseInfo?.playerId;
    if (operateGp.node.active || !playerId) {
      this.closeMenu();
      return;
    }
    const targets = ROUTES.filter((route) => route !== row.data?.routeIndex);
    const rows = targets.map((route) => ({
      words: i18n(OperationName[route]),
      onTap: () => this.send(playerId, route),
    }));
    operateGp.setData(rows);
    maskPanel.node.active = true;
    operateGp.node.active = true;
    UIMgr.Ins.ignoreSecondTap();
    // Below the row, but inside the panel.
    const { node } = (row as GuildWarRouteInfoItem).button;
    operateGp.node.y = Math.max(
      MENU_HEIGHT - this.root.height / 2,
      this.root.toLocal(node.toWorld()).y - MENU_GAP,
    );
  }

  private closeMenu(): void {
    this.ui.operateGp.node.active = false;
    this.ui.maskPanel.node.active = false;
  }

  private send(playerId: number, route: RouteType): void {
    this.closeMenu();
    warRequests.move(playerId, route);
  }
}
