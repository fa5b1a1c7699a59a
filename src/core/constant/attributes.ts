import { AttrForm } from '#proxy/proto/battle/attributes';

/** Name and pictures of an attribute on the screens. Some attributes have no pictures. */
export interface AttrConfig {
  name: string;
  icon: string;
  icon2: string;
  icon3: string;
  specialIcon?: string;
}

type Family = [
  base: number,
  kinds: readonly number[],
  name: string,
  icon?: string,
  icon2?: string,
  icon3?: string,
  specialIcon?: string,
];

const { Share, Bonus, Team } = AttrForm;
// Offsets from an attribute's number to its kinds. 0 is the value itself.
const heroKinds = [0, Share];
const percentKind = [Share];
const usualKinds = [...heroKinds, Team, Team + Share];
const mainKinds = [...usualKinds, Bonus, Team + Bonus];

const families: Family[] = [
  [
    1,
    mainKinds,
    '攻击',
    'jspy_icon_gongji',
    'icon_attribute_gj_01',
    'vob_icon_shuxing_gj',
    'ui/hero_inherit/cck_img_gongji',
  ],
  [
    2,
    mainKinds,
    '生命',
    'jspy_icon_xueliang',
    'icon_attribute_sm_01',
    'vob__icon_shuxing_sm',
    'ui/hero_inherit/cck_img_shengming',
  ],
  [3, mainKinds, '防御', 'jspy_icon_fangyu', 'icon_attribute_fy_01', 'vob__icon_shuxing_fy'],
  [4, mainKinds, '速度', 'jspy_icon_sudu', 'icon_attribute_sd_01', 'vob__icon_shuxing_sd'],
  [5, usualKinds, '怒气'],
  [11, usualKinds, '暴击率', 'Tips_icon_bj', 'icon_attribute_bjl_01', 'vob_icon_shuxing_bjl'],
  [
    12,
    usualKinds,
    '暴击伤害',
    'yingxiong_icon_shuxing_bjsh',
    'icon_attribute_bjsh_01',
    'vob_icon_shuxing_bjsh',
  ],
  [13, usualKinds, '抗暴率', 'Tips_icon_dkbj', 'icon_attribute_kbl_01', 'vob_icon_shuxing_kbl'],
  [14, usualKinds, '命中率', 'yingxiong_icon_shuxing_mzl', 'icon_attribute_mzl_01', 'vob_icon_shuxing_mzl'],
  [15, usualKinds, '闪避率', 'yingxiong_icon_shuxing_sbl', 'icon_attribute_sbl_01', 'vob_icon_shuxing_sbl'],
  [16, usualKinds, '增伤', 'yingxiong_icon_shuxing_zs', 'icon_attribute_zs_01', 'vob__icon_shuxing_zs'],
  [17, usualKinds, '免伤', 'yingxiong_icon_shuxing_ms', 'icon_attribute_ms_01', 'vob_icon_shuxing_ms'],
  [18, usualKinds, '精准率', 'Tips_icon_jz', 'icon_attribute_jzl_01', 'vob_icon_shuxing_jzl'],
  [19, usualKinds, '格挡率', 'Tips_icon_gd', 'icon_attribute_gsl_01', 'vob_icon_shuxing_gsl'],
  [
    20,
    usualKinds,
    '格挡强度',
    'yingxiong_icon_shuxing_gdqd',
    'icon_attribute_gdqd_01',
    'vob_icon_shuxing_gdqd',
  ],
  [21, usualKinds, '免控率', 'yingxiong_icon_shuxing_mkl', 'icon_attribute_mkl_01', 'vob_icon_shuxing_mkl'],
  [22, usualKinds, '破甲', 'yingxiong_icon_shuxing_pj', 'icon_attribute_pj_01', 'vob_icon_shuxing_pj'],
  [23, usualKinds, '吸血', 'yingxiong_icon_shuxing_xx', 'icon_attribute_xx_01', 'vob_icon_shuxing_xx'],
  [24, usualKinds, '反伤', 'yingxiong_icon_shuxing_fs', 'icon_attribute_fs_01', 'vob_icon_shuxing_fs'],
  [25, usualKinds, '治疗效果', 'yingxiong_icon_shuxing_zl', 'icon_attribute_zl_01', 'vob_icon_shuxing_zl'],
  [26, usualKinds, '被治疗效果', 'yingxiong_icon_shuxing_sl', 'icon_attribute_sl_01', 'vob_icon_shuxing_sl'],
  [27, usualKinds, '技能系数加成'],
  [28, usualKinds, '受伤技能系数'],
  [29, usualKinds, '技能增伤'],
  [30, usualKinds, '技能免伤'],
  [
    32,
    heroKinds,
    '最终免伤',
    'yingxiong_icon_shuxing_zzms',
    'icon_attribute_zzms_01',
    'vob_icon_shuxing_zzms',
  ],
  [33, heroKinds, '控制率', 'yingxiong_icon_shuxing_kzl', 'icon_attribute_kzl_01', 'vob_icon_shuxing_kzl'],
  [34, usualKinds, '破甲抵抗', 'yingxiong_icon_shuxing_rx', 'icon_attribute_rx_01', 'vob_icon_shuxing_rx'],
  [39, usualKinds, '暴伤抵抗'],
  [40, usualKinds, '流血抵抗', 'Tips_icon_lxdl'],
  [41, usualKinds, '灼烧抵抗', 'Tips_icon_zsdk'],
  [42, usualKinds, '冰冻抵抗', 'Tips_icon_bddk'],
  [43, usualKinds, '眩晕抵抗', 'Tips_icon_xydl'],
  [45, percentKind, '对战士技能免伤'],
  [46, percentKind, '对坦克技能免伤'],
  [47, percentKind, '对刺客技能免伤'],
  [48, percentKind, '对法师技能免伤'],
  [49, percentKind, '对辅助技能免伤'],
  [50, percentKind, '对射手技能免伤'],
];

/** A picture in one of the folders of attribute icons. */
const picture = (folder: string, name?: string) => (name ? `resources/ui/common/${folder}/${name}` : '');

/**
 * The attributes by number. All kinds of one attribute bear the same name, with "全体" before it where the whole
 * team has it: screens find the kinds of an attribute by comparing names.
 */
export const ATTR_CONFIG: Readonly<Partial<Record<number, AttrConfig>>> = Object.fromEntries(
  families.flatMap(([base, kinds, name, icon, icon2, icon3, specialIcon]) =>
    kinds.map((kind): [number, AttrConfig] => [
      base + kind,
      {
        name: kind < Team ? name : `全体${name}`,
        icon: picture('attr', icon),
        icon2: picture('attr2', icon2),
        icon3: picture('attr3', icon3),
        ...(specialIcon && { specialIcon }),
      },
    ]),
  ),
);

/** The sets of attributes, each with its own numbers. */
export enum ATTR_TYPE {
  Player = 1,
  Fishing = 2,
}
