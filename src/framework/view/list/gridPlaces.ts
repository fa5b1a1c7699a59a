export interface GridShape {
  /** Whether rows run on downwards; else columns run on to the right. */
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

/** Where the cells of a list of equal cells stand, without building any. */
export class GridPlaces {
  /** Cells side by side across the direction of scrolling. */
  readonly lanes: number;
  private readonly step: number;
  private readonly before: number;
  /** What the lanes leave free is shared by both sides. */
  private readonly aside: number;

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
    this.aside = Math.max(0, (room - this.lanes * lane) / 2);
  }

  /** The content's length along the direction of scrolling. */
  get length(): number {
    const { vertical, top, bottom, left, right, gapX, gapY } = this.shape;
    const lines = Math.ceil(this.count / this.lanes);
    const ends = vertical ? top + bottom : left + right;
    return lines ? lines * this.step - (vertical ? gapY : gapX) + ends : ends;
  }

  /** The upper left corner of a cell: to the right and down from the content's upper left. */
  corner(index: number): { x: number; y: number } {
    const { vertical, cellWidth, cellHeight, gapX, gapY, left, top } = this.shape;
    const line = Math.floor(index / this.lanes);
    const lane = index % this.lanes;
    return vertical
      ? { x: left + this.aside + lane * (cellWidth + gapX), y: this.before + line * this.step }
      : { x: this.before + line * this.step, y: top + this.aside + lane * (cellHeight + gapY) };
  }

  /** The cells that show, whole or in part, when the reader has moved on this far: first, and one past the last. */
  range(offset: number): [first: number, end: number] {
    const { vertical, viewWidth, viewHeight } = this.shape;
    const view = vertical ? viewHeight : viewWidth;
    const firstLine = Math.max(0, Math.floor((offset - this.before) / this.step));
    const endLine = Math.max(firstLine, Math.ceil((offset + view - this.before) / this.step));
    return [Math.min(this.count, firstLine * this.lanes), Math.min(this.count, endLine * this.lanes)];
  }

  /** One past the last cell that shows as a whole. */
  endInView(offset: number): number {
    const { vertical, viewWidth, viewHeight, cellWidth, cellHeight } = this.shape;
    const reach = offset + (vertical ? viewHeight - cellHeight : viewWidth - cellWidth) + 0.5;
    return Math.min(this.count, (Math.floor((reach - this.before) / this.step) + 1) * this.lanes);
  }
}
