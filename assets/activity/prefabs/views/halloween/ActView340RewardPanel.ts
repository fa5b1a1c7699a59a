import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView340RewardPanelComponent } from '#module/games/items/ActView340RewardPanelComponent';
import { caption, emptyView, itemCell, panel, skin, wideList } from '../../../../component';

const ROW = [608, 112] as const;

const find: NodeSpec = {
  name: 'findRow',
  size: ROW,
  parts: [use(ActView340RewardPanelComponent)],
  children: [
    skin('findGround', 'speech', { size: ROW, color: '#54416e' }),
    itemCell('find', { side: 88, x: -240, tappable: true }),
    caption('findName', '', { size: [300, 40], x: -170, fontSize: 28, align: 'left' }),
    caption('findCount', '', { size: [120, 40], x: 226, fontSize: 30 }),
  ],
};

export default panel('ActView340RewardPanel', { title: '本层奖励', size: [672, 860] }, [
  wideList('itemList', {
    cell: find,
    top: 72,
    bottom: 32,
    empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
  }),
]);
