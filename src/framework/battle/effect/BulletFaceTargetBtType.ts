/** Whose place a bullet starts from or flies to. */
export enum BulletFaceTargetBtType {
  Self = 0,
  Target = 1,
}
