/** What the adventure wants to hear of its battles. It puts itself in; until then nobody listens. */
export const adventure = {
  /** Coins have come to their counter; without any, the counter may close. */
  collectCoins(_coins: number): void {},
  /** The player's finger has come down on the field. */
  countTap(): void {},
  /** The torch on the field has been tapped. */
  openTorch(): void {},
};
