import {
  activityRow,
  button,
  EVENT_BODY,
  EVENT_FOOT,
  emptyView,
  eventPage,
  extraLine,
  group,
  INNER,
  look,
  text,
  wideList,
} from '../../../component';

const FOOT_HEIGHT = 112;

/** A list, with a button below that sells something for all of it. */
export default eventPage(
  'ActView31',
  [
    wideList('list', {
      cell: activityRow(),
      top: EVENT_BODY,
      bottom: EVENT_FOOT + FOOT_HEIGHT,
      empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
    }),
    group('buyNode', { size: [INNER, 96], bottom: EVENT_FOOT, center: [0, undefined], active: false }, [
      text('tip_buy', '', { size: [300, 72], x: -150, fontSize: 22, color: look.quiet }),
      button('ColorBtn_buy', '', { kind: 'gold', size: [288, 96], x: 160 }),
    ]),
  ],
  [extraLine({ x: 186, y: -48 })],
);
