/** Lower ranks are shown as "200+". */
const LAST_SHOWN_RANK = 200;

export const placeText = (rank = 0): string =>
  rank > LAST_SHOWN_RANK ? `${LAST_SHOWN_RANK}+` : String(rank);
