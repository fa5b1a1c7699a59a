import { contentsWindow, itemBubble } from '../../../../../component/itemDetail';
import { button } from '../../../../../kit';

const confirm = button('btn_left', '确认', { kind: 'gold', size: [240, 80] });

export default itemBubble('itemSimpleDetailView', confirm, { contents: contentsWindow() });
