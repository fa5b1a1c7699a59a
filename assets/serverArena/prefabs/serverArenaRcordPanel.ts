import { ServerArenaRecordPanelItem } from '#module/serverArena/items/ServerArenaRecordPanelItem';
import { fullPanel } from '../../component';
import { recordList } from '../../season_arena/arenaParts';

export default fullPanel('serverArenaRcordPanel', '战斗记录', [
  recordList(
    {
      heads: ['leftPlayerHead', 'rightPlayerHead'],
      names: ['leftPlayerName', 'rightPlayerName'],
      scores: ['leftPlayerScore', 'rightPlayerScore'],
      replay: 'watchBtn',
      date: 'battleDate',
    },
    ServerArenaRecordPanelItem,
  ),
]);
