import { FriendCansLO } from '#config/table/friends';
import { Feature } from '#proxy/proto/CommonProto';
import { holdingTime, MAX_CANS } from '#rules/friends/cans';
import { canTreats, heartTreats } from '#rules/friends/treats';
import { pastime } from '../pastime';

const FRIENDS = 12;
const MINUTE = 60;

/** The player takes all hearts once a day, and always holds the maximum number of cans, of the lowest levels. */
export default pastime(Feature.Friend, (player) => {
  const levels = FriendCansLO.store.getValues().slice(0, MAX_CANS);
  let day = -1;
  let opened = 0;
  let ripeAt: number | undefined;
  return () => {
    if (day !== player.day) {
      day = player.day;
      player.wallet.add(heartTreats(player.best, FRIENDS));
    }
    if (ripeAt !== undefined && player.minutes < ripeAt) return;
    if (ripeAt !== undefined) {
      for (const row of levels) player.wallet.add(canTreats(row, player.best, player.random()));
      opened += levels.length;
    }
    ripeAt = player.minutes + holdingTime(levels[0], opened) / MINUTE;
    player.reached.cans = opened;
  };
});
