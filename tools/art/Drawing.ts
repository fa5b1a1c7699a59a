/** Distances from the edges, in design units. */
export type Borders = readonly [left: number, top: number, right: number, bottom: number];

/** A picture drawn by code, in units of the 720 wide design. */
export interface Drawing {
  readonly width: number;
  readonly height: number;
  /** Borders that keep their size when the picture is stretched. */
  readonly borders?: Borders;
  /** Trimmed, enlarged to fill its frame, and placed on the lower edge. */
  readonly isStanding?: boolean;
  /** Elements of SVG, with the origin at the upper left corner. */
  readonly body: string;
}
