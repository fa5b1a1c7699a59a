import { use } from '#engine/prefab/build';
import { QualifyingRcordViewItem } from '#module/qualifying/items/QualifyingRcordViewItem';
import { duelRow, emptyView, fullPanel, wideList } from '../../component';

const row = duelRow('record', {
  heads: ['leftPlayerHead', 'rightPlayerHead'],
  names: ['leftPlayerName', 'rightPlayerName'],
  scores: ['leftPlayerStage', 'rightPlayerStage'],
  replay: 'watchBtn',
  date: 'battleDate',
});

export default fullPanel('qualifyingRcordView', '战斗记录', [
  wideList('recordList', {
    cell: { ...row, parts: [use(QualifyingRcordViewItem)] },
    top: 72,
    bottom: 32,
    empty: emptyView('还没有对战记录', {
      icon: 'icon/crossed-swords',
      hint: '每场排位赛都可以在这里重新观看',
    }),
  }),
]);
