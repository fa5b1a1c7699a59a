import { Channel } from '../following';
import { AccountPage } from './AccountPage';

export class CommunityWelfarePublic extends AccountPage {
  override skinName = 'communityWelfare/prefabs/CommunityWelfarePublic';
  protected readonly channel = Channel.Public;
}
