import { use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import {
  backdrop,
  button,
  caption,
  clockPill,
  closeButton,
  group,
  helpButton,
  picture,
  ribbon,
  screen,
  skin,
  text,
} from '../../component';

export default screen(
  'mine_preView',
  [
    backdrop('depths'),
    picture('gateLight', 'kit/glow_gold', { size: [900, 900], x: -60, y: 0, opacity: 170 }),
    picture('gate', 'thing/maze_gate', { size: [440, 462], x: -60, y: -32 }),
    // Mirrored, so that the hero faces the gate.
    { name: 'hero_model', x: 250, y: -350, scale: [-0.5, 0.5], parts: [use(RoleSpine)] },
  ],
  [
    clockPill('countdown_lb', '距离本期结束', { top: 32, center: [0, undefined], size: [330, 44] }),
    ribbon('深渊迷宫', { top: 112 }),
    // The bubble is mirrored, so that its tail points at the hero on the right.
    group('bubblePlace', { x: 96, y: 298 }, [
      group('zhujue_tip_node', { size: [430, 128] }, [
        { name: 'bubbleSide', scale: [-1, 1], children: [skin('bubble', 'bubble', { size: [430, 128] })] },
        text('tips_use', '', { size: [372, 80], y: 9, fontSize: 26, lineHeight: 34 }),
      ]),
    ]),
    caption('buyTimes', '', { size: [340, 36], center: [-130, undefined], bottom: 304 }),
    button('challenge_btn', '进入闯关', {
      kind: 'gold',
      size: [340, 106],
      center: [-130, undefined],
      bottom: 187,
      fontSize: 38,
    }),
    helpButton('btn_help', { top: 18, left: 20 }),
    closeButton('back_btn', { top: 16, right: 16 }),
  ],
);
