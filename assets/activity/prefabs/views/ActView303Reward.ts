import { orderOffer } from '../../orders';

export default orderOffer('ActView303Reward', '激活荣耀令', {
  now: '现在购买可立即解锁',
  later: '购买后总计可解锁以下奖励',
});
