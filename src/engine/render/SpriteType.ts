export enum SpriteType {
  Simple = 0,
  Sliced = 1,
  Tiled = 2,
  Filled = 3,
}

export enum FillType {
  Horizontal = 0,
  Vertical = 1,
  /** Around the middle, from the top, clockwise. */
  Radial = 2,
}
