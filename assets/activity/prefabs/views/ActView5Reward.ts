import { orderOffer } from '../../orders';

export default orderOffer('ActView5Reward', '通关战令', { closes: 'btn_close' });
