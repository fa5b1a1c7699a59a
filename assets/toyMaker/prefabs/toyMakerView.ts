import { costButton, group, ladder, picture, sceneScreen, skin } from '../../component';

const BUTTON_SIZE = [304, 104] as const;
/** Distance from the screen's centre to each of the two buttons. */
const BUTTON_X = 164;
const [WIDTH, HEIGHT] = [440, 540];

/** Icon, x, y and angle of the toys behind the glass. */
const toys = [
  ['nesting-dolls', -118, -96, -8],
  ['teddy-bear', -12, -88, 6],
  ['video-game', 104, -98, -12],
  ['yo-yo', -70, 0, 14],
  ['slot-machine', 46, 6, -6],
  ['kite', 122, 74, 10],
] as const;

const glass = skin('glass', 'cell_3', {
  size: [WIDTH - 56, 330],
  y: 62,
  children: toys.map(([icon, x, y, angle]) =>
    picture('toy', `icon/${icon}`, { size: [112, 112], x, y, angle }),
  ),
});

const machine = group('machine', { size: [WIDTH, HEIGHT] }, [
  skin('body', 'panel', { size: [WIDTH, HEIGHT] }),
  glass,
  skin('chute', 'card_sunk', {
    size: [190, 104],
    x: -70,
    y: -HEIGHT / 2 + 88,
    children: [picture('gift', 'icon/wrapped-gift', { size: [76, 76] })],
  }),
  picture('knob', 'kit/round_gold', { size: [92, 96], x: 120, y: -HEIGHT / 2 + 88 }),
]);

const price = (name: string, words: string, x: number) =>
  costButton(name, words, {
    kind: 'gold',
    size: BUTTON_SIZE,
    bottom: 96,
    center: [x, undefined],
    fontSize: 30,
  });

export default sceneScreen(
  'toyMakerView',
  '玩 具 机',
  'hall',
  [group('machinePlace', { center: [0, 70] }, [machine])],
  [
    ladder('grades', 5, { bottom: 224, center: [0, undefined] }),
    price('btn_1', '制作1次', -BUTTON_X),
    price('btn_10', '制作10次', BUTTON_X),
  ],
);
