import { SeasonArenaBattleRecordItem } from '#module/season_arena/components/SeasonArenaBattleRecordItem';
import { fullPanel } from '../../../component';
import { recordList } from '../../arenaParts';

export default fullPanel('season_arena_battle_record_view', '战斗记录', [
  recordList(
    {
      heads: ['playerHead_node_l', 'playerHead_node_r'],
      names: ['name_lb_l', 'name_lb_r'],
      scores: ['integral_lb_l', 'integral_lb_r'],
      replay: 'detail_Btn',
      date: 'battleDate',
    },
    SeasonArenaBattleRecordItem,
  ),
]);
