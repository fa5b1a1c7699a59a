import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import {
  backdrop,
  caption,
  closeButton,
  group,
  guildFlag,
  look,
  picture,
  resourceBar,
  ribbon,
  row,
  screen,
  skin,
  valueBar,
} from '../../../component';
import { building } from '../../building';

/** A pill with a fact about the guild, below its name. */
const fact = (name: string, width: number, color: string = look.paper, icon?: string): NodeSpec =>
  skin(`${name}Pill`, 'pill', {
    size: [width, 38],
    children: [
      icon !== undefined && picture(`${name}Icon`, icon, { size: [28, 28], x: 28 - width / 2 }),
      caption(name, '', {
        size: [width - (icon ? 62 : 24), 32],
        x: icon ? 16 : 0,
        color,
        outline: false,
      }),
    ],
  });

/** The anchor puts the foot of the lodge on the grass. */
const lodge = { size: [400, 350], anchor: [0.5, 0.36] } as const;

export default screen(
  'guildMainView',
  [
    backdrop('village'),
    building('build_gsp', '', 'guild_board', { size: [120, 130], center: [-292, 178] }),
    building('build_lmzx', '联盟中心', 'guild_lodge', {
      ...lodge,
      center: [0, 213],
      plate: [210, -112],
      children: [
        picture('smoke', 'thing/guild_smoke', { x: 108, y: 216, opacity: 0 }),
        // The point on the gable from which the flag hangs, and around which it sways.
        group('flagpole', { y: 162, size: [0, 0] }, [guildFlag('flag', 104, { y: -58 })]),
      ],
    }),
    building('build_hytx', '', 'guild_cave', {
      size: [280, 210],
      center: [216, -42],
      scale: 0.92,
      plate: [240, -139],
      plateName: 'boss_name_lb',
      children: [
        { name: 'boss_model', y: -94, scale: 0.42, parts: [use(RoleSpine)] },
        valueBar('blood_pro', { kind: 'red', short: true, size: [210, 30], y: 126 }),
      ],
    }),
    building('build_xljd', '科技中心', 'guild_workshop', {
      size: [240, 230],
      center: [-226, -32],
      scale: 0.88,
      plate: [204, -132],
    }),
    picture('hearth', 'thing/guild_hearth', { center: [0, -236] }),
    picture('fire', 'icon/fire', { center: [0, -222], size: [92, 92], anchor: [0.5, 0.06] }),
    building('build_ghz', '冠军联赛', 'guild_gate', {
      size: [260, 220],
      center: [-186, -300],
      scale: 0.9,
      plate: [240, -116],
      children: [picture('swords', 'icon/crossed-swords', { size: [44, 44], y: 36 })],
    }),
    building('btnTransform', '实验室', 'guild_laboratory', {
      size: [200, 190],
      center: [206, -306],
      scale: 0.88,
      plate: [190, -116],
    }),
  ],
  [
    ribbon('', { top: 22, size: [330, 84] }, 'guildName'),
    row('facts', { top: 118, center: [0, undefined], size: [600, 38], gap: 12 }, [
      fact('guildLevel', 92, look.gold),
      fact('memberNum', 142, look.paper, 'icon/busts-in-silhouette'),
      fact('fightCap', 226),
    ]),
    resourceBar('resourceBar', { top: 38, left: 28, size: [160, 52], justify: 'start' }),
    closeButton('back_btn', { top: 18, right: 16 }),
    group('chatStrip', { bottom: 20, center: [0, undefined], size: [688, 150] }),
  ],
);
