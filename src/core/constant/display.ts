const COMMON = 'resources/ui/common/';

/** Names of a quality colour and of the quality. White and dark gold name no quality. */
export const COLOR_CONFIG: Readonly<Partial<Record<number, { name: string; qualityName: string }>>> = {
  1: { name: '白色', qualityName: '' },
  2: { name: '绿色', qualityName: '一般' },
  3: { name: '蓝色', qualityName: '普通' },
  4: { name: '紫色', qualityName: '稀有' },
  5: { name: '橙色', qualityName: '精英' },
  6: { name: '红色', qualityName: '传说' },
  7: { name: '金色', qualityName: '传奇' },
  8: { name: '暗金', qualityName: '' },
};

/** Colour of an entity's name by its quality colour, 0 to 8. */
export const COLOR_2_FONT_COLOR: readonly string[] = [
  '#ffffff',
  '#ffffff',
  '#a2c636',
  '#84cbe9',
  '#f788f0',
  '#f47a5e',
  '#ff6f77',
  '#fff498',
  '#e7ec74',
];

/** Frames by quality colour. White has picture 8, the colours after it have 1 to 7. */
const itemFrames = (name: string): string[] => [
  '',
  ...[8, 1, 2, 3, 4, 5, 6, 7].map((picture) => `${COMMON}item_frame/${name}_${picture}`),
];

/** Colour of an entity's name on a cream background, by quality colour, 0 to 8. */
export const COLOR_2_PAPER_COLOR: readonly string[] = [
  '#5a3b23',
  '#5a3b23',
  '#4d6f14',
  '#21628f',
  '#7b3fb0',
  '#b3540f',
  '#b92f2d',
  '#8c6508',
  '#6d5220',
];

/** Frames of the item cell in its normal look, by quality colour, 0 to 8. */
export const ITEM_COLOR_2_FRAME: readonly string[] = itemFrames('common_img_wppzk');

/** Frames of the item cell in the look `BaseItemType.Plus`, by quality colour, 0 to 8. */
export const ITEM_COLOR_2_FRAME_PLUS: readonly string[] = itemFrames('common_img_newpinzhikuang');

/** Picture of a quality's name, by quality colour, 0 to 8. */
export const COLOR_2_RATE_NAME_IMAGE: readonly string[] = [
  '',
  '',
  'resources/ui/new_reward/hdxwj_img_yiban',
  'resources/ui/new_reward/wj_icon_putong',
  'resources/ui/new_reward/hdxwj_img_xiyou',
  'resources/ui/new_reward/hdxwj_img_jingying',
  'resources/ui/new_reward/hdxwj_img_chuanshuo',
  'resources/ui/new_reward/wj_icon_chuanqi',
  '',
];

/** Avatar frames by quality colour. */
export const SPRITE_COLOR_2_FRAME: Readonly<Partial<Record<number, string>>> = {
  0: '',
  1: 'shuzhi/common_img_touxiangkuang15',
  2: 'shuzhi/common_img_touxiangkuang14',
  3: 'shuzhi/common_img_touxiangkuang13',
  4: 'shuzhi/common_img_touxiangkuang13',
  5: 'shuzhi/common_img_touxiangkuang13',
  6: 'shuzhi/common_img_touxiangkuang13',
  7: 'shuzhi/common_img_touxiangkuang13',
};

/** Backgrounds of shop goods by quality colour. */
export const SHOP_ITEM_BG_FRAME_COLOR: Readonly<Partial<Record<number, string>>> = {
  2: 'shop/ui/hssd_img_pzk1',
  3: 'shop/ui/hssd_img_pzk2',
  4: 'shop/ui/hssd_img_pzk3',
  5: 'shop/ui/hssd_img_pzk4',
  6: 'shop/ui/hssd_img_pzk5',
  7: 'shop/ui/hssd_img_pzk6',
};

