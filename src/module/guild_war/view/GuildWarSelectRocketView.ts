import type { Point } from '#engine/math/geometry';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { RequestGate } from '#extension/socket/RequestGate';
import { GuildBaseView } from '#module/guild/view/GuildBaseView';
import { ROUTES, RouteMap2Name, RouteType } from '../types/GuildWarType';
import { warRequests } from '../warRequests';

export interface GuildWarSelectRocketViewVo {
  /** Of the opponent's towers in the world, by road. */
  readonly towerPos: readonly Readonly<Point>[];
}

const FLIGHT = 0.7;
/** From where it takes off, from the middle of the screen. */
const START = { x: 280, y: -280 };
/** Below a tower its arrow hops by so much. */
const [ARROW, HOP] = [-46, 10];

const firing = new RequestGate();

/** Over which road of theirs is the flare to shine? */
export class GuildWarSelectRocketView extends GuildBaseView<GuildWarSelectRocketViewVo> {
  override skinName = 'guild_war/prefabs/view/guild_war_select_rocket_view';
  private readonly ui = this.parts({
    veil: GameButton,
    select_area_Top: GameButton,
    select_area_Mid: GameButton,
    select_area_Bot: GameButton,
    rocket: Node,
  });
  private motions: Tween<Node>[] = [];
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
      arrow.y = ARROW;
      const hop = tween(arrow)
        .to(0.4, { y: ARROW + HOP }, { easing: 'OutQuad' })
        .to(0.4, { y: ARROW });
      this.run(tween(arrow).repeatForever(hop));
    }
  }

  override addEvents(): void {
    this.hear(this.ui.veil, BtnEventType.OnTouchTap, () => this.close());
    for (const route of ROUTES) {
      this.hear(this.areaOf(route), BtnEventType.OnTouchTap, () => this.fire(route));
    }
  }

  override onClose(): void {
    this.isShown = false;
    for (const motion of this.motions) motion.stop();
    this.motions = [];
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
    firing.ask(
      (args) => warRequests.fire(route, args),
      (failure) => {
        if (!this.isShown) return;
        if (failure) this.close();
        else this.fly(route);
      },
    );
  }

  /** It leaves its light on the field below. */
  private fly(route: RouteType): void {
    const { rocket } = this.ui;
    const { x, y } = this.areaOf(route).node;
    for (const each of ROUTES) this.areaOf(each).node.active = each === route;
    rocket.position = START;
    // The drawing points to the upper right.
    rocket.angle = (Math.atan2(y - START.y, x - START.x) * 180) / Math.PI - 45;
    rocket.active = true;
    this.run(
      tween(rocket)
        .to(FLIGHT, { x, y: y + 60 }, { easing: 'InQuad' })
        .call(() => this.close()),
    );
  }

  private run(motion: Tween<Node>): void {
    this.motions.push(motion.start());
  }
}
