/** What the adventure wants to hear of its battles. It puts itself in; until then nobody listens. */
export const adventure = {
  /** The coins that lay on the field have come to their counter. */
  landCoins(): void {},
  /** There were none: the counter may close. */
  closeCounter(): void {},
  /** The player's finger has come down on the field. */
  countTap(): void {},
  /** The torch on the field has been tapped. */
  openTorch(): void {},
};
