import {
  activityRow,
  button,
  EVENT_BODY,
  EVENT_FOOT,
  emptyView,
  eventPage,
  extraLine,
  group,
  text,
  wideList,
} from '../../component';

/** A list of gifts, goals or offers. Activities that sell something for all of them show the button below. */
export default eventPage(
  'ActListSubView',
  [
    wideList('list', {
      cell: activityRow(),
      top: EVENT_BODY,
      bottom: EVENT_FOOT,
      empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
    }),
    group('buyNode', { size: [608, 130], bottom: EVENT_FOOT, center: [0, undefined], active: false }, [
      text('tip_buy', '', { size: [320, 64], x: -144, fontSize: 22 }),
      button('ColorBtn_buy', '', { kind: 'gold', size: [280, 96], x: 164 }),
    ]),
  ],
  [extraLine({ x: 186, y: -48 })],
);
