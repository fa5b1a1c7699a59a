import { type IconName, iconFamilies } from '../icons';
import type { Frame } from './Frame';
import { pictureInName } from './names';
import { own } from './own';

const nth = <T>(list: readonly T[], number: number): T =>
  list[((number % list.length) + list.length) % list.length];

/** Pictures of qualities are numbered from green (1) to dark gold (7), then white (8). */
const quality = (picture: string): Frame => `kit/cell_${((Number(picture) % 8) + 1) as 1}`;

const professions: Readonly<Record<string, Frame>> = {
  zhanshi: 'thing/badge_warrior',
  tanke: 'thing/badge_tank',
  cike: 'thing/badge_assassin',
  fashi: 'thing/badge_mage',
  fuzhu: 'thing/badge_support',
  sheshou: 'thing/badge_archer',
};

/** Icons of a hero's attributes, by the short names in which their pictures end. */
const attributes: Readonly<Record<string, IconName>> = {
  gj: 'crossed-swords',
  gongji: 'crossed-swords',
  sm: 'red-heart',
  shengming: 'red-heart',
  xueliang: 'red-heart',
  fy: 'shield',
  fangyu: 'shield',
  sd: 'running-shoe',
  sudu: 'running-shoe',
  bj: 'collision',
  bjl: 'collision',
  bjsh: 'bomb',
  dkbj: 'military-helmet',
  kbl: 'military-helmet',
  mzl: 'bullseye',
  sbl: 'dashing-away',
  zs: 'fire',
  ms: 'safety-vest',
  jz: 'bow-and-arrow',
  jzl: 'bow-and-arrow',
  gd: 'boxing-glove',
  gsl: 'boxing-glove',
  gdqd: 'hammer',
  mkl: 'unlocked',
  pj: 'pick',
  xx: 'drop-of-blood',
  fs: 'cactus',
  zl: 'sparkling-heart',
  sl: 'heart-with-ribbon',
  zzms: 'crown',
  kzl: 'chains',
  rx: 'flexed-biceps',
  lxdl: 'reminder-ribbon',
  zsdk: 'droplet',
  bddk: 'scarf',
  xydl: 'dizzy',
};

/** Weapon, helmet, armour and boots. */
const armour = ['icon/crossed-swords', 'icon/military-helmet', 'icon/coat', 'icon/hiking-boot'] as const;
const banners = ['red', 'blue', 'green', 'purple', 'gold'] as const;
const cells = [1, 3, 6, 7] as const;
/** Numbers of the jigsaw's pieces. */
const pieces = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16] as const;
const fishCells = [1, 3, 4, 5, 6, 7] as const;

/** Series of pictures, tried in order on the last part of a path. Undefined passes the path on to the next pattern. */
export const picturePatterns: readonly [RegExp, (...found: string[]) => Frame | undefined][] = [
  [/^common_img_(?:wppzk|(?:new)?pinzhikuang|jskuang)_(\d)$/, quality],
  [/^(?:hssd_img_pzk|cz_img_pzk0)(\d)$/, quality],
  [/^dy_img_tjdi(\d)$/, (n) => `kit/cell_${nth(fishCells, Number(n) - 1)}`],
  [/^nsj_im_gezi(\d)$/, (n) => `kit/cell_${nth(cells, Number(n) - 1)}`],
  [/_(?:tt)?(zhanshi|tanke|cike|fashi|fuzhu|sheshou)$/, (name) => professions[name]],
  [
    /^(?:icon_attribute|vob__?icon_shuxing|yingxiong_icon_shuxing|Tips_icon|jspy_icon|cck_img)_([a-z]+)(?:_01)?$/,
    (name) => {
      const sign = own(attributes, name);
      return sign && `icon/${sign}`;
    },
  ],
  // Pages of the summoner's handbook that aren't learned yet.
  [/^(attack|heal|defence)2$/, (name) => pictureInName(name)],
  [/^equip_\d*(\d)$/, (n) => nth(armour, Number(n) - 1)],
  [/^bq_icon_expression(\d+)$/, (n) => `icon/${nth(iconFamilies.faces, Number(n))}`],
  [/^gonghui_img_tuan(\d+)$/, (n) => `thing/banner_${nth(banners, Number(n) - 1)}`],
  [/^gonghui_img_qizi(\d+)$/, (n) => `icon/${nth(iconFamilies.heroes, Number(n) - 1)}`],
  [/^gt_img_guantou([1-5])(2?)$/, (n, isOpen) => `thing/can_${Number(n) as 1}${isOpen ? '_open' : ''}`],
  [/^cz_img_jq\d$/, () => 'icon/admission-tickets'],
  [/^cz_img_dq\d$/, () => 'icon/gem-stone'],
  [/^sdj_img_pintul(\d+)$/, (n) => `thing/piece_${nth(pieces, Number(n) - 1)}`],
  [/^sdj_img_pintu\d+$/, () => 'kit/card_sunk'],
  [
    /^common_btn_anniu(\d)$/,
    (n) => nth(['kit/card_gold', 'kit/card_silver', 'kit/card_bronze'] as const, Number(n) - 1),
  ],
  [/^jspy_btn_xing\d$/, () => 'icon/glowing-star'],
  [/^cf_img_\w+pai(?:zheng|fan)$/, () => 'icon/flower-playing-cards'],
  [/^halo_\d+$/, () => 'kit/glow'],
  [/dizuo_?\d*$/, () => 'kit/platform'],
  [/^yingxiong_bg/, () => 'kit/stage'],

  // Parts that other names have in common
  [/baoxiang\w*kai/, () => 'thing/chest_open'],
  [/baoxiang|xiangzi/, () => 'thing/chest'],
  [/libao/, () => 'icon/wrapped-gift'],
  [/hongdian/, () => 'kit/dot'],
  [/guanbi/, () => 'kit/close'],
  [/jiantou/, () => 'kit/arrow_right'],
  [/jindu\w*di/, () => 'kit/bar_back'],
  [/jindu/, () => 'kit/bar_green'],
  [/_suo\d?$/, () => 'kit/lock'],
  [/_gou\d?$/, () => 'kit/tick'],
  [/touxiangk/, () => 'kit/head_frame'],
  [/_bg_szg$/, () => 'scene/sea'],
  [/^dy_bg_/, () => 'scene/lake'],
  [/^(?:sdj|nsj)_bg_/, () => 'scene/snow'],
  [/^cf_bg_/, () => 'scene/hall'],
  [/_bg_(?:zi|\w*xs)$/, () => 'scene/night'],
  [/(?:^|_)bg_?\d*(?:_|$)|beijing|^img_viewBg$/, () => 'scene/meadow'],
  [/_btn_/, () => 'kit/btn_gold'],
  [/_img_/, () => 'kit/card'],
];
