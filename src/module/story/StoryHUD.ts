/** What all scenes share. */
export const StoryHUD = {
  /** Seconds in which the dialogue box comes and goes. */
  BG_APPEAR_DURATION: 0.3,
} as const;
