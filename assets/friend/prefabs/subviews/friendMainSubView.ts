import {
  button,
  costButton,
  emptyView,
  group,
  iconButton,
  look,
  picture,
  row,
  text,
  wideList,
} from '../../../component';
import { canRow, friendRow, WIDTH } from '../../rows';
import { canShelf } from '../../shelf';
import { staminaPill } from '../../staminaPill';

/** Distance from the panel's upper edge to the line with the stamina. */
const STAMINA_TOP = 66;
/** Distance from the panel's upper edge to the lists. */
const CONTENT_TOP = 134;
const buttonsPlace = { bottom: 32, center: [0, undefined], size: [WIDTH, 84] } as const;

const people = (name: string, words: string, icon: string, hint: string) =>
  wideList(name, {
    cell: friendRow(),
    top: CONTENT_TOP,
    bottom: 132,
    size: [WIDTH, 800],
    empty: emptyView(words, { icon, hint }),
  });

// A page of `friendView`, which has the panel, its title and the close button.
export default group('friendMainSubView', { size: [624, 1120] }, [
  staminaPill({ top: STAMINA_TOP + 9, left: 40 }),
  row('gp_friendNum', { top: STAMINA_TOP + 12, right: 116, size: [150, 40], justify: 'end', gap: 8 }, [
    picture('friendNumIcon', 'icon/busts-in-silhouette', { size: [34, 34] }),
    text('lb_friendNum', '', { fontSize: 24 }),
  ]),
  iconButton('record_btn', 'icon/scroll', { top: STAMINA_TOP - 8, right: 24, pictureSize: [54, 54] }),

  people('friendList', '还没有好友', 'icon/handshake', '在推荐好友里找几个吧'),
  people('requestList', '暂时没有申请', 'icon/envelope', '新的申请会出现在这里'),
  people('recommendList', '暂时没有推荐', 'icon/busts-in-silhouette', '刷新一下试试'),
  wideList('canList', {
    cell: canRow(),
    top: 432,
    bottom: 32,
    size: [WIDTH, 640],
    empty: emptyView('还没有罐头', { icon: 'icon/canned-food', hint: '好友越多，罐头越多', height: 400 }),
  }),
  canShelf(CONTENT_TOP),

  button('btn_giftAll', '领取并赠送', {
    bottom: 32,
    center: [0, undefined],
    size: [360, 84],
    kind: 'gold',
    icon: 'icon/red-heart',
    fontSize: 28,
  }),
  row('gp_request', { ...buttonsPlace, gap: 12 }, [
    button('btn_regectAll', '一键忽略', { size: [200, 84], kind: 'coral', fontSize: 24 }),
    button('btn_agreeAll', '一键同意', { size: [364, 84], kind: 'gold', fontSize: 28 }),
  ]),
  row('gp_recommend', { ...buttonsPlace, gap: 24 }, [
    text('lb_refreshTime', '', { fontSize: 20, color: look.quiet }),
    costButton('btn_refresh', '刷新', {
      size: [320, 84],
      kind: 'gold',
      icon: 'icon/clockwise-vertical-arrows',
    }),
  ]),
  // The host, such as a mini-game platform, draws the player's friends in this area.
  group('gp_wxGame', { top: CONTENT_TOP, bottom: 32, center: [0, undefined], size: [WIDTH, 954] }, [
    group('hostFriends', { top: 0, bottom: 110, center: [0, undefined], size: [WIDTH, 844] }),
    button('btn_addMe', '加我好友', {
      bottom: 0,
      center: [0, undefined],
      size: [360, 84],
      kind: 'gold',
      fontSize: 28,
    }),
  ]),
]);
