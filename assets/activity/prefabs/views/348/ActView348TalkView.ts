import { button, hugPanel, picture, row, share, text } from '../../../../component';

const WIDTH = 520;
const size = [share(2, WIDTH, 16), 96] as const;

export default hugPanel('ActView348TalkView', { width: 600, title: '奇遇', close: false }, [
  picture('questionMark', 'icon/red-question-mark', { size: [110, 110] }),
  text('question', '', { size: [WIDTH, 110], fontSize: 28 }),
  row('answers', { size: [WIDTH, 96], gap: 16 }, [
    button('btn_1', '', { kind: 'blue', size, fontSize: 28 }),
    button('btn_2', '', { kind: 'gold', size, fontSize: 28 }),
  ]),
]);
