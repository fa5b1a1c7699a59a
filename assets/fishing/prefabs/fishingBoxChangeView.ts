import { FishingBoxChangeFishItemRenderComponent } from '#module/fishing/component/FishingBoxChangeFishItemRenderComponent';
import { button, emptyView, fullPanel, group, INNER, look, share, text, wideList } from '../../component';
import { fishRow } from '../kit/fishRow';

const change = button('btn_change', '更换', { x: INNER / 2 - 82, size: [132, 80], fontSize: 28 });
const caught = fishRow('cur_fishItem', FishingBoxChangeFishItemRenderComponent, undefined, 'card_gold');

export default fullPanel('fishingBoxChangeView', '鱼缸已满', [
  group('caught', { top: 0, center: [0, undefined], size: [INNER, 330] }, [
    text('changeHint', '当前鱼缸容量已满，需要先售出才能放入', {
      top: 74,
      center: [0, undefined],
      size: [INNER, 60],
      lineHeight: 30,
      color: look.quiet,
    }),
    { ...caught, y: 165 - 148 - 62 },
    text('lb_current_type', '', { top: 284, left: 4, size: [share(2), 40], align: 'left' }),
    text('lb_type_num', '', { top: 284, right: 4, size: [share(2), 40], align: 'right' }),
  ]),
  wideList('list_type', {
    cell: fishRow('boxedFish', FishingBoxChangeFishItemRenderComponent, change),
    top: 336,
    bottom: 32,
    empty: emptyView('没有鱼在等待', { icon: 'thing/fish_bowl' }),
  }),
]);
