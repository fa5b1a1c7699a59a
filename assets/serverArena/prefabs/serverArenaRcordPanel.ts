import { ServerArenaRecordPanelItem } from '#module/serverArena/items/ServerArenaRecordPanelItem';
import { duelPanel } from '../../component';

export default duelPanel(
  'serverArenaRcordPanel',
  ServerArenaRecordPanelItem,
  '每场竞技场对战都可以在这里重新观看',
);
