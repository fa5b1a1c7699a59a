import { orderOffer } from '../../orders';

export default orderOffer('ActView123RewardView', '解锁战令');
