import { accountPage } from '../pages';

export default accountPage(
  'CommunityWelfareGameVideo',
  'communityWelfare/ui/auto/sq_img_sph.png',
  'communityWelfare/ui/auto/sq_img_VideoCode.jpg',
  '搜索视频号名称，或保存二维码后扫码关注',
);
