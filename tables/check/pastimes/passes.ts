import { MODULE_Common_Enum as Feature } from '#proxy/proto/CommonProto';
import { passSteps } from '#server/game/activities/passGifts';
import { range } from '../../game/curves';
import { pastime } from '../pastime';

/** Two weeks of daily tasks lead so far. */
const [DAYS, LEVELS] = [14, 20];

/** He takes the free gifts of the pass that runs. */
export default pastime(Feature.WonderfulActivity, (player) => {
  const steps = passSteps(range(1, LEVELS));
  const first = player.day;
  let taken = 0;
  return () => {
    const days = player.day - first;
    const level = Math.floor(days / DAYS) * LEVELS + Math.floor(((days % DAYS) * LEVELS) / DAYS);
    for (; taken < level; taken++) player.wallet.add(steps[taken % LEVELS].free ?? []);
  };
});
