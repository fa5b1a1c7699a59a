import {
  button,
  card,
  emptyView,
  fill,
  group,
  INNER,
  look,
  progressBar,
  rows,
  text,
  upgradeRow,
  wideList,
} from '../../../component';
import { bigItem } from '../../bigItem';
import { feedCell } from '../../feedCell';
import { PAGE_HEIGHT, STAGE_HEIGHT } from '../../page';

const BUTTON_SIZE = [290, 88] as const;
const BAR_TOP = STAGE_HEIGHT + 10;
const ATTR_TOP = BAR_TOP + 92;
const LIST_TOP = ATTR_TOP + 166;

export default group('magicalUpLevelSubView', { size: [INNER, PAGE_HEIGHT] }, [
  bigItem(),
  card('levelCard', { top: BAR_TOP, center: [0, undefined], size: [INNER, 82] }, [
    text('curLevelTxt', '', {
      size: [104, 40],
      x: 22 - INNER / 2,
      align: 'left',
      fontSize: 30,
    }),
    text('upLevelTxt', '', { size: [70, 40], x: -148, fontSize: 28, color: look.gain }),
    group('expGroup', { x: 96 }, [
      progressBar('expBar', { size: [380, 32], kind: 'gold' }),
      text('expBarTxt', '', { size: [360, 28], y: 1, fontSize: 20, color: '#ffffff', outline: true }),
    ]),
    text('curExpTxt', '', { size: [380, 28], x: 96, y: 22, fontSize: 20, color: look.gain }),
  ]),
  rows('basicAttrList', {
    cell: upgradeRow('attr', INNER),
    size: [INNER, 156],
    gap: 4,
    top: ATTR_TOP,
    center: [0, undefined],
  }),
  wideList('ScrollView', {
    cell: feedCell(),
    top: LIST_TOP,
    bottom: 134,
    size: [INNER, 300],
    empty: emptyView('暂无神器', {
      icon: 'icon/crystal-ball',
      hint: '用星尘或其它神器升级，关卡奖杯里都有',
      height: 300,
    }),
  }),
  text('tipsBg', '长按图标可查看详情', {
    size: [INNER, 30],
    bottom: 96,
    center: [0, undefined],
    fontSize: 20,
    color: look.quiet,
  }),
  group('btnGroup', { bottom: 0, center: [0, undefined], size: [INNER, 92] }, [
    button('autoSelectBtn', '一键添加', { size: BUTTON_SIZE, x: -156 }),
    button('upLevelBtn', '升 级', { kind: 'gold', size: BUTTON_SIZE, x: 156 }),
  ]),
  group('maxLevelTipsGroup', { ...fill([LIST_TOP, 0, 0, 0]), active: false }, [
    text('maxLevelWords', '神器已满级', { size: [INNER, 60], fontSize: 34, color: look.gain }),
  ]),
]);
