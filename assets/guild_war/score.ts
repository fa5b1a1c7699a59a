import type { NodeSpec } from '#engine/prefab/build';
import { ROUTES } from '#module/guild_war/types/GuildWarType';
import { caption, group, guildFlag, model, picture, pressable, skin } from '../component';

const [WIDTH, HEIGHT, HALF] = [504, 138, 252];
const CUP_SIDE = 34;
const effect = (name: string) => `guild_war/spine/${name}/${name}`;

/** A guild with a cup for each road: the player's guild at the left in blue, the enemy at the right in red. */
function half(side: 'l' | 'r'): NodeSpec {
  const direction = side === 'l' ? -1 : 1;
  const inside = -direction * 40;
  const cups = ROUTES.flatMap((route) => {
    const [name, x] = [`score_icon_${side}_0${route}`, inside + (route - 2) * 46];
    const glow = effect(side === 'l' ? 'ui_lanjianbei_1' : 'ui_hongjianbei_1');
    return [
      model(`${name}_eff`, glow, { x, y: -42, scale: 0.3, opacity: 0 }),
      picture(name, '', { size: [CUP_SIDE, CUP_SIDE], x, y: -42 }),
    ];
  });
  return group(`side_${side}`, { x: (direction * HALF) / 2, size: [HALF, HEIGHT] }, [
    skin('ground', 'speech', { size: [HALF - 2, HEIGHT], color: side === 'l' ? '#4aa8e4' : '#ea6653' }),
    guildFlag(`flag_${side}`, 76, { x: direction * 78, y: 2 }),
    side === 'r' &&
      picture('wenhao_img', 'icon/red-question-mark', { size: [64, 64], x: direction * 78, active: false }),
    caption(`guila_nam_${side}`, '', { size: [150, 42], x: inside, y: 30, fontSize: 24 }),
    caption(`fightcap_${side}`, '', { size: [150, 26], x: inside, y: 2, fontSize: 20 }),
    ...cups,
  ]);
}

/** The two guilds, which of them has won each road, and at the end the winner. */
export const warScore = (): NodeSpec =>
  group('score', { top: 14, center: [0, undefined], size: [WIDTH, HEIGHT] }, [
    half('l'),
    half('r'),
    group('open_member_node_1', { x: HALF / 2, size: [HALF, HEIGHT], parts: pressable() }),
    skin('roundTag', 'tag_7', {
      size: [100, 38],
      y: HEIGHT / 2 - 2,
      children: [caption('cur_round_lb', '', { size: [88, 32], fontSize: 22 })],
    }),
    model('succ_img_eff', effect('ui_zhandoushengli_1'), { x: HALF / 2, y: -90, scale: 0.42, opacity: 0 }),
    picture('peace', 'guild_war/ui/ui_atlas/gj_img_ping', { size: [110, 52], y: -92, active: false }),
  ]);
