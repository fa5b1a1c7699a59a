import type { Point } from '#engine/math/geometry';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GuildBaseView } from '#module/guild/view/GuildBaseView';
import { ROUTES, RouteMap2Name, RouteType } from '../types/GuildWarType';
import { warRequests } from '../warRequests';

export interface GuildWarSelectRocketViewVo {
  /** World positions of the opponent's towers, by road. */
  readonly towerPos: readonly Readonly<Point>[];
}

/** Seconds that the rocket flies. */
const FLIGHT_TIME = 0.7;
/** Where the rocket starts, from the screen's centre. */
const LAUNCH_PLACE = { x: 280, y: -280 };
/** Offset of the arrow below a tower, and the height of its hops. */
const [ARROW_Y, HOP_HEIGHT] = [-46, 10];

/** Lets a guild leader choose the opponent's road that a flare lights up. */
export class GuildWarSelectRocketView extends GuildBaseView<GuildWarSelectRocketViewVo> {
  override skinName = 'guild_war/prefabs/view/guild_war_select_rocket_view';
  private readonly ui = this.parts({
    veil: GameButton,
    select_area_Top: GameButton,
    select_area_Mid: GameButton,
    select_area_Bot: GameButton,
    rocket: Node,
  });
  private readonly motions = new Motions();
  private isShown = false;

  override initRunData({ towerPos }: GuildWarSelectRocketViewVo): void {
    this.isShown = true;
    this.ui.rocket.active = false;
    for (const [i, route] of ROUTES.entries()) {
      const { node } = this.areaOf(route);
      node.active = true;
      node.position = this.root.toLocal(towerPos[i]);
      const arrow = node.find(`lighting_${RouteMap2Name[route]}_arrow`);
      if (!arrow) continue;
      arrow.y = ARROW_Y;
      const hop = tween(arrow)
        .to(0.4, { y: ARROW_Y + HOP_HEIGHT }, { easing: 'OutQuad' })
        .to(0.4, { y: ARROW_Y });
      this.motions.run(tween(arrow).repeatForever(hop));
    }
  }

  override addEvents(): void {
    this.onTap(this.ui.veil, () => this.close());
    for (const route of ROUTES) {
      this.onTap(this.areaOf(route), () => this.fire(route));
    }
  }

  override onClose(): void {
    this.isShown = false;
    this.motions.stop();
  }

  private areaOf(route: RouteType): GameButton {
    const { select_area_Top, select_area_Mid, select_area_Bot } = this.ui;
    return {
      [RouteType.Top]: select_area_Top,
      [RouteType.Mid]: select_area_Mid,
      [RouteType.Bot]: select_area_Bot,
    }[route];
  }

  private fire(route: RouteType): void {
    // The road stays visible while the flare flies there.
    if (this.ui.rocket.active) return;
    warRequests.fire(route, (failure) => {
      if (!this.isShown) return;
      if (failure) this.close();
      else this.fly(route);
    });
  }

  /** Flies the rocket to its road and closes the screen; the light appears on the field below. */
  private fly(route: RouteType): void {
    const { rocket } = this.ui;
    const { x, y } = this.areaOf(route).node;
    for (const each of ROUTES) this.areaOf(each).node.active = each === route;
    rocket.position = LAUNCH_PLACE;
    // The picture points to the upper right.
    rocket.angle = (Math.atan2(y - LAUNCH_PLACE.y, x - LAUNCH_PLACE.x) * 180) / Math.PI - 45;
    rocket.active = true;
    this.motions.run(
      tween(rocket)
        .to(FLIGHT_TIME, { x, y: y + 60 }, { easing: 'InQuad' })
        .call(() => this.close()),
    );
  }
}
