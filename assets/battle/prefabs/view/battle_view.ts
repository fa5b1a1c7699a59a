import { fightView, roundPill } from '../../fightView';
import { teamsBoard } from '../../teamsBoard';

/** The usual battle: two teams. */
export default fightView('battle_view', { scene: 'scene/meadow' }, [teamsBoard(), roundPill(128)]);
