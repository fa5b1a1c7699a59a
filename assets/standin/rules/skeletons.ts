import type { IconName } from '../icons';
import type { Frame } from './Frame';
import type { WordLook, Words } from './words';

/** Characters of the models whose names don't say which one they show. */
export const exactFigures: Readonly<Record<string, IconName>> = {
  ZHUJUE_01: 'fox',
  NZB_01: 'cat-face',
  AK_01: 'lion',
  hero_01: 'unicorn',
  hero_skin_03: 'peacock',
  jiazai_01: 'fox',
  shangdian_01: 'raccoon',
  zhaomu_laoban_01: 'panda',
  zhaomu_juese_01: 'rabbit-face',
  zhaomu_juese_02: 'penguin',
  // Troops of the guild war.
  XB_01: 'boar',
  XB_02: 'wolf',
  XB_03: 'raccoon',
  XB_04: 'dog-face',
  XB_05: 'rabbit-face',
  XB_06: 'cat-face',
};

/**
 * How an effect moves: a title pops up and stays, a passing one leaves again, a glow pulses, a burst spreads and
 * vanishes, a still doesn't move, and a figure moves as heroes do.
 */
export type Motion = 'title' | 'passing' | 'glow' | 'burst' | 'still' | 'figure';

export interface Effect {
  picture?: Frame;
  words?: Words;
  motion: Motion;
}

const title = (text: string, look: WordLook = 'title'): Effect => ({
  picture: 'kit/rays',
  words: { text, look },
  motion: 'title',
});
const glow = (picture: Frame): Effect => ({ picture, motion: 'glow' });
const burst = (picture: Frame): Effect => ({ picture, motion: 'burst' });
const still = (picture: Frame): Effect => ({ picture, motion: 'still' });

const won = title('胜利');
/** Warnings are white and have no rays, which stand for the player's successes. */
const alarm = (text: string): Effect => ({ words: { text, look: 'alarm' }, motion: 'title' });
const lost: Effect = { words: { text: '失败', look: 'lost' }, motion: 'title' };

