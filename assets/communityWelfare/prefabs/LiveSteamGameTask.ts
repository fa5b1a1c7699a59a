import { taskPage } from '../pages';

export default taskPage('LiveSteamGameTask', '任 务', '直播时长达到要求后可领取奖励', '一键直播');
