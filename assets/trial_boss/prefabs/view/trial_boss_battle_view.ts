import { bossFight } from '../../bossFight';

export default bossFight('trial_boss_battle_view', 'autumn');
