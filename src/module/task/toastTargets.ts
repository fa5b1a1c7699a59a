/** Where toasts of others lead. The activities put their own way in. */
export const toastTargets = {
  openActivity(_code: number): void {},
};
