import { SeasonArenaBattleRecordItem } from '#module/season_arena/components/SeasonArenaBattleRecordItem';
import { duelPanel } from '../../../component';

export default duelPanel(
  'season_arena_battle_record_view',
  SeasonArenaBattleRecordItem,
  '每场竞技场对战都可以在这里重新观看',
);
