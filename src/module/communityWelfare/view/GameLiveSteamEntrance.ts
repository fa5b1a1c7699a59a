import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { NoticeType } from '#module/notice/NoticeType';
import { i18n } from '#runtime/i18n';
import {
  CommunityWelfareGameVideo,
  LiveSteamGameInfo,
  LiveSteamGameOffice,
  LiveSteamGameTask,
} from '../views';

const tabs = [
  { text: '直播福利', page: LiveSteamGameInfo },
  { text: '预约直播', page: LiveSteamGameOffice },
  { text: '直播任务', page: LiveSteamGameTask, notice: NoticeType.LIVE_STEAM_ENTRANCE },
];

/** Rewards for streaming the game. */
export class GameLiveSteamEntrance extends BasePanel {
  override skinName = 'communityWelfare/prefabs/GameLiveSteamEntrance';
  private readonly ui = this.parts({ tabBar: TabBarComponent, viewStack: ViewStackComponent });

  override updateView(): void {
    const { tabBar, viewStack } = this.ui;
    // Streams are shown in the video account, where players can also ask for a reminder.
    const toAccount = () => viewStack.open(CommunityWelfareGameVideo);
    tabBar.onItemSelectCallback = (index) => viewStack.open(tabs[index].page, { toAccount });
    tabBar.setData(tabs.map(({ text, notice }, index) => ({ index, text: i18n(text), notice })));
    tabBar.setIndex(0);
  }
}
