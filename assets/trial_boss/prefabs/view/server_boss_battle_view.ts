import { bossFight } from '../../bossFight';

export default bossFight('server_boss_battle_view', 'night');
