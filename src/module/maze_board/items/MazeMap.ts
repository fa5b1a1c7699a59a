import type { Point } from '#engine/math/geometry';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { besides, type MazeLayer } from '#rules/activities/maze';
import { END_ROWS, type MazeSight } from '../mazeSight';
import { ActView348ItemComp, Step } from './ActView348ItemComp';

/** From cell to cell, and the middle of the lowest row. */
export const [WIDE, HIGH, LOWEST] = [137, 128, -364];
/** Columns to each side of the player: one more than a phone shows, as the map moves by one. */
export const SIDE = 4;
/** The player's figure stands a little above the middle of its cell. */
export const FEET = 12;

const [HOP_TIME, MOVE_TIME] = [0.3, 0.5];

/** Cells in rows, the player's figure among them, and clouds over what is to come. */
export class MazeMap extends BaseComponent {
  /** The cell so many columns beside the player's, in a row of the map. */
  onTap: ((row: number, column: number) => void) | undefined;
  private cells: ActView348ItemComp[][] = [];
  private figure!: Node;
  /** Who leaves while the map is on its way sees it only when he comes back. */
  private early: Parameters<MazeMap['show']> | undefined;
  private rest = { x: 0, y: 0 };
  private sight: MazeSight | undefined;
  private motions: Tween<Node>[] = [];

  override onLoad(): void {
    super.onLoad();
    const { x, y } = this.node;
    this.rest = { x, y };
    this.figure = this.node.find('pos') as Node;
    this.cells = Array.from({ length: END_ROWS }, (_, row) =>
      Array.from({ length: 2 * SIDE + 1 }, (_, column) => {
        const cell = this.node.find(`cell_${row}_${column}`)?.getComponent(ActView348ItemComp);
        if (!cell) throw new Error('The maze lacks a cell');
        cell.onTap = () => this.onTap?.(row, column - SIDE);
        return cell;
      }),
    );
    if (this.early) this.show(...this.early);
  }

  /** The way as the player sees it from his place in his layer. */
  show(sight: MazeSight, grid: number): void {
    this.early = this.cells.length ? undefined : [sight, grid];
    if (this.early) return;
    this.stop();
    this.sight = sight;
    this.node.setPosition(this.rest.x, this.rest.y);
    this.figure.setPosition(0, yOf(sight.here) + FEET);
    for (const [row, cells] of this.cells.entries()) {
      const layer = sight.rows[row];
      // Before the first layer there is only the place where he stands.
      const isStart = row === sight.here && !layer?.length;
      for (const [column, cell] of cells.entries()) {
        cell.node.active = row < sight.rows.length && (!isStart || column === SIDE);
      }
      this.fill(row, layer, grid, 0, sight);
    }
    for (const [row, cloud] of this.clouds()) {
      cloud.active = sight.clouds.includes(row);
      cloud.opacity = 255;
    }
  }

  /** In the world: the player's figure, and the middle of a cell in the row above it. */
  get figurePlace(): Readonly<Point> {
    return this.figure.toWorld();
  }
  placeBeside(side: number): Readonly<Point> {
    return this.node.toWorld({ x: side * WIDE, y: yOf((this.sight?.here ?? 0) + 1) });
  }

  /** The figure leaps to a cell of the row above. */
  hop(side: number, done: () => void): void {
    const { x, y } = this.figure;
    const [goalX, goalY] = [x + side * WIDE, y + HIGH];
    const high = { x: (x + goalX) / 2, y: goalY + 50 };
    this.move(tween(this.figure).bezierTo(HOP_TIME, high, high, { x: goalX, y: goalY }).call(done));
  }

  /** The map follows the figure to where it stands now, and clouds part before it. */
  follow(after: MazeSight, grid: number, side: number, done: () => void): void {
    const { sight } = this;
    if (!sight) {
      done();
      return;
    }
    const climbed = after.here > sight.here ? 0 : 1;
    const next = after.here + 1 + climbed;
    if (after.leads && this.cells[next]) {
      for (const cell of this.cells[next]) cell.node.active = true;
      this.fill(next, after.rows[after.here + 1], grid, side, after, after.here + 1);
    }
    for (const [row, cloud] of this.clouds()) {
      if (cloud.active && !after.clouds.includes(row - climbed)) {
        this.move(tween(cloud).to(MOVE_TIME, { opacity: 0 }));
      }
    }
    const way = { x: -side * WIDE, y: -climbed * HIGH };
    this.move(tween(this.node).by(MOVE_TIME, way, { easing: 'InOutSine' }).call(done));
  }

  stop(): void {
    for (const motion of this.motions) motion.stop();
    this.motions = [];
  }

  private move(motion: Tween<Node>): void {
    this.motions.push(motion.start());
  }

  /** `side`: how far the middle of the map is from the player's place. */
  private fill(
    row: number,
    layer: MazeLayer | undefined,
    grid: number,
    side: number,
    sight: MazeSight,
    as = row,
  ): void {
    for (const [column, cell] of this.cells[row].entries()) {
      const away = column - SIDE - side;
      const { event = 0 } = besides(layer ?? [], grid, away) ?? {};
      cell.data = { event, step: stepOf(as - sight.here, away, sight.leads) };
    }
  }

  private *clouds(): Iterable<[row: number, cloud: Node]> {
    for (const child of this.node.children) {
      const row = /^cloud_(\d+)$/.exec(child.name)?.[1];
      if (row) yield [Number(row), child];
    }
  }
}

export const yOf = (row: number): number => LOWEST + row * HIGH;

function stepOf(above: number, away: number, leads: boolean): Step {
  if (above === 0 && away === 0) return Step.Here;
  if (above <= 0) return Step.Behind;
  return above === 1 && leads && Math.abs(away) <= 1 ? Step.Open : Step.Beside;
}
