import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { use } from '#engine/prefab/build';
import { TipsUseComp } from '#module/MineClearance/items/TipsUseComp';
import {
  backdrop,
  caption,
  clockPill,
  closeButton,
  fill,
  group,
  helpButton,
  model,
  picture,
  ribbon,
  screen,
  skin,
  stepsAside,
  text,
} from '../../component';
import { mazeCell } from '../cell';
import { mazeHero } from '../hero';

const WARNING = 'ui_shenyuanmigong_jg';

const counter = (name: string, x: number) =>
  skin(name, 'pill', {
    size: [156, 48],
    x,
    y: 402,
    parts: [use(TipsUseComp)],
    children: [
      picture('kind', '', { size: [44, 44], x: -52 }),
      text('num_lb', '', { size: [94, 36], x: 24, fontSize: 26, color: '#ffffff' }),
    ],
  });

export default screen('MineClearanceView', [
  backdrop('depths'),
  ...[
    clockPill('time_lb', '剩余时间：', { top: 32, center: [0, undefined] }),
    ribbon('', { top: 92, size: [300, 80] }, 'curLayer_1'),
    caption('orderHint', '可拖拽英雄进行更改英雄战斗顺序', { size: [560, 28], y: 446, fontSize: 20 }),
    group('nextPeriod', { size: [560, 34], y: 447 }, [
      clockPill('time_use_1', '距离下期开启还剩', { size: [400, 34] }),
    ]),
    counter('box_node', -173),
    counter('maze_node', 0),
    counter('boss_node', 173),
    group(
      'team',
      { y: -408 },
      [1, 2, 3, 4, 5].map((slot) => mazeHero(slot, (slot - 3) * 128, 0)),
    ),
    group('NodeParent_use', { x: -6, y: -54 }, [mazeCell]),
    helpButton('btn_help', { top: 18, left: 20 }),
    closeButton('btn_close', { top: 16, right: 16 }),
  ].map(stepsAside),
  group('warning', { ...fill(), parts: [use(BlockInputEvents)] }, [
    skin('warningVeil', 'veil', { size: [4000, 2600], color: '#0e1422', opacity: 170 }),
    model('warnSP', `MineClearance/spine/${WARNING}/${WARNING}`),
  ]),
]);
