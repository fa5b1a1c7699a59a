/**
 * Look of a picture of words: gold titles, results, plain lines, names that stay readable as black shapes, and white
 * letters on a plate in a quality's colour.
 */
export type WordLook =
  'title' | 'lost' | 'plain' | 'name' | 'alarm' | 'jump' | `tag_${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8}`;

export interface Words {
  /** In the source language; translated before it is drawn. */
  text: string;
  look: WordLook;
}

const say = (look: WordLook, text: string): Words => ({ text, look });

const fair = say('tag_2', '一般');
const rare = say('tag_4', '稀有');
const elite = say('tag_5', '精英');
const legend = say('tag_6', '传说');
const tie = say('plain', '平局');

/** Pictures that are written words, by the last part of their path. */
export const writtenPictures: Readonly<Record<string, Words>> = {
  hdxwj_img_yiban: fair,
  wj_icon_putong: say('tag_3', '普通'),
  hdxwj_img_xiyou: rare,
  hdxwj_img_jingying: elite,
  hdxwj_img_chuanshuo: legend,
  wj_icon_chuanqi: say('tag_7', '传奇'),
  chenghao_1: say('name', '初出茅庐'),
  chenghao_2: say('name', '冒险新星'),
  chenghao_3: say('name', '森林守护者'),
  chenghao_4: say('name', '百战先锋'),
  chenghao_5: say('name', '传说驯兽师'),
  jspy_icon_chenhaoxy: rare,
  jspy_icon_chenhaojy: elite,
  jspy_icon_chenhaocs: legend,
  common_img_xiyou: rare,
  common_img_jingying: elite,
  common_img_chuanshuo: legend,
  gj_img_shengli: say('tag_7', '胜'),
  gj_img_shibai: say('tag_1', '负'),
  gj_img_ping: tie,
  jjc_img_pingjudi: tie,
  gj_icon_wode: say('tag_7', '我的'),
  gj_img_jinji: say('tag_2', '晋级'),
  gj_img_taotai: say('tag_1', '淘汰'),
  tx_img_shiyong: say('tag_2', '使用中'),
  chongwu_img_txzhuabu: say('tag_3', '可抓捕'),
  chongwu_img_bqzr: say('tag_5', '主人'),
  chongwu_img_bqmc: say('tag_4', '萌宠'),
  chongwu_img_bqzys: say('tag_2', '自由身'),
  common_btn_yibeisu: say('plain', '×1'),
  common_btn_erbeisu: say('plain', '×2'),
  gt_img_qizhisheng: say('tag_2', '胜利'),
  gt_img_qizhibai: say('tag_1', '失败'),
};
