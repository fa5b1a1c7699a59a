import { strip } from '../../../battle/verdict';
import { caption, cover, group, model, picture, skin } from '../../../component';

const effect = (name: string) => `guild_war/spine/${name}/${name}`;

/** Announces that the fights of a round begin. */
export default cover('guild_war_battle_start_view', [
  skin('veil', 'veil', { top: -400, bottom: -400, left: 0, right: 0, color: '#0e1422', opacity: 150 }),
  group('band', { left: 0, right: 0, y: 60, size: [720, 0] }, [strip('strip', 200, '#2c8c84', '#ffd45e')]),
  group('root_node', { y: 60, size: [720, 200] }, [
    model('eff_node_02', effect('ui_bisaikaishi_02'), { y: 178, scale: 1.4 }),
    picture('swords', 'icon/crossed-swords', { size: [180, 180], y: 186 }),
    model('eff_node_01', effect('ui_bisaikaishi_01'), { y: -12, scale: 1.26 }),
    skin('roundTag', 'tag_7', {
      size: [124, 46],
      y: 88,
      children: [caption('round_lb', '', { size: [110, 38], fontSize: 26 })],
    }),
    caption('league', '冠军联赛', { size: [400, 56], y: -132, fontSize: 30 }),
  ]),
]);
