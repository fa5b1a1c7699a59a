import { accountPage } from '../pages';

export default accountPage(
  'CommunityWelfarePublic',
  'communityWelfare/ui/auto/sq_img_gzh.png',
  'communityWelfare/ui/auto/sq_img_PublicCode.jpg',
  '搜索公众号名称，或保存二维码后扫码关注，再回复关键词领取礼包',
);
