import {
  button,
  clip,
  closeButton,
  costButton,
  fill,
  group,
  helpButton,
  iconButton,
  look,
  model,
  picture,
  pressable,
  ribbon,
  row,
  rows,
  skin,
  smallEntrance,
  text,
} from '../../component';
import { staminaPill } from '../../friend/staminaPill';
import { petPlace } from '../place';

const [WIDTH, HEIGHT, INNER] = [624, 1120, 576];
const HALF_WIDTH = INNER / 2;
/** Distances from the panel's upper edge. */
const [STAMINA_TOP, MASTER_TOP, SCENE_BOTTOM, PETS_TOP, YIELD_TOP] = [66, 138, 710, 722, 866];
const BOTTOM_MARGIN = 32;

/** The panel's ground, which shows unless this is a page of the friends' panel. */
const frame = group('ownPanel', { size: [WIDTH, HEIGHT], active: false }, [
  picture('ownVeil', 'kit/veil', { ...fill(-1000), color: '#0e1422', opacity: 166 }),
  skin('ownPanelBg', 'panel', { size: [WIDTH, HEIGHT] }),
]);
const frameButtons = group('ownButtons', { size: [WIDTH, HEIGHT], active: false }, [
  ribbon('宠 物@caught'),
  helpButton('helpBtn'),
  closeButton(),
]);

const master = skin('masterInfoGroup', 'card', {
  top: MASTER_TOP,
  center: [0, undefined],
  size: [INNER, 136],
  children: [
    group('masterHead', { x: 66 - HALF_WIDTH, size: [104, 112], parts: pressable() }, [
      skin('masterFrame', 'cell_5', { size: [88, 88], y: -2 }),
      picture('masterIcon', '', { size: [68, 68], y: -2 }),
      picture('masterCrown', 'icon/crown', { size: [54, 54], x: 26, y: 44, angle: -14 }),
      picture('ownIcon', '', { size: [40, 40], x: 40, y: -38 }),
      picture('ownHelmet', 'thing/pet_helmet', { size: [44, 24], x: 40, y: -22 }),
    ]),
    row(
      'masterNameBg',
      { x: 130 - HALF_WIDTH, y: 40, anchor: [0, 0.5], size: [214, 36], justify: 'start', gap: 6 },
      [
        picture('masterTag', 'friendPet/ui/auto/chongwu_img_bqzr', { scale: 0.66 }),
        text('masterName', '', { size: [136, 34], fontSize: 24, align: 'left' }),
      ],
    ),
    text('masterFight', '', {
      align: 'left',
      x: 130 - HALF_WIDTH,
      y: 6,
      size: [226, 28],
      fontSize: 20,
      color: look.quiet,
    }),
    row(
      'upRewardLine',
      { x: 130 - HALF_WIDTH, y: -32, anchor: [0, 0.5], size: [226, 34], justify: 'start', gap: 6 },
      [
        text('upRewardTips', '已上缴:', { fontSize: 20 }),
        picture('upRewardImg', '', { size: [28, 28] }),
        text('upRewardNum', '', { fontSize: 22 }),
      ],
    ),
    button('askHelpBtn', '求救', { size: [104, 80], x: HALF_WIDTH - 176, kind: 'blue', fontSize: 26 }),
    button('rebelBtn', '反叛', { size: [104, 80], x: HALF_WIDTH - 64, kind: 'gold', fontSize: 26 }),
  ],
});

const free = skin('noMasterTips', 'card_light', {
  top: MASTER_TOP,
  center: [0, undefined],
  size: [INNER, 72],
  children: [
    picture('butterfly', 'icon/butterfly', { size: [48, 48], x: 46 - HALF_WIDTH }),
    text('noMasterWords', '暂无主人，无需上交任何资源产出', {
      align: 'left',
      x: 84 - HALF_WIDTH,
      size: [INNER - 110, 44],
      fontSize: 24,
    }),
  ],
});

const corner = (place: number) => ({ top: 10 + 100 * place, right: 6 });

