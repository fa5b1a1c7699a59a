import { orderOffer } from '../../orders';

export default orderOffer('ActView26RewardView', '荣耀契约');
