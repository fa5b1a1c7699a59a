import { button, INNER_WIDTH, itemBubble, picture } from '../../component';

const confirm = button('btn_left', '确认', { kind: 'gold', size: [240, 80] });
const badge = picture('fishRateImg', '', { anchor: [1, 0.5], x: INNER_WIDTH / 2 - 7, y: 30, scale: 1.1 });

export default itemBubble('fishingSimpleDetailView', confirm, { badge });