/** Effects of the interface, by the last part of their path. */
export const exactEffects: Readonly<Record<string, Effect>> = {
  ui_gongxihuode_1_01: title('恭喜获得'),
  ui_jiangliyulan_1_01: title('奖励预览'),
  ui_zhandoushengli_1: won,
  ui_tiaozhanchenggong_01: title('挑战成功'),
  ui_tiaozhanchenggong_02: glow('kit/rays'),
  ui_tiaozhanshibai_1: lost,
  ui_tiaozhanshibai_2: glow('kit/glow'),
  ui_tongguanla_1_01: title('通关啦'),
  ui_shengjila: title('升级啦'),
  ui_hdxwj_wanju_01: title('获得新玩具'),
  ui_piaozi_yufushengjila: { ...title('渔夫升级啦'), motion: 'passing' },
  // No rays, as the fish beside it has some of its own.
  ui_diaodaola_xpz: { words: { text: '新品种', look: 'tag_6' }, motion: 'title' },
  ui_shengxingchenggong_01: title('升星成功'),
  ui_shengxing: title('升星成功'),
  ui_shengjiechenggong: title('升阶成功'),
  ui_jinengjuexing_01: title('觉醒成功'),
  ui_gongmingchenggong: title('共鸣成功'),
  ui_zhuabuchenggong_02: glow('kit/rays'),
  ui_dagongwancheng_01: title('打工完成'),
  ui_dagongwancheng_02: glow('kit/rays'),
  // No rays: nothing has been won yet.
  ui_bisaikaishi_01: { words: { text: '比赛开始', look: 'title' }, motion: 'title' },
  ui_bisaikaishi_02: glow('kit/glow_gold'),
  ui_shuijingguangyun_lang: glow('kit/glow'),
  ui_shuijingguangyun_hong: glow('kit/glow'),
  ui_fangyutaguangyun_lang: glow('kit/glow'),
  ui_fangyutaguangyun_hong: glow('kit/glow'),
  ui_BOSSlaixi_1_01: alarm('BOSS来袭'),
  ui_fangyutai_1: title('水晶塔'),
  ui_shenyuanmigong_jg: alarm('BOSS来袭'),
  ui_migong_shuangbeijiangli: title('双倍奖励'),
  ui_zhanlitisheng_1_02: glow('kit/glow_gold'),
  ui_zhanlitisheng_1_03: burst('kit/glow_gold'),
  ui_wupinkuang: glow('kit/select'),
  ui_xuanzhong: glow('kit/select'),
  ui_tongguanzhanling: glow('kit/glow_gold'),
  ui_pingtu_fangkuai: glow('kit/glow_gold'),
  ui_xiangouyouhui: glow('icon/rosette'),
  // These lie over a star of the same size. A light would hide it, and the picture behind it.
  ui_jueseshengxing_lan: glow('kit/star_blue'),
  ui_jueseshengxing_huang: still('kit/star_high'),
  ui_pot_di: still('icon/honey-pot'),
  ui_pot_zhong: still('icon/honey-pot'),
  ui_pot_gao: still('icon/honey-pot'),
  ui_lixianchuangguan_2: burst('kit/glow_gold'),
  ui_lixianchuangguan_4: glow('icon/shield'),
  ui_feixuranshao_1: glow('icon/fire'),
  ui_lanjianbei_1: glow('kit/glow'),
  ui_hongjianbei_1: glow('kit/glow_gold'),
  ui_xunlianjidi_zs: glow('thing/badge_warrior'),
  ui_xunlianjidi_tk: glow('thing/badge_tank'),
  ui_xunlianjidi_ck: glow('thing/badge_assassin'),
  ui_xunlianjidi_fs: glow('thing/badge_mage'),
  ui_xunlianjidi_fz: glow('thing/badge_support'),
  ui_xunlianjidi_ss: glow('thing/badge_archer'),
  ui_xiangzi: glow('thing/chest'),
  ui_kaixiang: burst('thing/chest_open'),
  ui_shuangdankaixiang_1: burst('thing/chest_open'),
  ui_xiangzizhuiluo: burst('icon/dashing-away'),
  ui_fudai_1: burst('kit/glow_gold'),
  ui_fudai_2_01: glow('icon/money-bag'),
  ui_fudai_2_02: glow('kit/rays'),
  ui_chunjie_kelingqu: glow('kit/glow_gold'),
  ui_chunjie_kaihongbao: burst('kit/rays'),
  ui_migong_yunceng: burst('thing/cloud'),
  ui_migong_shijianyanhua: burst('icon/fireworks'),
  ui_liwu_feiwen: burst('icon/kiss-mark'),
  ui_liwu_xianhua: burst('icon/bouquet'),
  ui_liwu_yanhua: burst('icon/fireworks'),
  ui_liwu_paoche: burst('icon/racing-car'),
  ui_liwu_huojian: burst('icon/rocket'),
  ui_wsjnanguajijiangli_1: burst('kit/glow_gold'),
  zhaomu_beijing_01: still('scene/hall'),
  zhaomu_zhuozi_01: { picture: 'thing/chest', motion: 'figure' },
  commom_shuijing_01: { picture: 'thing/crystal_green', motion: 'figure' },
  commom_shuijing_02: { picture: 'thing/crystal_blue', motion: 'figure' },
  commom_shuijing_03: { picture: 'thing/crystal_purple', motion: 'figure' },
  commom_shuijing_04: { picture: 'thing/crystal_gold', motion: 'figure' },
  commom_shuijing_05: { picture: 'thing/crystal_red', motion: 'figure' },
};

/** Effects for other names, by what the names contain. */
export const effectPatterns: readonly [RegExp, Effect][] = [
  // The banner over a new companion; its second part is the light behind.
  [/^ui_hdxwj_\w+_01$/, title('获得新英雄')],
  [/^ui_hdxwj_|^ui_hdgx_/, glow('kit/rays')],
  [/baoza|dianji|_dj$|saoguang|kai/, burst('kit/glow_gold')],
  [/shengxing|jihuo|huode|tujian|citiao/, burst('kit/glow_gold')],
];
