import type { Point } from '#engine/math/geometry';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { LogMgr } from '#runtime/LogMgr';
import type { Team } from '../battlefield/EntityVos';
import { FlyTargetPos, FlyTime } from '../battlefield/soldierPlaces';
import type { Troop } from '../battlefield/Troop';
import { GuildWarModule } from '../GuildWarModule';
import { GuildWarBattleStatus, type RouteType } from '../types/GuildWarType';

/** Units per second. */
const MoveSpeed = 130;

/** A field and its troops by slot. */
export interface ModelScreen {
  readonly models: Readonly<Record<number, Troop>>;
}

/** Slots of the two troops on each road: ours, then the opponent's. */
export const RouteModel: Readonly<Record<RouteType, readonly [own: number, theirs: number]>> = {
  1: [5, 2],
  2: [6, 3],
  3: [4, 1],
};

/** Seconds to walk from one point to another. */
export const walkTime = (from: Readonly<Point>, to: Readonly<Point>): number =>
  Math.hypot(to.x - from.x, to.y - from.y) / MoveSpeed;

/** Moves the troops of a road, and writes the state of its fight to the store. */
export abstract class GuildWarBattleExpression {
  private readonly twList = new Motions();

  abstract play(screen: ModelScreen, route?: RouteType): void;

  /** Stops all motions where they are; the store stays as it is. */
  clear(): void {
    this.twList.stop();
  }

  protected place({ node }: Troop, { x, y }: Readonly<Point>): void {
    node.setPosition(x, y);
    node.zIndex = -Math.round(y);
  }

  /** Places a troop at a point and plays an action. */
  protected show(model: Troop, at: Readonly<Point>, action: ROLE_ACTION): void {
    model.gather();
    this.place(model, at);
    model.play(action);
  }

  /** After `delay` seconds the troop runs along the points. */
  protected walk(
    model: Troop,
    [from, ...points]: readonly Readonly<Point>[],
    delay: number,
    onDone: () => void,
  ): void {
    const motion = tween(model.node)
      .delay(delay)
      .call(() => model.play(ROLE_ACTION.PB));
    let last = from;
    for (const { x, y } of points) {
      motion.to(walkTime(last, { x, y }), { x, y }, { onStep: () => this.place(model, model.node) });
      last = { x, y };
    }
    this.twList.run(motion.call(onDone));
  }

  protected fly(model: Troop, team: Team): void {
    const onStep = (progress: number) => model.scatter(progress);
    this.twList.run(tween(model.node).to(FlyTime, { ...FlyTargetPos[team] }, { onStep }));
  }

  protected later(node: Node, seconds: number, act: () => void): void {
    this.twList.run(tween(node).delay(seconds).call(act));
  }

  protected saveStatus(route: RouteType, status: GuildWarBattleStatus): void {
    GuildWarModule.Ins.battleStatus.set(route, status);
    LogMgr.log('更新战斗状态', route, GuildWarBattleStatus[status]);
  }
}
