import { use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { caption, look, picture } from '../../../component';
import { giftPanel } from '../../giftPanel';

export default giftPanel('ActView2', '首充特惠', { rewards: 'rewardList', buy: 'buyBtn' }, [
  picture('platform', 'kit/platform', { size: [220, 56], x: -140, y: -78 }),
  { name: 'heroDynamicModel', x: -140, y: -70, scale: 0.4, parts: [use(HeroDynamicModel)] },
  caption('thankWords', '谢谢你的支持', { size: [230, 40], x: 120, y: 16, fontSize: 26 }),
  caption('thankWords2', '超值好礼', { size: [230, 60], x: 120, y: -36, fontSize: 40, color: look.gold }),
]);
