import { strip } from '../../../battle/verdict';
import {
  button,
  caption,
  closeHint,
  cover,
  fill,
  group,
  guildFlag,
  itemCell,
  model,
  picture,
  pressable,
  rays,
  rows,
  skin,
} from '../../../component';
import { mvpPopup } from '../../mvps';

/** Distances from the screen's centre: up to the band, up to the word for the result, and sideways to the guilds. */
const [BAND_Y, WORD_Y, GUILD_X] = [150, 294, 236];
const effect = (name: string, file: string, y: number, scale = 1) =>
  model(name, `guild_war/spine/${file}/${file}`, { y, scale, opacity: 0 });

const guild = (side: 'l' | 'r', x: number, color: string) => [
  guildFlag(`flag_${side}`, 92, { x, y: 20 }),
  caption(`name_lb_${side}`, '', { size: [230, 36], x, y: -82, fontSize: 26 }),
  caption(`score_lb_${side}`, '', { size: [90, 120], x: x * 0.36, y: 14, fontSize: 100, color }),
];

export default cover('guild_war_result_view', [
  skin('black_bg_node', 'veil', { ...fill(-400), color: '#0e1422', opacity: 184, parts: pressable() }),
  rays('rays', { size: [1900, 1900], y: 408, color: '#ffe9a8', opacity: 0 }, -9),
  group('mask', { left: 0, right: 0, y: BAND_Y, size: [720, 0] }, [
    strip('win_strip', 254, '#2c8c84', '#ffd45e'),
    strip('lose_strip', 254, '#3d5a80', '#a9c4e4'),
    ...guild('l', -GUILD_X, '#a9dcff'),
    ...guild('r', GUILD_X, '#ffb9ab'),
    picture('wenhao_img', 'icon/red-question-mark', { size: [90, 90], x: GUILD_X, y: 20 }),
    caption('colon', ':', { size: [40, 110], y: 20, fontSize: 84 }),
  ]),
  group('node_bg_root', { size: [0, 0] }, [
    effect('win_add_eff', 'ui_tiaozhanchenggong_02', WORD_Y - 20),
    effect('lose_add_eff', 'ui_tiaozhanshibai_2', WORD_Y + 76, 0.8),
    effect('win_eff', 'ui_dagongwancheng_01', WORD_Y),
    effect('lose_eff', 'ui_tiaozhanshibai_1', WORD_Y + 76, 0.8),
    picture('draw_img', 'guild_war/ui/jjc_img_pingjudi', { y: WORD_Y + 30, opacity: 0 }),
  ]),
  group('content', { size: [0, 0] }, [
    button('mvp_btn_l', 'MVP', { x: -GUILD_X, y: -22, small: true }),
    button('mvp_btn_r', 'MVP', { x: GUILD_X, y: -22, small: true }),
    group('rewards', { size: [0, 0] }, [
      caption('rewardTitle', '获得奖励', { size: [400, 42], y: -110, fontSize: 28, color: '#ffe9a8' }),
      rows('ScrollView_reward', {
        cell: itemCell('base_reward_item', { side: 120, tappable: true }),
        horizontal: true,
        justify: 'center',
        gap: 26,
        y: -204,
        size: [700, 124],
      }),
      caption('post', '奖励在21:00通过邮件发放', { size: [620, 36], y: -300, fontSize: 24 }),
    ]),
  ]),
  closeHint('closeHint'),
  mvpPopup(),
]);
