import { button, group, INNER, share, skin, text, wideList } from '../../component';
import { commandRow } from '../commandRow';
import { field } from '../field';
import { PAGE_SIZE } from '../page';

const FORM_HEIGHT = 296;
const halfWidth = share(2, INNER - 40);

/** One side of the test battle. */
const side = (n: 1 | 2, x: number) =>
  group(`side${n}`, { x, y: 50 }, [
    text(`title${n}`, `队伍${n}`, { y: 68, size: [halfWidth, 30] }),
    ...field(`ed_team${n}`, { width: halfWidth, y: 18, placeholder: '41000109,41000209' }),
    ...field(`ed_player${n}`, { width: halfWidth, y: -50, placeholder: '玩家ID：缺省表示自己' }),
  ]);

export default group('gm_battle', { size: PAGE_SIZE }, [
  skin('form', 'card', {
    top: 0,
    center: [0, undefined],
    size: [INNER, FORM_HEIGHT],
    children: [
      side(1, -(halfWidth + 12) / 2),
      side(2, (halfWidth + 12) / 2),
      button('btn_battle', '测试战斗', { kind: 'gold', bottom: 14, center: [0, undefined], size: [300, 80] }),
    ],
  }),
  wideList('commands', { cell: commandRow(), top: FORM_HEIGHT + 12, bottom: 0 }),
]);
