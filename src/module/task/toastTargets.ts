/** Opens the target of an activity's toast. The activities replace this function. */
export const toastTargets = {
  openActivity(_code: number): void {},
};
