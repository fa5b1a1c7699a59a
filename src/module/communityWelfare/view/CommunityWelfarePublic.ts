import { Channel } from '../following';
import { AccountPage } from './AccountPage';

/** Public account of the game, and how to follow it. */
export class CommunityWelfarePublic extends AccountPage {
  override skinName = 'communityWelfare/prefabs/CommunityWelfarePublic';
  protected readonly channel = Channel.Public;
}
