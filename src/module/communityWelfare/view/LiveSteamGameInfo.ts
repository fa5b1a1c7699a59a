import { LivePage } from './LivePage';

export class LiveSteamGameInfo extends LivePage {
  override skinName = 'communityWelfare/prefabs/LiveSteamGameInfo';
}
