import { BtnEventType } from '#extension/game/GameButton';
import { SubView } from '#framework/view/base/SubView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { WarPhase } from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../../GuildWarModule';
import { RouteButton } from '../../items/RouteButton';
import { ROUTES, type RouteType } from '../../types/GuildWarType';

const ROUTE_VIEW = 'GuildWarRouteInfoView';

/** A button beside each of our towers, while the teams are being made: who stands there. */
export class GuildWarMainFormatBtnSubView extends SubView {
  override initRunData(): void {
    this.follow();
    this.count();
  }

  override addEvents(): void {
    this.hear(GuildWarModule.Ins, GuildWarEventType.GuildWarStatusUpdate, this.follow);
    this.hear(GuildWarModule.Ins, GuildWarEventType.SelfGuildInfoUpdate, this.count);
    for (const route of ROUTES) {
      const button = this.buttonOf(route);
      if (button) this.hear(button, BtnEventType.OnTouchTap, () => this.open(route));
    }
  }

  mainLoop(): void {}

  private buttonOf(route: RouteType): RouteButton | undefined {
    return this.getComponent(`format_btn_${route}`, RouteButton);
  }

  private follow(): void {
    const isOpen = GuildWarModule.Ins.getCurPhaseInfo().status === WarPhase.Adjust;
    for (const route of ROUTES) {
      const button = this.buttonOf(route);
      if (button) button.node.active = isOpen;
    }
    if (!isOpen && UIMgr.Ins.isOpen(ROUTE_VIEW)) UIMgr.Ins.close(ROUTE_VIEW, true);
  }

  private count(): void {
    const own = PlayerModule.Ins.playerInfo?.playerId;
    const membersOn = (route: RouteType) => [
      ...(GuildWarModule.Ins.getMyRouteInfoByRouteIndex(route)?.entities ?? []),
    ];
    const mine = ROUTES.find((route) => membersOn(route).some(({ baseInfo }) => baseInfo?.playerId === own));
    for (const route of ROUTES) this.buttonOf(route)?.show(membersOn(route).length, route === mine);
  }

  private open(route: RouteType): void {
    const routeInfo = GuildWarModule.Ins.getMyRouteInfoByRouteIndex(route);
    if (routeInfo) UIMgr.Ins.open(ROUTE_VIEW, UILayerType.View, { routeInfo });
    else PopMgr.Ins.show(i18n('暂无路线信息'));
  }
}
