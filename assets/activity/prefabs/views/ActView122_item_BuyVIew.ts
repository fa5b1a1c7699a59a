import { button, costButton, row, share } from '../../../component';
import { contentsWindow, INNER_WIDTH, itemBubble } from '../../../component/itemDetail';

const BUTTON = [share(2, INNER_WIDTH), 88] as const;

const buttons = row('buttons', { size: [INNER_WIDTH, 92], gap: 12 }, [
  button('btn_left', '确认@close', { size: BUTTON }),
  costButton('ColorCostBtn', '兑换', { kind: 'gold', size: BUTTON }),
]);

export default itemBubble('actView122ItemBuyView', buttons, { contents: contentsWindow() });
