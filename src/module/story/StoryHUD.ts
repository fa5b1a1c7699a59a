/** Settings of all scenes. */
export const StoryHUD = {
  /** Seconds in which the dialogue box appears or disappears. */
  BG_APPEAR_DURATION: 0.3,
} as const;
