import { taskPage } from '../pages';

export default taskPage(
  'CommunityWelfareGameTask',
  '任 务',
  '发帖、点赞任务奖励每天可领取一次，任务每天0:00刷新',
  '进入游戏圈',
);
