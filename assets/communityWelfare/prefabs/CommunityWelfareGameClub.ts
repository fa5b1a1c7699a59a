import { followPage, goButton } from '../pages';

export default followPage('CommunityWelfareGameClub', 'communityWelfare/ui/auto/sq_img_yxq.png', [
  { ...goButton('领取', 'gold'), active: false },
]);
