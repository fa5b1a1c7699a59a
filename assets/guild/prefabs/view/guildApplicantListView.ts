import { use } from '#engine/prefab/build';
import { ApplyItemComp } from '#module/guild/items/ApplyItemComp';
import {
  button,
  emptyView,
  fullPanel,
  INNER,
  look,
  playerRow,
  row,
  share,
  text,
  wideList,
} from '../../../component';

const place = { size: [108, 80], fontSize: 24 } as const;
const cell = {
  ...playerRow('applicant', {
    height: 116,
    more: [
      button('refuseBtn', '拒绝', { ...place, kind: 'coral', x: INNER / 2 - 184 }),
      button('agreeBtn', '同意', { ...place, kind: 'green', x: INNER / 2 - 68 }),
    ],
  }),
  parts: [use(ApplyItemComp)],
};
const both = { size: [share(2), 92], fontSize: look.type.large } as const;

export default fullPanel('guildApplicantListView', '申请列表', [
  text('countLb', '', { top: 70, center: [0, undefined], size: [INNER, 40], align: 'left' }),
  wideList('applyListView', {
    cell,
    top: 118,
    bottom: 142,
    empty: emptyView('还没有人申请', { icon: 'icon/envelope', hint: '联盟的邀请会出现在世界聊天里' }),
  }),
  row('answers', { bottom: 36, center: [0, undefined], size: [INNER, 92], gap: 12 }, [
    button('refuseAllBtn', '删除所有', { ...both, kind: 'coral' }),
    button('agreeAllBtn', '一键通过', { ...both, kind: 'gold' }),
  ]),
]);
