import { Channel } from '../following';
import { AccountPage } from './AccountPage';

export class CommunityWelfareGameVideo extends AccountPage {
  override skinName = 'communityWelfare/prefabs/CommunityWelfareGameVideo';
  protected readonly channel = Channel.Video;
}
