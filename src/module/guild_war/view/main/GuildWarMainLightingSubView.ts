import { constNumber } from '#config/constants';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { SubView } from '#framework/view/base/SubView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildModule, GuildModuleEventType } from '#module/guild/GuildModule';
import { WarPhase } from '#proxy/proto/GuildProto';
import { mayWrite } from '#rules/guild/rights';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../../GuildWarModule';
import { GuildWarTowerPos, ROUTES } from '../../types/GuildWarType';

const FLARE_VIEW = 'GuildWarSelectRocketView';

/** While members sign up, guild leaders can light up an opponent's road, which shows roughly how many stand there. */
export class GuildWarMainLightingSubView extends SubView {
  private readonly ui = this.parts({
    use_lighting_btn: GameButton,
    lighting_num_lb: Label,
    tower_layer: Node,
  });

  override initRunData(): void {
    this.draw();
  }

  override addEvents(): void {
    this.hear(GuildWarModule.Ins, GuildWarEventType.GuildWarStatusUpdate, this.draw);
    this.hear(GuildWarModule.Ins, GuildWarEventType.ZmInfoUpdate, this.draw);
    this.hear(GuildModule.Ins, GuildModuleEventType.GuildPlayerGuildUpdate, this.draw);
    this.onTap(this.ui.use_lighting_btn, this.choose);
  }

  mainLoop(): void {}

  private get isOpen(): boolean {
    return GuildWarModule.Ins.getCurPhaseInfo().status === WarPhase.Adjust;
  }

  private draw(): void {
    const { zmInfo, opponent } = GuildWarModule.Ins;
    const litRoutes = this.isOpen ? [...(zmInfo?.routeInfo ?? [])] : [];
    for (const route of ROUTES) {
      const litRoute = litRoutes.find(({ index }) => index === route);
      const guess = this.getNode(`lighting_about_${route}`);
      const light = this.getNode(`light_${route}`);
      if (guess) guess.opacity = litRoute ? 255 : 0;
      if (light) light.active = litRoute !== undefined;
      const words = guess?.find('about_num_lb')?.getComponent(Label);
      if (litRoute && words) words.string = i18n('大约${0}人', GuildWarModule.Ins.getAboutNum(litRoute.num));
    }
    const maxFlares = constNumber('GuildWarRocketTime');
    const { use_lighting_btn, lighting_num_lb } = this.ui;
    // Without an opponent there is nothing to light up.
    const mayFire =
      this.isOpen && !litRoutes.length && opponent !== undefined && mayWrite(GuildModule.Ins.position);
    use_lighting_btn.node.active = mayFire;
    lighting_num_lb.string = `(${maxFlares - (zmInfo?.zmCount ?? 0)}/${maxFlares})`;
    if (!this.isOpen && UIMgr.Ins.isOpen(FLARE_VIEW)) UIMgr.Ins.close(FLARE_VIEW, true);
  }

  private choose(): void {
    if (!this.isOpen) return;
    const towerPos = ROUTES.map((route) => {
      const [, [x, y]] = GuildWarTowerPos[route];
      return this.ui.tower_layer.toWorld({ x, y });
    });
    UIMgr.Ins.open(FLARE_VIEW, UILayerType.View, { towerPos });
  }
}
