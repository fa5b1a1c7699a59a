import { button, INNER_WIDTH, itemBubble, picture } from '../../component';

const confirm = button('btn_left', '确认', { kind: 'gold', size: [240, 80] });
const badge = picture('fishRateImg', '', { size: [110, 52], x: INNER_WIDTH / 2 - 62, y: 30 });

export default itemBubble('fishingSimpleDetailView', confirm, { badge });
