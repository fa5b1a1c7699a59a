import { Channel } from '../following';
import { AccountPage } from './AccountPage';

/** Video account of the game, and how to follow it. */
export class CommunityWelfareGameVideo extends AccountPage {
  override skinName = 'communityWelfare/prefabs/CommunityWelfareGameVideo';
  protected readonly channel = Channel.Video;
}
