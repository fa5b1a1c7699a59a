import { emptyView, fullPanel, wideList } from '../../component';
import { personRow } from '../rows';

export default fullPanel('friendPetRevengePanel', '复 仇', [
  wideList('content', {
    cell: personRow('revengeItem', 'gold'),
    top: 76,
    bottom: 32,
    empty: emptyView('什么都没有哦', { icon: 'icon/raised-fist', hint: '谁挖走了你的宠物，这里都看得到' }),
  }),
]);
