import { orderOffer } from '../../orders';

export default orderOffer('ActView26RewardView', '荣耀契约', { later: '购买后累计获得@all' });
