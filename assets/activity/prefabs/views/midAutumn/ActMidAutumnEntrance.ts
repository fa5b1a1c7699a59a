import { festivalScene } from '../../../festival';

export default festivalScene('ActMidAutumnEntrance', '中秋佳节', 'night', [
  ['btn_19', '月 下 丰 收', 'icon/deciduous-tree', 0, 0],
  ['btn_20', '每 日 任 务', 'icon/scroll', 0, 1],
  ['btn_7006', '节 日 特 惠', 'icon/wrapped-gift', 0, 2],
  ['btn_18', '月 饼 大 会', 'icon/moon-cake', 1, 0],
  ['btn_68', '每 日 签 到', 'icon/spiral-calendar', 1, 1],
  ['btn_28', '节 日 商 店', 'icon/ferris-wheel', 1, 2],
  ['btn_17', '嫦 娥 奔 月', 'icon/full-moon-face', 2, 0],
  ['btn_1016', '中 秋 豪 礼', 'icon/ribbon', 2, 1],
]);
