import { livePage } from '../pages';

export default livePage(
  'LiveSteamGameOffice',
  '预约直播',
  ['预约后，开播时会收到提醒', '直播间不定期掉落礼包码'],
  '预约直播',
);
