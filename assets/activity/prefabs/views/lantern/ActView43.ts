import {
  closeButton,
  emptyView,
  eventStage,
  panel,
  picture,
  resourceBar,
  ribbon,
  wideList,
} from '../../../../component';
import { hugsList, lookedAtOffer } from '../../../shops';

const STAGE = [608, 168] as const;

export default hugsList(
  panel('ActView43', { size: [672, 1120], close: false }, [
    eventStage(STAGE, [
      picture('lantern', 'icon/red-paper-lantern', { size: [112, 112], x: -210, y: -14 }),
      resourceBar('resourceBar', { x: 90, y: -20, size: [320, 50], justify: 'center' }),
    ]),
    wideList('list', {
      cell: lookedAtOffer(),
      top: 240,
      bottom: 32,
      empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
    }),
    ribbon(''),
    closeButton('img_back'),
  ]),
);
