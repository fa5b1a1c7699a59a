import type { Point } from '#engine/math/geometry';
import { shake } from '#engine/motion/shake';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import type { RoleSpine } from '#framework/view/model/RoleSpine';
import { ABOVE, BELOW, NEXT_TOWER, rowsOf, STOREY, type Tower } from '../towerPlan';

/** Where the summoner stands: on a floor, and on the grass; and how high above a storey's lower edge. */
const [ON_FLOOR, ON_GRASS, FEET] = [-18, -318, 24];
/** Seconds and height of the climb to the next floor, and of the leap to the next tower after its run-up. */
const CLIMB = { seconds: 0.6, height: 200, scroll: 1 };
const LEAP = { seconds: 2, height: 800, runUp: 150, runTime: 0.5, swap: 1.6 };
const [LANDING, BREATH] = [0.8, 0.3];

export interface TowerParts {
  /** Bears all of it, and moves aside when the next tower comes. */
  readonly place: Node;
  readonly list: ScrollerListComponent;
  readonly figure: RoleSpine;
  readonly puffs: Node;
}

/** The tower with the summoner on it: how he stands, climbs and leaps. Heights count from the ground, which is 0. */
export class TowerStage {
  private tower: Tower = { first: 1, last: 1 };
  private readonly motions = new Set<Tween<object>>();

  /** `onBusy` hears when a motion begins and when all is still again. */
  constructor(
    private readonly parts: TowerParts,
    private readonly onBusy: (on: boolean) => void,
  ) {}

  /** Stands there at once, in sight of the floor that he is on and the two below it. */
  show(tower: Tower, floor: number): void {
    this.stop();
    this.tower = tower;
    const { list, place } = this.parts;
    place.x = 0;
    place.y = 0;
    list.replaceAll(rowsOf(tower));
    this.scrollTo(floor);
    this.stand(this.heightOf(floor));
  }

  /** Draws the rows anew where they are. */
  refresh(): void {
    this.parts.list.replaceAll(rowsOf(this.tower));
  }

  /** Up to the next floor, or only the sight of the roof when he has reached the top. */
  climb(floor: number): void {
    this.begin();
    this.scrollTo(floor, CLIMB.scroll);
    const end = this.spot(this.heightOf(floor));
    const { node } = this.parts.figure;
    if (Math.abs(end.y - node.y) >= 1) this.fly(end, end.y + CLIMB.height, CLIMB.seconds, () => this.land());
    this.run(
      tween({})
        .delay(CLIMB.scroll)
        .call(() => this.end()),
    );
  }

  /** Runs up, leaps over to the next tower and climbs to its first floor. */
  leap(next: Tower): void {
    this.begin();
    const { tower } = this;
    const { list, figure } = this.parts;
    list.scrollerView.scrollToTop();
    figure.play(ROLE_ACTION.PB, true);
    const run = tween(figure.node).by(LEAP.runTime, { x: LEAP.runUp });
    this.run(
      run.call(() => {
        figure.play(ROLE_ACTION.DJ, true);
        list.replaceAll(rowsOf(tower, next));
        this.tower = next;
        // By then the old tower is out of sight.
        this.run(
          tween({})
            .delay(LEAP.swap)
            .call(() => list.replaceAll(rowsOf(next, next))),
        );
        this.leapOver();
      }),
    );
  }

  /** Ends all motion, and leaves the tower where it belongs. */
  stop(): void {
    for (const motion of this.motions) motion.stop();
    this.motions.clear();
    const { place, figure } = this.parts;
    place.x = 0;
    place.y = 0;
    figure.play(ROLE_ACTION.DJ, true);
    this.onBusy(false);
  }

  private leapOver(): void {
    const { place, figure, list } = this.parts;
    const { node } = figure;
    const view = list.scrollerView;
    const from = { x: node.x, y: node.y };
    const offset = view.getScrollOffset().y;
    const ground = this.spot(0);
    const end = { x: ground.x + NEXT_TOWER, y: ground.y };
    /** The tower has moved on by just its distance when he lands. */
    const drift = NEXT_TOWER - (end.x - from.x);
    this.fly(
      end,
      from.y + LEAP.height,
      LEAP.seconds,
      () => {
        place.x = 0;
        node.x -= NEXT_TOWER;
        list.replaceAll(rowsOf(this.tower));
        this.land();
        this.run(
          shake(place, LANDING, 20, 4, 2)
            .delay(BREATH)
            .call(() => this.climb(this.tower.first)),
        );
      },
      (share) => {
        place.x = from.x - node.x - drift * share;
        const most = view.getMaxScrollOffset().y;
        view.contentPosition = { x: 0, y: Math.min(most, Math.max(offset, offset + from.y - node.y)) };
      },
    );
  }

  /** Along an arc over a point halfway. */
  private fly(
    end: Point,
    top: number,
    seconds: number,
    done: () => void,
    onStep: (share: number) => void = () => {},
  ): void {
    const { node } = this.parts.figure;
    const start = { x: node.x, y: node.y };
    const middle = { x: (start.x + end.x) / 2, y: top };
    const at = (axis: 'x' | 'y', t: number) =>
      (1 - t) ** 2 * start[axis] + 2 * (1 - t) * t * middle[axis] + t ** 2 * end[axis];
    const way = { share: 0 };
    const step = () => {
      node.setPosition(at('x', way.share), at('y', way.share));
      onStep(way.share);
    };
    this.run(tween(way).to(seconds, { share: 1 }, { onStep: step }).call(done));
  }

  private land(): void {
    const { figure, puffs } = this.parts;
    puffs.setPosition(figure.node.x, figure.node.y);
    puffs.setScale(0.4);
    this.run(tween(puffs).set({ opacity: 255 }).to(0.4, { scale: 1.3, opacity: 0 }, { easing: 'OutQuad' }));
  }

  private begin(): void {
    this.onBusy(true);
  }

  private end(): void {
    this.onBusy(false);
  }

  private run<T extends object>(motion: Tween<T>): void {
    this.motions.add(motion.call(() => this.motions.delete(motion)).start());
  }

  /** How high a floor lies; who has climbed all of them stays on the last. */
  private heightOf(floor: number): number {
    return Math.min(floor, this.tower.last) - this.tower.first + 1;
  }

  /** The roof, the floors and the ground. */
  private get count(): number {
    return this.tower.last - this.tower.first + 3;
  }

  private lowerEdge(height: number): number {
    return ABOVE + STOREY * (this.count - height);
  }

  private spot(height: number): Point {
    return { x: height > 0 ? ON_FLOOR : ON_GRASS, y: FEET - this.lowerEdge(height) };
  }

  private stand(height: number): void {
    const { x, y } = this.spot(height);
    this.parts.figure.node.setPosition(x, y);
  }

  /** Two more storeys show below the floor. */
  private scrollTo(floor: number, seconds = 0): void {
    const { list } = this.parts;
    const height = floor - this.tower.first - 1;
    const free = height <= 0 ? BELOW : 0;
    list.scrollerView.scrollToOffset({ x: 0, y: this.lowerEdge(height) + free - list.node.height }, seconds);
    list.refresh();
  }
}
