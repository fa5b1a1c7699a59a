/** Beyond it nobody counts. */
const LAST_PLACE = 200;

export const placeText = (rank = 0): string => (rank > LAST_PLACE ? `${LAST_PLACE}+` : String(rank));
