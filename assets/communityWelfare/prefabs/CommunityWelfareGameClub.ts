import { followPage, wayOn } from '../pages';

export default followPage('CommunityWelfareGameClub', 'communityWelfare/ui/auto/sq_img_yxq.png', [
  { ...wayOn('领取', 'gold'), active: false },
]);
