import { Feature } from '#proxy/proto/CommonProto';
import { diamonds } from '../../game/codes';
import { Fisher } from '../Fisher';
import { pastime } from '../pastime';

/** Who hasn't looked for so many minutes was away. */
const AWAY = 3;

/** His otter fishes while he is there. Of what they earn only the diamonds leave the ponds. */
export default pastime(Feature.Fishing, (player) => {
  const fisher = new Fisher(player.random);
  let since = 0;
  return () => {
    const { minutes } = player;
    if (minutes - since < AWAY) fisher.visit(since, minutes - since);
    since = minutes;
    if (fisher.diamonds) player.wallet.add([diamonds(fisher.diamonds)]);
    fisher.diamonds = 0;
    player.reached.angler = fisher.angler.level;
  };
});
