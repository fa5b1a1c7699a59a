import { button, costButton, heroLine, look, panel, picture, playerHead, skin, text } from '../../component';

const INNER = 576;

/** Opens before a fight in which the player catches a pet, or breaks free from a master. */
export default panel('friendPetChallengePanel', { title: '抓捕宠物', size: [640, 790], close: true }, [
  skin('foeStage', 'stage', {
    top: 70,
    center: [0, undefined],
    size: [INNER, 268],
    children: [
      picture('foeGround', 'kit/platform', { size: [240, 60], x: -156, y: -96 }),
      playerHead('playerHead', { size: [150, 150], x: -156, y: -2 }),
      picture('foeCrown', 'icon/crown', { size: [72, 72], x: -104, y: 88, angle: -14 }),
      picture('foeNet', 'thing/pet_net', { size: [210, 136], x: -132, y: -22, angle: -6 }),
      picture('foeFist', 'icon/raised-fist', { size: [72, 72], x: -66, y: -66, angle: 10 }),
      skin('identityBg', 'tag_5', {
        anchor: [0, 0.5],
        x: 10,
        y: 96,
        size: [128, 34],
        children: [text('identityTips', '', { size: [112, 30], x: 64, fontSize: 20, outline: true })],
      }),
      text('playerName', '', { align: 'left', x: 12, y: 54, size: [260, 42], fontSize: 30 }),
      text('playerLevel', '', {
        align: 'left',
        x: 12,
        y: 20,
        size: [260, 30],
        fontSize: 22,
        color: look.quiet,
      }),
      text('playerFightCap', '', { align: 'left', x: 12, y: -12, size: [260, 32], fontSize: 24 }),
      button('formationBtn', '布阵', { size: [150, 80], x: 86, y: -76, fontSize: 26 }),
    ],
  }),
  heroLine('heroList', { side: 104, top: 356, center: [0, undefined] }),
  skin('tipsBg', 'card', {
    top: 478,
    center: [0, undefined],
    size: [INNER, 116],
    children: [text('challengeTips', '', { size: [INNER - 40, 84], fontSize: 24, overflow: 'shrink' })],
  }),
  costButton('challengeBtn', '', { bottom: 36, center: [0, undefined], size: [400, 104], kind: 'gold' }),
]);
