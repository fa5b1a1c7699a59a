import { button, group, INNER, share, skin, text, wideList } from '../../component';
import { commandRow } from '../commandRow';
import { field } from '../field';
import { PAGE } from '../page';

const FORM = 296;
const half = share(2, INNER - 40);

/** One side of the test battle. */
const side = (n: 1 | 2, x: number) =>
  group(`side${n}`, { x, y: 50 }, [
    text(`title${n}`, `队伍${n}`, { y: 68, size: [half, 30] }),
    ...field(`ed_team${n}`, { width: half, y: 18, placeholder: '41000109,41000209' }),
    ...field(`ed_player${n}`, { width: half, y: -50 }),
  ]);

export default group('gm_battle', { size: PAGE }, [
  skin('form', 'card', {
    top: 0,
    center: [0, undefined],
    size: [INNER, FORM],
    children: [
      side(1, -(half + 12) / 2),
      side(2, (half + 12) / 2),
      button('btn_battle', '测试战斗', { kind: 'gold', bottom: 14, center: [0, undefined], size: [300, 80] }),
    ],
  }),
  wideList('commands', { cell: commandRow(), top: FORM + 12, bottom: 0 }),
]);
