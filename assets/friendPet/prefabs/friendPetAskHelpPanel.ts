import { bookmarks, emptyView, fullPanel, row, text, wideList } from '../../component';
import { personRow } from '../rows';

const BOTTOM_MARGIN = 32;

export default fullPanel(
  'friendPetAskHelpPanel',
  '求 救',
  [
    wideList('content', {
      cell: personRow('askHelpItem', 'blue', 576),
      top: 76,
      bottom: BOTTOM_MARGIN + 64,
      empty: emptyView('什么都没有哦', { icon: 'icon/handshake', hint: '好友和盟友都能来帮忙' }),
    }),
    row('callsLeft', { bottom: BOTTOM_MARGIN, center: [0, undefined], size: [400, 44], gap: 8 }, [
      text('askHelpTimeWords', '剩余求救：', { fontSize: 24 }),
      text('askHelpTime', '', { fontSize: 28 }),
    ]),
  ],
  { side: bookmarks('tabbar') },
);
