import { fightView, roundPill } from '../../battle/fightView';
import { teamsBoard } from '../../battle/teamsBoard';
import { caption } from '../../kit';

/** A battle in the tower, high above the land, with the name of its floor. */
export default fightView('championBattleView', { scene: 'scene/snow', hits: 250 }, [
  teamsBoard(),
  caption('floorName', '', { top: 128, center: [0, undefined], size: [560, 46], fontSize: 34 }),
  roundPill(180),
]);
