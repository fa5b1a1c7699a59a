import type { Point } from '#engine/math/geometry';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { besides, type MazeLayer } from '#rules/activities/maze';
import { END_ROWS, type MazeSight } from '../mazeSight';
import { ActView348ItemComp, Step } from './ActView348ItemComp';

/** Distances between the centres of neighbouring cells, and height of the lowest row's centre. */
export const [COLUMN_STEP, ROW_STEP, FIRST_ROW_Y] = [137, 128, -364];
/** Number of columns on each side of the player: one more than a phone shows, as the map moves by one. */
export const SIDE_COLUMNS = 4;
/** Height of the player's figure above the centre of its cell. */
export const FIGURE_OFFSET_Y = 12;

/** Seconds of the figure's hop, and of the map's movement after it. */
const [HOP_TIME, MOVE_TIME] = [0.3, 0.5];

/** Map of the maze: rows of cells, the player's figure, and clouds over the rows ahead. */
export class MazeMap extends BaseComponent {
  /** Called for a tap on a cell. `column`: offset from the player's own column. */
  onCellTap: ((row: number, column: number) => void) | undefined;
  private cells: ActView348ItemComp[][] = [];
  private figure!: Node;
  /** Arguments of a `show` that came before the map was loaded. */
  private pendingShow: Parameters<MazeMap['show']> | undefined;
  private rest = { x: 0, y: 0 };
  private sight: MazeSight | undefined;
  private readonly motions = new Motions();

  override onLoad(): void {
    super.onLoad();
    const { x, y } = this.node;
    this.rest = { x, y };
    this.figure = this.node.find('pos') as Node;
    this.cells = Array.from({ length: END_ROWS }, (_, row) =>
      Array.from({ length: 2 * SIDE_COLUMNS + 1 }, (_, column) => {
        const cell = this.node.find(`cell_${row}_${column}`)?.getComponent(ActView348ItemComp);
        if (!cell) throw new Error(`The prefab of the maze lacks the node cell_${row}_${column}`);
        cell.onCellTap = () => this.onCellTap?.(row, column - SIDE_COLUMNS);
        return cell;
      }),
    );
    if (this.pendingShow) this.show(...this.pendingShow);
  }

  /** Draws the part of the maze around the player. `grid`: the player's place in the layer, from 1. */
  show(sight: MazeSight, grid: number): void {
    this.pendingShow = this.cells.length ? undefined : [sight, grid];
    if (this.pendingShow) return;
    this.stop();
    this.sight = sight;
    this.node.setPosition(this.rest.x, this.rest.y);
    this.figure.setPosition(0, yOf(sight.here) + FIGURE_OFFSET_Y);
    for (const [row, cells] of this.cells.entries()) {
      const layer = sight.rows[row];
      // Before the first layer, the only cell is the one on which the player stands.
      const isStart = row === sight.here && !layer?.length;
      for (const [column, cell] of cells.entries()) {
        cell.node.active = row < sight.rows.length && (!isStart || column === SIDE_COLUMNS);
      }
      this.fill(row, layer, grid, 0, sight);
    }
    for (const [row, cloud] of this.clouds()) {
      cloud.active = sight.clouds.includes(row);
      cloud.opacity = 255;
    }
  }

  /** World position of the player's figure. */
  get figurePlace(): Readonly<Point> {
    return this.figure.toWorld();
  }
  /** World position of the cell in the row above the player, `side` columns to the right. */
  placeBeside(side: number): Readonly<Point> {
    return this.node.toWorld({ x: side * COLUMN_STEP, y: yOf((this.sight?.here ?? 0) + 1) });
  }

  /** Moves the figure to a cell of the row above, `side` columns beside its own. */
  hop(side: number, done: () => void): void {
    const { x, y } = this.figure;
    const [goalX, goalY] = [x + side * COLUMN_STEP, y + ROW_STEP];
    const peak = { x: (x + goalX) / 2, y: goalY + 50 };
    this.motions.run(tween(this.figure).bezierTo(HOP_TIME, peak, peak, { x: goalX, y: goalY }).call(done));
  }

  /** Moves the map along with the figure after a step, and fades the clouds that hide nothing any more. */
  follow(after: MazeSight, grid: number, side: number, done: () => void): void {
    const { sight } = this;
    if (!sight) {
      done();
      return;
    }
    const scrolledRows = after.here > sight.here ? 0 : 1;
    const next = after.here + 1 + scrolledRows;
    if (after.leads && this.cells[next]) {
      for (const cell of this.cells[next]) cell.node.active = true;
      this.fill(next, after.rows[after.here + 1], grid, side, after, after.here + 1);
    }
    for (const [row, cloud] of this.clouds()) {
      if (cloud.active && !after.clouds.includes(row - scrolledRows)) {
        this.motions.run(tween(cloud).to(MOVE_TIME, { opacity: 0 }));
      }
    }
    const way = { x: -side * COLUMN_STEP, y: -scrolledRows * ROW_STEP };
    this.motions.run(tween(this.node).by(MOVE_TIME, way, { easing: 'InOutSine' }).call(done));
  }

  stop(): void {
    this.motions.stop();
  }

  /** `side`: columns from the map's centre to the player. `as`: number of the row in `sight`. */
  private fill(
    row: number,
    layer: MazeLayer | undefined,
    grid: number,
    side: number,
    sight: MazeSight,
    as = row,
  ): void {
    for (const [column, cell] of this.cells[row].entries()) {
      const offset = column - SIDE_COLUMNS - side;
      const { event = 0 } = besides(layer ?? [], grid, offset) ?? {};
      cell.data = { event, step: stepOf(as - sight.here, offset, sight.leads) };
    }
  }

  private *clouds(): Iterable<[row: number, cloud: Node]> {
    for (const child of this.node.children) {
      const row = /^cloud_(\d+)$/.exec(child.name)?.[1];
      if (row) yield [Number(row), child];
    }
  }
}

export const yOf = (row: number): number => FIRST_ROW_Y + row * ROW_STEP;

function stepOf(above: number, offset: number, leads: boolean): Step {
  if (above === 0 && offset === 0) return Step.Here;
  if (above <= 0) return Step.Behind;
  return above === 1 && leads && Math.abs(offset) <= 1 ? Step.Open : Step.OutOfReach;
}
