import { Feature } from '#proxy/proto/CommonProto';
import { diamonds } from '../../game/codes';
import { Fisher } from '../Fisher';
import { pastime } from '../pastime';

/** Minutes between two calls from which on the player was away. */
const MIN_ABSENCE = 3;

/** The player fishes during all visits. Only the diamonds are of use outside fishing. */
export default pastime(Feature.Fishing, (player) => {
  const fisher = new Fisher(player.random);
  let since = 0;
  return () => {
    const { minutes } = player;
    if (minutes - since < MIN_ABSENCE) fisher.visit(since, minutes - since);
    since = minutes;
    if (fisher.diamonds) player.wallet.add([diamonds(fisher.diamonds)]);
    fisher.diamonds = 0;
    player.reached.angler = fisher.angler.level;
  };
});
