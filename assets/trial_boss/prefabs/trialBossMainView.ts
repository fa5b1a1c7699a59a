import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { CoverWindow } from '#engine/layout/CoverWindow';
import { use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import {
  button,
  caption,
  clockPill,
  closeButton,
  entrance,
  group,
  helpButton,
  iconButton,
  itemCell,
  look,
  picture,
  progressBar,
  ribbon,
  row,
  rows,
  screen,
  skillIcon,
  skin,
  tabBar,
  text,
} from '../../component';

/** A tag with a trait of the boss, such as its weakness, beside or below its name. */
const tag = (name: string, piece: 'tag_3' | 'tag_6', words = '') =>
  skin(name, piece, {
    size: [140, 42],
    children: [caption(`${name}Words`, words, { size: [128, 34], fontSize: 24 })],
  });

/** A skill of the boss without its name, which a tap shows. */
const skill = skillIcon('skill', { size: [76, 76], named: false });

const boss = group('boss', { center: [0, 0], size: [720, 800] }, [
  picture('bossLight', 'kit/glow', { y: 120, size: [520, 520], opacity: 120 }),
  picture('bossShadow', 'kit/shadow', { y: -20, size: [280, 70] }),
  { name: 'bossModel', y: -22, parts: [use(HeroDynamicModel)] },
  row('bossHead', { y: 344, size: [560, 60], gap: 14 }, [
    caption('bossName', '', { fontSize: 46, outline: 4 }),
    tag('fear', 'tag_3'),
  ]),
  row('bossTags', { y: 296, size: [470, 42], gap: 14 }, [
    tag('weakness', 'tag_3'),
    { ...tag('anger', 'tag_6', '越打越怒'), size: [180, 42] },
  ]),
  progressBar('bossLife', { y: 294, size: [470, 36], kind: 'red', label: true }),
  rows('skills', {
    y: -78,
    size: [400, 76],
    gap: 16,
    horizontal: true,
    justify: 'center',
    cell: skill,
  }),
]);

const left = { align: 'left', x: -296 } as const;
/** The damage that counts for the player, and the progress to the next reward. */
const card = skin('damageCard', 'card_light', {
  center: [0, -216],
  size: [640, 156],
  children: [
    text('hurtWords', '', { ...left, y: 46, size: [370, 40], fontSize: 30 }),
    text('missingWords', '', { ...left, y: 6, size: [370, 32], fontSize: 22, color: look.quiet }),
    progressBar('stepBar', { x: -111, y: -42, size: [370, 30], kind: 'gold' }),
    text('rewardWords', '下一档奖励', { x: 200, y: 56, size: [210, 30], fontSize: 20, color: look.quiet }),
    rows('rewardList', {
      x: 200,
      y: -16,
      size: [210, 92],
      gap: 12,
      horizontal: true,
      justify: 'center',
      cell: itemCell('reward', { side: 92, tappable: true }),
    }),
  ],
});

/** The next boss, as a black shape. */
const next = group('nextBoss', { center: [302, 206], size: [116, 130] }, [
  skin('nextBossPlate', 'entry', { y: 18, size: [84, 86] }),
  picture('nextBossShape', '', { y: 22, size: [62, 62], color: '#160d1c' }),
  caption('nextBossWhen', '', { y: -42, size: [112, 40], fontSize: 22 }),
]);

export default screen(
  'trialBossMainView',
  [
    picture('backdrop', 'scene/autumn', {
      size: [1280, 1600],
      parts: [use(CoverWindow, { width: 1280, height: 1600 }), use(BlockInputEvents)],
    }),
  ],
  [
    boss,
    next,
    entrance('btn_team', '布阵', 'icon/busts-in-silhouette', { center: [302, 92] }),
    entrance('btn_rank', '排行', 'icon/bar-chart', { center: [-302, 222] }),
    entrance('btn_reward', '奖励', 'icon/wrapped-gift', { center: [-302, 112] }),
    group('orderPlace', { center: [-302, 2], size: [104, 100] }, [
      entrance('btn_order', '猎人战令', 'icon/scroll'),
    ]),
    card,
    button('btn_sweep', '扫 荡', { center: [-220, -394], size: [200, 100], fontSize: 34 }),
    button('btn_fight', '挑 战', { kind: 'gold', center: [110, -392], size: [420, 108], fontSize: 40 }),
    skin('fightsTag', 'tag_3', {
      center: [254, -338],
      size: [130, 42],
      children: [caption('fightsWords', '', { size: [118, 34], fontSize: 24 })],
    }),
    iconButton('btn_add', 'kit/plus', { center: [324, -338] }),
    ribbon('', { top: 92 }),
    tabBar('tabbar', 2, { top: 186 }),
    clockPill('lb_time', '今日剩余', { top: 32, center: [0, undefined], size: [320, 44] }),
    helpButton('btn_help', { top: 18, left: 20 }),
    closeButton('btn_close', { top: 16, right: 16 }),
  ],
);
