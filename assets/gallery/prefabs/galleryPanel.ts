import { button, card, fill, panel, text } from '../../kit';

export default panel('galleryPanel', { title: '培 养', size: [600, 560] }, [
  card('card', fill([90, 30, 140, 30]), [
    text('words', '今天也要加油哦！', { size: [460, 120], overflow: 'wrap' }),
  ]),
  button('btn_ok', '确 定', { kind: 'gold', bottom: 34, center: [0, undefined] }),
]);
