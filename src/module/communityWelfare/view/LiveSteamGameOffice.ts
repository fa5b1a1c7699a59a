import { LivePage } from './LivePage';

export class LiveSteamGameOffice extends LivePage {
  override skinName = 'communityWelfare/prefabs/LiveSteamGameOffice';
}
