import { type NodeSpec, use } from '#engine/prefab/build';
import { AttrItemForXLZXComp } from '#module/guild/items/AttrItemForXLZXComp';
import { SkillItemForXLZXComp } from '#module/guild/items/SkillItemForXLZXComp';
import {
  button,
  caption,
  card,
  costButton,
  fullPanel,
  group,
  INNER,
  look,
  model,
  picture,
  ringBar,
  row,
  rows,
  skin,
  tabBar,
  text,
} from '../../../component';

const half = INNER / 2;
const CELL_SIDE = 92;
/** Distance from the stage's centre up to that of the ring. */
const RING_Y = 8;
/** Places of the skills of the first grade, from the ring's centre. */
const junior = [
  [0, 198],
  [170, 142],
  [236, 0],
  [170, -142],
  [0, -190],
  [-170, -142],
  [-236, 0],
  [-170, 142],
] as const;
/** Places of the skills of the second grade, from the ring's centre. */
const superior = [
  [0, 198],
  [196, 100],
  [196, -100],
  [0, -190],
  [-196, -100],
  [-196, 100],
] as const;

/** The cell of a skill, with its name below. */
const skill = ([x, y]: readonly [number, number], place: number): NodeSpec => ({
  name: `skillItem${place + 1}`,
  x,
  y: y + RING_Y - 18,
  size: [132, 128],
  parts: [use(SkillItemForXLZXComp)],
  children: [
    skin('ring', 'select', { y: 18, size: [CELL_SIDE + 10, CELL_SIDE + 10], active: false }),
    skin('frame', 'cell_0', { y: 18, size: [CELL_SIDE, CELL_SIDE] }),
    picture('icon', '', { y: 22, size: [56, 56] }),
    picture('lock', 'kit/lock', { y: 22, size: [44, 44] }),
    caption('level_lb', '', { y: -10, size: [CELL_SIDE - 6, 30], fontSize: 22 }),
    skin('active_lb', 'tag_2', {
      y: -12,
      size: [76, 32],
      children: [caption('activeWords', '可激活', { size: [70, 28], fontSize: 19 })],
    }),
    text('name_lb', '', { y: -48, size: [130, 30], fontSize: 22 }),
  ],
});

const gift: NodeSpec = {
  name: 'gift',
  size: [INNER - 44, 38],
  parts: [use(AttrItemForXLZXComp)],
  children: [
    text('curAttrLb', '', { x: 22 - half, size: [250, 36], align: 'left' }),
    picture('arrow', 'kit/arrow_next', { x: -6, size: [36, 28] }),
    text('nextAttrLb', '', {
      x: 34,
      size: [246, 36],
      align: 'left',
      color: look.gain,
    }),
  ],
};

const note = (name: string, words: string, icon: string) =>
  row(name, { top: 880, center: [0, undefined], size: [INNER, 80], gap: 12 }, [
    picture(`${name}Img`, icon, { size: [48, 48] }),
    text(`${name}Words`, words, { fontSize: look.type.normal, color: look.quiet }),
  ]);

export default fullPanel('guildTrainingCenterView', '科技中心', [
  tabBar('tab_bar', 2, { top: 72 }),
  skin('top_bg_img', 'stage', {
    top: 168,
    center: [0, undefined],
    size: [INNER, 540],
    children: [
      group('ringPlace', { y: RING_Y }, [
        ringBar('progressBar', { size: [218, 218] }),
        picture('pro_img', '', { y: 11, size: [132, 132] }),
        model('bg_effect', '', { active: false }),
        caption('professionLb', '', { y: -72, size: [170, 42], fontSize: 30 }),
      ]),
      ...[...junior, ...superior].map(skill),
    ],
  }),
  card('lesson', { top: 720, center: [0, undefined], size: [INNER, 140] }, [
    text('skillNameLb', '', {
      x: 22 - half,
      y: 40,
      size: [420, 40],
      align: 'left',
      fontSize: 28,
    }),
    button('resetBtn', '重置', { small: true, x: half - 72, y: 38, size: [120, 56] }),
    rows('attrGp', { y: -28, size: [INNER - 44, 76], cell: gift, gap: 0, justify: 'center' }),
  ]),
  costButton('upgradeBtn', '', {
    kind: 'gold',
    things: 2,
    top: 872,
    center: [0, undefined],
    size: [400, 98],
    fontSize: look.type.heading,
  }),
  row('conditionGp', { top: 880, center: [0, undefined], size: [INNER, 80] }, [
    text('conditionLb', '', { size: [INNER - 20, 60], color: look.quiet }),
  ]),
  note('cannotUpgradeTipLb', '该技能已无法升级', 'kit/tick'),
  tabBar('bottomTabbar', 6, { icon: true, bottom: 32 }),
]);