/** The field on which the pet works. Its lower edge stays, and it is less high while a master shows above it. */
const scene = group('workScene', { y: HEIGHT / 2 - SCENE_BOTTOM, anchor: [0.5, 0], size: [INNER, 488] }, [
  clip('workWindow', { ...fill(), radius: 28 }, [
    group('noPetImg', { bottom: 0, center: [0, undefined], size: [INNER, 514] }, [
      picture('freeField', 'thing/work_field', { size: [INNER, 514] }),
      picture('paws', 'icon/paw-prints', { size: [70, 70], x: -18, y: -100, opacity: 170 }),
      picture('waitingNet', 'thing/pet_net', { size: [330, 215], x: 16, y: -60 }),
      picture('lure', 'icon/butterfly', { size: [66, 66], x: -126, y: 92 }),
    ]),
    group('floor', { bottom: 0, center: [0, undefined], size: [INNER, 0] }, [
      model('workEffect', '', {}),
      group('worker', { x: -28, y: 82, size: [170, 0] }, [
        picture('workerFace', '', { size: [156, 156], y: 76 }),
        picture('workerHelmet', 'thing/pet_helmet', { size: [132, 73], y: 146 }),
      ]),
    ]),
  ]),
  skin('topWorkInfoGroup', 'toast', {
    top: 12,
    left: 12,
    size: [330, 52],
    children: [
      text('curPetName', '', { align: 'left', x: -150, size: [182, 48], fontSize: 24, color: look.paper }),
      text('curPetFight', '', {
        align: 'right',
        x: 148,
        size: [108, 32],
        fontSize: 20,
        color: look.paper,
      }),
    ],
  }),
  smallEntrance('recordBtn', '日记', 'icon/scroll', corner(0)),
  smallEntrance('revengeBtn', '复仇', 'icon/raised-fist', corner(1)),
  smallEntrance('newsBtn', '动态', 'icon/megaphone', corner(2)),
  smallEntrance('teaseBtn', '逗主人', 'icon/microphone', corner(3)),
]);

export default group('friendPetMainPanel', { size: [WIDTH, HEIGHT] }, [
  frame,
  staminaPill({ top: STAMINA_TOP + 9, left: 40 }),
  iconButton('mailBtn', 'thing/letter_open', {
    top: STAMINA_TOP - 8,
    right: 24,
    pictureSize: [58, 58],
    children: [
      picture('newMailImg', 'thing/letter_sealed', {
        size: [62, 62],
        children: [picture('newMailDot', 'kit/dot', { x: 26, y: 22 })],
      }),
    ],
  }),
  free,
  master,
  scene,
  rows('petList', {
    cell: petPlace(),
    horizontal: true,
    gap: 12,
    justify: 'center',
    top: PETS_TOP,
    center: [0, undefined],
    size: [INNER + 8, 120],
  }),
  group('petFoot', { size: [WIDTH, HEIGHT] }, [
    skin('yieldCard', 'card_gold', {
      top: YIELD_TOP,
      center: [0, undefined],
      size: [INNER, 88],
      children: [
        text('rewardWords', '已上缴资源：', {
          align: 'left',
          x: 28 - HALF_WIDTH,
          size: [230, 36],
          fontSize: 24,
        }),
        row('yieldLine', { x: 70, size: [320, 56], gap: 10 }, [
          picture('rewardIcon', '', { size: [46, 46] }),
          text('rewardNum', '', { fontSize: 44 }),
        ]),
      ],
    }),
    button('releaseBtn', '释 放', {
      bottom: BOTTOM_MARGIN,
      left: 24,
      size: [160, 96],
      kind: 'coral',
      fontSize: 28,
    }),
    button('playBtn', '互 动', { bottom: BOTTOM_MARGIN - 4, right: 24, size: [404, 104], kind: 'gold' }),
  ]),
  group('freeFoot', { size: [WIDTH, HEIGHT] }, [
    text('arrestTips', '抓捕自己的好友/其他玩家，获得Ta10%金币的挂机收益', {
      top: YIELD_TOP,
      center: [0, undefined],
      size: [INNER, 88],
      fontSize: 22,
    }),
    costButton('arrestBtn', '抓捕宠物', {
      bottom: BOTTOM_MARGIN - 4,
      center: [0, undefined],
      size: [400, 104],
      kind: 'gold',
    }),
  ]),
  frameButtons,
]);
