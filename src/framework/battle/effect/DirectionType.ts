/** Direction in which a fighter faces. As a factor it mirrors x offsets that are defined for the left side. */
export enum DirectionType {
  /** To the right, as fighters on the left side do. */
  Front = 1,
  Back = -1,
}
