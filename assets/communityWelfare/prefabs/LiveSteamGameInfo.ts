import { livePage } from '../pages';

export default livePage(
  'LiveSteamGameInfo',
  '直播享豪礼',
  ['在视频号向朋友展示你的队伍', '直播时长越久，奖励越丰厚', '达成后在直播任务页领取奖励'],
  '一键开播',
);
