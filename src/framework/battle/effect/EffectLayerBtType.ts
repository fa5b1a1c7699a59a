/** Layer in which an effect is drawn, lowest first. */
export enum EffectLayerBtType {
  /** On the ground, below the fighters. */
  BOTTOM = 0,
  /** Over the fighters. */
  TOP = 1,
  /** Over bars and numbers. */
  MSG = 2,
}
