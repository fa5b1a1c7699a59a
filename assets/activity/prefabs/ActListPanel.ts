import {
  activityRow,
  emptyView,
  eventClock,
  eventPanel,
  eventStage,
  extraLine,
  picture,
  wideList,
} from '../../component';

const STAGE = [608, 168] as const;

export default eventPanel(
  'ActListPanel',
  '',
  [672, 1120],
  eventStage(STAGE, [
    picture('img_viewBg', '', { size: STAGE }),
    eventClock({ x: -286, y: -52 }),
    extraLine({ x: 176, y: -52 }),
  ]),
  [
    wideList('list', {
      ...{ cell: activityRow(), top: 240, bottom: 32 },
      empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
    }),
  ],
);