/** Badges of hero qualities. */
export const HERO_QUALITY_CONFIG: Readonly<Partial<Record<number, { icon: string }>>> = {
  4: { icon: `${COMMON}hero_quality/jspy_icon_chenhaoxy` },
  5: { icon: `${COMMON}hero_quality/jspy_icon_chenhaojy` },
  6: { icon: `${COMMON}hero_quality/jspy_icon_chenhaocs` },
};

export interface RaceConfig {
  name: string;
  raceIcon: string;
  raceIconBig: string;
  bgSrc: string;
  baseSrc: string;
  haloIcon: string;
}

const race = (
  name: string,
  raceIcon: string,
  raceIconBig: string,
  base: number,
  halo: number,
): RaceConfig => ({
  name,
  raceIcon: raceIcon && COMMON + raceIcon,
  raceIconBig: raceIconBig && COMMON + raceIconBig,
  bgSrc: 'ui/hero_new/yingxiong_bg_1',
  baseSrc: `ui/hero/yingxiong_dizuo_${base}`,
  haloIcon: `shuzhi/halo_0${halo}`,
});

/** The hero races: common, fire, water, soil, wind, none and pet. In the pictures' names, wind comes before soil. */
export const HERO_RACE_CONFIG: readonly RaceConfig[] = [
  race('', '', '', 3, 1),
  race('火流派', 'border/common_icon_zhongzu_1', 'btn/common_btn_zhongzu_1', 3, 1),
  race('水流派', 'border/common_icon_zhongzu_2', 'btn/common_btn_zhongzu_2', 4, 2),
  race('土流派', 'border/common_icon_zhongzu_4', 'btn/common_btn_zhongzu_4', 2, 4),
  race('风流派', 'border/common_icon_zhongzu_3', 'btn/common_btn_zhongzu_3', 1, 3),
  race('无卡流', 'border/common_icon_zhongzu_5', 'btn/common_btn_zhongzu_5', 6, 6),
  race('宠物', 'hero_ar/common_icon_zhiyexiaotubiao_2', 'hero_ar/common_icon_zhongzu_2', 2, 2),
];

/** Weight of a race when heroes are sorted, the highest first: none, fire, water, soil, wind. */
export const HERO_Race_SORT_ORDER: Readonly<Partial<Record<number, number>>> = {
  5: 5,
  1: 4,
  2: 3,
  3: 2,
  4: 1,
};

/** Badges of hero tiers: legendary, elite, rare. */
export const HERO_TIER_IMG_TAG: readonly string[] = [
  `${COMMON}hero_ar/common_img_chuanshuo`,
  `${COMMON}hero_ar/common_img_jingying`,
  `${COMMON}hero_ar/common_img_xiyou`,
];

export interface ProfessionConfig {
  name: string;
  icon: string;
  smallIcon: string;
  tabIcon: string;
}

const profession = (name: string, picture: string): ProfessionConfig => ({
  name,
  icon: `${COMMON}profession/jspy_icon_${picture}`,
  smallIcon: `${COMMON}profession/bz_img_${picture}`,
  tabIcon: `${COMMON}tab/common_btn_${picture}`,
});

/** The hero professions, 1 to 6; 0 is common to all. */
export const PROFESSION_CONFIG: readonly ProfessionConfig[] = [
  { name: '', icon: '', smallIcon: '', tabIcon: '' },
  profession('战士', 'zhanshi'),
  profession('坦克', 'tanke'),
  profession('刺客', 'cike'),
  profession('法师', 'fashi'),
  profession('辅助', 'fuzhu'),
  profession('射手', 'sheshou'),
];

/** Badges of the first three places. */
export const rankMapToImg: Readonly<Partial<Record<number, string>>> = {
  1: 'rank/ui/rank/phb_img_diyiming',
  2: 'rank/ui/rank/phb_img_dierming',
  3: 'rank/ui/rank/phb_img_disanming',
};
