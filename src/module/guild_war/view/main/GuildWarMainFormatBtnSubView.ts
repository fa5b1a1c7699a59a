import { SubView } from '#framework/view/base/SubView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { isMe } from '#module/player/isMe';
import { WarPhase } from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../../GuildWarModule';
import { RouteButton } from '../../items/RouteButton';
import { ROUTES, type RouteType } from '../../types/GuildWarType';

const ROUTE_VIEW = 'GuildWarRouteInfoView';

/** Buttons beside our towers while members sign up: each shows the number of members on its road, and lists them. */
export class GuildWarMainFormatBtnSubView extends SubView {
  override initRunData(): void {
    this.updateVisibility();
    this.updateCounts();
  }

  override addEvents(): void {
    this.hear(GuildWarModule.Ins, GuildWarEventType.GuildWarStatusUpdate, this.updateVisibility);
    this.hear(GuildWarModule.Ins, GuildWarEventType.SelfGuildInfoUpdate, this.updateCounts);
    for (const route of ROUTES) {
      const button = this.buttonOf(route);
      if (button) this.onTap(button, () => this.open(route));
    }
  }

  mainLoop(): void {}

  private buttonOf(route: RouteType): RouteButton | undefined {
    return this.getComponent(`format_btn_${route}`, RouteButton);
  }

  private updateVisibility(): void {
    const isOpen = GuildWarModule.Ins.getCurPhaseInfo().status === WarPhase.Adjust;
    for (const route of ROUTES) {
      const button = this.buttonOf(route);
      if (button) button.node.active = isOpen;
    }
    if (!isOpen && UIMgr.Ins.isOpen(ROUTE_VIEW)) UIMgr.Ins.close(ROUTE_VIEW, true);
  }

  private updateCounts(): void {
    const membersOn = (route: RouteType) => [
      ...(GuildWarModule.Ins.getMyRouteInfoByRouteIndex(route)?.entities ?? []),
    ];
    const ownRoute = ROUTES.find((route) =>
      membersOn(route).some(({ baseInfo }) => isMe(baseInfo?.playerId)),
    );
    for (const route of ROUTES) this.buttonOf(route)?.show(membersOn(route).length, route === ownRoute);
  }

  private open(route: RouteType): void {
    const routeInfo = GuildWarModule.Ins.getMyRouteInfoByRouteIndex(route);
    if (routeInfo) UIMgr.Ins.open(ROUTE_VIEW, UILayerType.View, { routeInfo });
    else PopMgr.Ins.show(i18n('暂无路线信息'));
  }
}
