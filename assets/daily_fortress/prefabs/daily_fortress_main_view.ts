/*
 * Arranges the page of the daily fortress: chapter tabs at the top, the list of stages between,
 * and a row with tries, team button and shop button at the bottom. The tabs end at 70 + 132 = 202,
 * and the stages start 16 below, at 218.
 */
import {
  button,
  emptyView,
  INNER,
  look,
  model,
  page,
  rows,
  text,
  triesPill,
  wideList,
} from '../../component';
import { teamChooser } from '../../component/teamChooser';
import { chapterTab, stageCard } from '../dreamCards';

/**
 * Both buttons stand on this line and reach up to 32 + 84 = 116, well below the list, which ends
 * at 168. The shop button ends 204 from the right edge, which leaves 12 before the team button at
 * 216.
 */
const BOTTOM_MARGIN = 32;

/** The dungeon of dreams: its chapters, and the stages that are open today. */
export default page('daily_fortress_main_view', '梦境挑战', { scene: 'night', close: true, help: true }, [
  rows('tab_list', {
    top: 70,
    center: [0, undefined],
    size: [INNER, 132],
    gap: 12,
    horizontal: true,
    justify: 'center',
    cell: chapterTab,
  }),
  wideList('stage_list', {
    cell: stageCard,
    top: 218,
    bottom: 168,
    empty: emptyView('今天没有梦境开放', { icon: 'icon/crescent-moon', hint: '明天再来看看吧' }),
  }),
  text('triesWords', '今日次数', { left: 46, bottom: 88, size: [150, 30], fontSize: 20, color: look.quiet }),
  triesPill({ icon: 'buyIcon', count: 'buyTimes', add: 'btn_add' }, { left: 38, bottom: BOTTOM_MARGIN + 6 }),
  teamChooser('battleFormationComponent', { right: 216, bottom: BOTTOM_MARGIN, size: [180, 84] }),
  model('npc_model', '', { right: 76, bottom: BOTTOM_MARGIN + 73, scale: 0.14 }),
  button('go_shop_btn', '黑市', {
    icon: 'icon/shopping-bags',
    right: 32,
    bottom: BOTTOM_MARGIN,
    size: [172, 84],
  }),
]);
