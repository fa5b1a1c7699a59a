import {
  button,
  clip,
  group,
  itemCell,
  look,
  model,
  picture,
  playerHead,
  richText,
  row,
  rows,
  skin,
  text,
} from '../../component';

const [WIDTH, HEIGHT, INNER] = [640, 560, 576];

/** The reward for a pet's finished work. */
export default group('friendPetGetWorkRewardPanel', { size: [WIDTH, HEIGHT] }, [
  model('topEffect2', 'friendPet/ui/spine/ui_dagongwancheng_02', { y: 330, scale: 1.3 }),
  model('topEffect', 'friendPet/ui/spine/ui_dagongwancheng_01', { y: 390 }),
  skin('panelBg', 'panel', { size: [WIDTH, HEIGHT] }),
  clip('payWindow', { top: 32, center: [0, undefined], size: [INNER, 250], radius: 28 }, [
    picture('payField', 'thing/work_field', { size: [INNER, 514], y: 60 }),
  ]),
  group('payday', { top: 32, center: [0, undefined], size: [INNER, 250] }, [
    picture('payShadow', 'kit/shadow', { size: [170, 36], x: -56, y: -96 }),
    picture('workerFace', '', { size: [140, 140], x: -56, y: -36 }),
    picture('workerHelmet', 'thing/pet_helmet', { size: [116, 64], x: -56, y: 30 }),
    picture('payBag', 'icon/money-bag', { size: [104, 104], x: 70, y: -48 }),
    picture('payParty', 'icon/party-popper', { size: [76, 76], x: 156, y: -58 }),
  ]),
  row('petGroup', { top: 292, left: 32, size: [312, 72], justify: 'start', gap: 12 }, [
    playerHead('petHead', { size: [72, 72] }),
    text('petName', '', { size: [220, 36], fontSize: 26, align: 'left' }),
  ]),
  row('timeLine', { top: 312, right: 36, size: [260, 36], justify: 'end', gap: 6 }, [
    text('workTimeWords', '打工时长:', { fontSize: 20, color: look.quiet }),
    text('workTime', '', { fontSize: 24 }),
  ]),
  skin('tipsBg', 'speech', {
    top: 372,
    center: [0, undefined],
    size: [INNER, 66],
    color: '#5f4632',
    children: [
      richText('workTips', '', {
        maxWidth: INNER - 24,
        fontSize: 20,
        lineHeight: 28,
        align: 'center',
      }),
    ],
  }),
  rows('rewardList', {
    cell: itemCell('reward', { side: 92, tappable: true }),
    horizontal: true,
    justify: 'center',
    gap: 14,
    bottom: 22,
    center: [0, undefined],
    size: [INNER, 96],
  }),
  button('getRewardBtn', '领取奖励', {
    y: -HEIGHT / 2 - 84,
    size: [400, 100],
    kind: 'gold',
    icon: 'icon/wrapped-gift',
  }),
]);
