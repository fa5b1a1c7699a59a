/** Callbacks from battles to the adventure, which replaces these empty ones with its own. */
export const adventure = {
  /** The coins from the field have reached their counter. */
  landCoins(): void {},
  /** The battle has ended without coins on the field: their counter may close. */
  closeCounter(): void {},
  /** The player has tapped the field. */
  countTap(): void {},
  /** The torch on the field has been tapped. */
  openTorch(): void {},
};
