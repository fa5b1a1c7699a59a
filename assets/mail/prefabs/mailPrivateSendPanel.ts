import { LONGEST_LETTER } from '#rules/player/letters';
import { button, input, panel, playerHead, text } from '../../component';

/** Stands above the screen's centre, so that no keyboard covers it. */
export default panel('mailPrivateSendPanel', { title: '私 信', size: [640, 620], at: [0, 120] }, [
  playerHead('playerHead', { top: 76, left: 36, size: [88, 88] }),
  text('lb_name', '', { top: 98, left: 144, size: [440, 44], fontSize: 30, align: 'left' }),
  input('et_input', '请输入私信内容', {
    top: 188,
    center: [0, undefined],
    size: [572, 268],
    maxLength: LONGEST_LETTER,
  }),
  button('btn_send', '发 送', { kind: 'gold', size: [400, 100], bottom: 32, center: [0, undefined] }),
]);
