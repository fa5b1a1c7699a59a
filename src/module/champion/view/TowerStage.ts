import type { Point } from '#engine/math/geometry';
import { Motions } from '#engine/motion/Motions';
import { shake } from '#engine/motion/shake';
import { tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import type { RoleSpine } from '#framework/view/model/RoleSpine';
import { BOTTOM_MARGIN, rowsOf, STOREY_HEIGHT, TOP_MARGIN, TOWER_INTERVAL, type Tower } from '../towerPlan';

/** Horizontal position of the summoner, on a floor and on the ground before the tower. */
const [FLOOR_X, GROUND_X] = [-18, -318];
/** Height of the summoner's feet above a storey's lower edge. */
const FEET_Y = 24;
/** Jump to the next floor. Times are in seconds. */
const CLIMB = { duration: 0.6, height: 200, scrollTime: 1 };
/** Leap to the next tower, after a run-up. The old tower is removed `removalDelay` seconds after the take-off. */
const LEAP = { duration: 2, height: 800, runDistance: 150, runTime: 0.5, removalDelay: 1.6 };
/** Seconds for which the screen shakes after a leap, and seconds until the summoner climbs on. */
const [SHAKE_TIME, CLIMB_DELAY] = [0.8, 0.3];

export interface TowerParts {
  /** Parent of all other parts. It moves aside when the next tower comes. */
  readonly place: Node;
  readonly list: ScrollerListComponent;
  readonly figure: RoleSpine;
  readonly puffs: Node;
}

/** Shows the tower and moves the summoner on it. Heights are numbers of storeys above the ground, which is 0. */
export class TowerStage {
  private tower: Tower = { first: 1, last: 1 };
  private readonly motions = new Motions();

  /** `onBusy` is called when a motion begins and when it has ended. */
  constructor(
    private readonly parts: TowerParts,
    private readonly onBusy: (on: boolean) => void,
  ) {}

  /** Shows a tower with the summoner on a floor, without animation. */
  show(tower: Tower, floor: number): void {
    this.stop();
    this.tower = tower;
    const { list, place } = this.parts;
    place.x = 0;
    place.y = 0;
    list.setData(rowsOf(tower), { keepPlace: true });
    this.scrollTo(floor);
    this.stand(this.heightOf(floor));
  }

  /** Redraws the storeys without scrolling. */
  refresh(): void {
    this.parts.list.setData(rowsOf(this.tower), { keepPlace: true });
  }

  /** Scrolls back to a floor after the window has changed its height. Motions go on undisturbed. */
  keepInSight(floor: number): void {
    if (!this.motions.isRunning) this.scrollTo(floor);
  }

  /** Jumps to a floor. Above the last one, the summoner stays and the roof scrolls into sight. */
  climb(floor: number): void {
    this.onBusy(true);
    this.scrollTo(floor, CLIMB.scrollTime);
    const end = this.positionAt(this.heightOf(floor));
    const { node } = this.parts.figure;
    if (Math.abs(end.y - node.y) >= 1) this.fly(end, end.y + CLIMB.height, CLIMB.duration, () => this.land());
    this.motions.run(
      tween({})
        .delay(CLIMB.scrollTime)
        .call(() => this.onBusy(false)),
    );
  }

  /** Leaps to the next tower after a run-up, and climbs to its first floor. */
  leap(next: Tower): void {
    this.onBusy(true);
    const { tower } = this;
    const { list, figure } = this.parts;
    list.scrollerView.scrollToTop();
    figure.play(ROLE_ACTION.PB, true);
    const run = tween(figure.node).by(LEAP.runTime, { x: LEAP.runDistance });
    this.motions.run(
      run.call(() => {
        figure.play(ROLE_ACTION.DJ, true);
        list.setData(rowsOf(tower, next), { keepPlace: true });
        this.tower = next;
        // After this delay the old tower is out of sight.
        this.motions.run(
          tween({})
            .delay(LEAP.removalDelay)
            .call(() => list.setData(rowsOf(next, next), { keepPlace: true })),
        );
        this.leapOver();
      }),
    );
  }

  /** Stops all motions, and moves the tower back to its place. */
  stop(): void {
    this.motions.stop();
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
    const ground = this.positionAt(0);
    const end = { x: ground.x + TOWER_INTERVAL, y: ground.y };
    /** Additional shift of the screen, so that it has moved by a whole tower interval at the landing. */
    const extraShift = TOWER_INTERVAL - (end.x - from.x);
    this.fly(
      end,
      from.y + LEAP.height,
      LEAP.duration,
      () => {
        place.x = 0;
        node.x -= TOWER_INTERVAL;
        list.setData(rowsOf(this.tower), { keepPlace: true });
        this.land();
        this.motions.run(
          shake(place, SHAKE_TIME, 20, 4, 2)
            .delay(CLIMB_DELAY)
            .call(() => this.climb(this.tower.first)),
        );
      },
      (share) => {
        place.x = from.x - node.x - extraShift * share;
        const maxOffset = view.getMaxScrollOffset().y;
        view.contentPosition = { x: 0, y: Math.min(maxOffset, Math.max(offset, offset + from.y - node.y)) };
      },
    );
  }

  /** Moves the summoner along a curve to `end`; `top` is the height of its control point. */
  private fly(
    end: Point,
    top: number,
    seconds: number,
    done: () => void,
    onStep?: (share: number) => void,
  ): void {
    const { node } = this.parts.figure;
    const start = { x: node.x, y: node.y };
    const middle = { x: (start.x + end.x) / 2, y: top };
    const pointOn = (axis: 'x' | 'y', t: number) =>
      (1 - t) ** 2 * start[axis] + 2 * (1 - t) * t * middle[axis] + t ** 2 * end[axis];
    const progress = { share: 0 };
    const step = () => {
      node.setPosition(pointOn('x', progress.share), pointOn('y', progress.share));
      onStep?.(progress.share);
    };
    this.motions.run(tween(progress).to(seconds, { share: 1 }, { onStep: step }).call(done));
  }

  private land(): void {
    const { figure, puffs } = this.parts;
    puffs.setPosition(figure.node.x, figure.node.y);
    puffs.setScale(0.4);
    this.motions.run(
      tween(puffs).set({ opacity: 255 }).to(0.4, { scale: 1.3, opacity: 0 }, { easing: 'OutQuad' }),
    );
  }

  /** Height of a floor. Floors above the tower count as its last one. */
  private heightOf(floor: number): number {
    return Math.min(floor, this.tower.last) - this.tower.first + 1;
  }

  /** Number of storeys, including the roof and the ground. */
  private get count(): number {
    return this.tower.last - this.tower.first + 3;
  }

  /** Distance from the list's upper edge to the lower edge of a storey. */
  private lowerEdge(height: number): number {
    return TOP_MARGIN + STOREY_HEIGHT * (this.count - height);
  }

  private positionAt(height: number): Point {
    return { x: height > 0 ? FLOOR_X : GROUND_X, y: FEET_Y - this.lowerEdge(height) };
  }

  private stand(height: number): void {
    const { x, y } = this.positionAt(height);
    this.parts.figure.node.setPosition(x, y);
  }

  /** Scrolls so that two more storeys show below the floor. */
  private scrollTo(floor: number, seconds = 0): void {
    const { list } = this.parts;
    const height = floor - this.tower.first - 1;
    const margin = height <= 0 ? BOTTOM_MARGIN : 0;
    list.scrollerView.scrollToOffset(
      { x: 0, y: this.lowerEdge(height) + margin - list.node.height },
      seconds,
    );
    list.refresh();
  }
}
