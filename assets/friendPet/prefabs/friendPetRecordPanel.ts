import { emptyView, fullPanel, wideList } from '../../component';
import { recordRow } from '../rows';

export default fullPanel('friendPetRecordPanel', '记录信息', [
  wideList('recordList', {
    cell: recordRow(),
    top: 76,
    bottom: 32,
    empty: emptyView('还没有记录', { icon: 'icon/scroll', hint: '抓一只宠物，故事就开始了' }),
  }),
]);
