export interface GridShape {
  /** Whether the list scrolls vertically. */
  vertical: boolean;
  viewWidth: number;
  viewHeight: number;
  cellWidth: number;
  cellHeight: number;
  gapX: number;
  gapY: number;
  top: number;
  bottom: number;
  left: number;
  right: number;
}

/** Calculates the positions of equally large cells in a list, without building any. */
export class GridPlaces {
  /** Number of cells side by side, across the scrolling direction. */
  readonly lanes: number;
  /** Distance between the starts of two lines, along the scrolling direction. */
  private readonly step: number;
  /** Space before the first line. */
  private readonly before: number;
  /** Free space on each side of the lanes. */
  private readonly sideMargin: number;

  constructor(
    readonly shape: Readonly<GridShape>,
    readonly count: number,
  ) {
    const { vertical, viewWidth, viewHeight, cellWidth, cellHeight, gapX, gapY, left, right, top, bottom } =
      shape;
    const room = vertical ? viewWidth - left - right + gapX : viewHeight - top - bottom + gapY;
    const lane = vertical ? cellWidth + gapX : cellHeight + gapY;
    this.lanes = Math.max(1, Math.floor((room + 0.01) / Math.max(lane, 1)));
    this.step = Math.max(1, vertical ? cellHeight + gapY : cellWidth + gapX);
    this.before = vertical ? top : left;
    this.sideMargin = Math.max(0, (room - this.lanes * lane) / 2);
  }

  /** Length of the content along the scrolling direction. */
  get length(): number {
    const { vertical, top, bottom, left, right, gapX, gapY } = this.shape;
    const lines = Math.ceil(this.count / this.lanes);
    const ends = vertical ? top + bottom : left + right;
    return lines ? lines * this.step - (vertical ? gapY : gapX) + ends : ends;
  }

  /** Distance of a cell's upper left corner from the content's, to the right and down. */
  corner(index: number): { x: number; y: number } {
    const { vertical, cellWidth, cellHeight, gapX, gapY, left, top } = this.shape;
    const line = Math.floor(index / this.lanes);
    const lane = index % this.lanes;
    return vertical
      ? { x: left + this.sideMargin + lane * (cellWidth + gapX), y: this.before + line * this.step }
      : { x: this.before + line * this.step, y: top + this.sideMargin + lane * (cellHeight + gapY) };
  }

  /** Index range of the cells that are at least partly visible at a scroll offset: the first, and one past the last. */
  range(offset: number): [first: number, end: number] {
    const { vertical, viewWidth, viewHeight } = this.shape;
    const view = vertical ? viewHeight : viewWidth;
    const firstLine = Math.max(0, Math.floor((offset - this.before) / this.step));
    const endLine = Math.max(firstLine, Math.ceil((offset + view - this.before) / this.step));
    return [Math.min(this.count, firstLine * this.lanes), Math.min(this.count, endLine * this.lanes)];
  }

  /** One past the index of the last completely visible cell. */
  endInView(offset: number): number {
    const { vertical, viewWidth, viewHeight, cellWidth, cellHeight } = this.shape;
    const reach = offset + (vertical ? viewHeight - cellHeight : viewWidth - cellWidth) + 0.5;
    return Math.min(this.count, (Math.floor((reach - this.before) / this.step) + 1) * this.lanes);
  }
}
