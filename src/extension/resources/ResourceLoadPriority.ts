/** Tasks of a higher priority start first. */
export enum ResourceLoadPriority {
  LOW = 1,
  NORMAL = 2,
  HIGH = 3,
}
