import { type Pace, type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';

interface Point {
  readonly x: number;
  readonly y: number;
}

/** Height of a hop from one place to the next. */
const HOP_HEIGHT = 16;

/** The player's summoner on the way around the dice board. */
export class Act343RoleEntity extends BaseComponent {
  /** Units per second. */
  static readonly MoveSpeed = 420;

  private readonly ui = this.parts({ roleHop: Node, roleModel: RoleSpine });
  private walk: Tween<Node> | undefined;
  private hop: Tween<Node> | undefined;

  set resPath(value: string) {
    const { roleModel } = this.ui;
    roleModel.source = value;
    roleModel.play(ROLE_ACTION.DJ, true);
  }

  /** Stands still at a place and faces the next one. */
  standAt({ x, y }: Point, next: Point): void {
    this.stop();
    this.node.setPosition(x, y);
    this.lookTo(next.x - x);
  }

  /** Walks over the points in their order. */
  moveTo(points: readonly Point[], done: () => void, pace?: Pace): void {
    this.stop();
    this.ui.roleModel.play(ROLE_ACTION.PB, true);
    let from: Point = this.node.position;
    const way = tween(this.node, pace);
    const hops = tween(this.ui.roleHop, pace);
    for (const point of points) {
      const [dx, dy] = [point.x - from.x, point.y - from.y];
      const seconds = Math.hypot(dx, dy) / Act343RoleEntity.MoveSpeed;
      way.call(() => this.lookTo(dx)).to(seconds, { position: point });
      hops
        .to(seconds / 2, { y: HOP_HEIGHT }, { easing: 'OutQuad' })
        .to(seconds / 2, { y: 0 }, { easing: 'InQuad' });
      from = point;
    }
    this.hop = hops.start();
    this.walk = way
      .call(() => {
        this.stop();
        done();
      })
      .start();
  }

  /** Ends a walk without calling its `done`. */
  stop(): void {
    this.walk?.stop();
    this.hop?.stop();
    this.ui.roleHop.y = 0;
    this.ui.roleModel.play(ROLE_ACTION.DJ, true);
  }

  private lookTo(dx: number): void {
    if (dx) this.ui.roleModel.isFlipX = dx < 0;
  }
}
