import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { Graphics } from '#engine/render/Graphics';
import { FrameSequence } from '#extension/game/FrameSequence';
import { GameButton } from '#extension/game/GameButton';
import { caption, column, cover, fill, group, picture, progressBar, skin } from '../../../../kit';
import { advice, adviceTitle, adviceWords } from '../../../advice';
import { LAND_WIDTH, lands, runner, SKY } from '../../../scenery';

const publisher = (_: unknown, i: number): NodeSpec =>
  caption(`publish${i}`, '', {
    x: i % 2 ? 175 : -175,
    y: 39 - 26 * Math.floor(i / 2),
    size: [340, 24],
    fontSize: 18,
  });

const ageRating: NodeSpec = {
  name: 'btn_16age',
  size: [84, 108],
  widget: { top: 20, right: 20 },
  // Blocks touches, as a tap on the screen itself retries a failed login.
  parts: [use(GameButton), use(BlockInputEvents)],
  children: [
    skin('agePlate', 'btn_blue', { size: [84, 84], y: 12 }),
    caption('age', '16+', { size: [68, 44], y: 16, fontSize: 32 }),
    caption('ageWords', '适龄提示', { size: [100, 28], y: -42, fontSize: 20 }),
  ],
};

const bar = progressBar('rectBg', { size: [560, 34], y: -44, kind: 'gold' });

const status = group('loadingBarInfo', { size: [640, 150] }, [
  caption('tipText', '点击重试', { size: [640, 100], y: 25, fontSize: 26, valign: 'bottom' }),
  {
    ...bar,
    children: [...(bar.children ?? []), caption('percentText', '99%', { size: [120, 34], fontSize: 22 })],
  },
]);

const root = cover('loginView', [
  group('backdrop', fill(), [
    group('lay', { ...fill(), parts: [use(Graphics, { fillColor: SKY })] }),
    // Enough copies of the land for the widest window, at any scroll position.
    group('gp_bg', { x: 630, bottom: 0, size: [LAND_WIDTH, 1600] }, lands(-1, 2)),

    // Code sets the place of a still picture relative to this node.
    group('stillPlace', { center: [0, -340] }, [picture('bg_use', '', { opacity: 0 })]),
    runner('move'),
    picture('moveBack', '', {
      active: false,
      children: [picture('move2', '', { parts: [use(FrameSequence)] })],
    }),
  ]),
  group('front', { top: 0, bottom: 0, center: [0, undefined], size: [720, 1280] }, [
    caption('lb_version', '-', { top: 20, left: 20, size: [480, 26], fontSize: 18, align: 'left' }),
    caption('cur_version_lb', 'Label', { top: 46, left: 20, size: [480, 26], fontSize: 18, align: 'left' }),
    picture('sp_logo', 'scene/logo', { center: [0, 300] }),
    column('foot', { bottom: 16, size: [690, 400], gap: 14, justify: 'end', center: [0, undefined] }, [
      status,
      advice('advice', adviceTitle('tipText2_1', '健康游戏忠告'), adviceWords('tipText2')),
      group('publishers', { size: [700, 104] }, [
        group('gp_publish', { size: [700, 104] }, Array.from({ length: 8 }, publisher)),
      ]),
    ]),
    group('gp_opt', fill()),
    ageRating,
  ]),
]);

/** A tap anywhere retries a failed login, without the movement and the sound of a button. */
const wholeScreen = use(GameButton, { Scale: 1, PressSound: '', shakeEnable: false });

export default { ...root, parts: [wholeScreen] };
