import { orderOffer } from '../../orders';

export default orderOffer('ActView33RewardView', '解锁战令', { later: '购买后累计获得@all' });
