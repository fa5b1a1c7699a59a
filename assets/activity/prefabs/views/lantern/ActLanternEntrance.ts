import { festivalScene } from '../../../festival';

export default festivalScene('ActLanternEntrance', '元宵佳节', 'dusk', [
  ['btn_19', '佳 节 祈 福', 'icon/shinto-shrine', 0, 0],
  ['btn_20', '每 日 任 务', 'icon/scroll', 0, 1],
  ['btn_7006', '元 宵 特 惠', 'icon/wrapped-gift', 0, 2],
  ['btn_18', '齐 聚 团 圆', 'icon/dumpling', 1, 0],
  ['btn_43', '节 日 使 者', 'icon/carp-streamer', 1, 1],
  ['btn_68', '每 日 签 到', 'icon/spiral-calendar', 1, 2],
  ['btn_17', '元 宵 盛 会', 'icon/fireworks', 2, 0],
  ['btn_7010', '积 分 达 标', 'icon/bullseye', 2, 1],
  ['btn_1016', '元 宵 豪 礼', 'icon/ribbon', 2, 2],
]);
