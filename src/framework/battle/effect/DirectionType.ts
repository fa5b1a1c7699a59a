/** Which way a fighter looks; the value is the factor that mirrors what is told for the left side. */
export enum DirectionType {
  /** To the right, as those on the left side do. */
  Front = 1,
  Back = -1,
}
