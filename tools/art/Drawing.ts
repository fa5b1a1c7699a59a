/** Distances from the edges, in design units. */
export type Borders = readonly [left: number, top: number, right: number, bottom: number];

/** A picture drawn by code, in units of the 720 wide design. */
export interface Drawing {
  readonly width: number;
  readonly height: number;
  /** What keeps its size when the picture is stretched. */
  readonly borders?: Borders;
  /** Made as large as its frame allows and stood on the lower edge, whatever room the drawing leaves around it. */
  readonly isStanding?: boolean;
  /** Elements of SVG, with the origin at the upper left corner. */
  readonly body: string;
}
