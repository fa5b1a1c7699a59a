import { orderOffer } from '../../orders';

export default orderOffer('ActView33RewardView', '解锁战令');
