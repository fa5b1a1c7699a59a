import { PerformType } from '#core/constant/ClientEnum';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { CommunityWelfareModule } from './CommunityWelfareModule';
import { CommunityWelfareEntrance, GameLiveSteamEntrance } from './views';

const isOn = (type: PerformType) => Boolean(SDKMgr.Ins.getPerformConfig(type, false));

addMainButton(BTN_ID.CommunityWelfare, {
  label: '社区福利',
  icon: 'hangup/ui/common_icon_shequfuli',
  buttonType: BUTTON_TYPE.ICON,
  noticeType: NoticeType.COMMUNITY_WELFARE_ENTRANCE,
  isOpenFunc: () => isOn(PerformType.CommunityWelfareEntrance),
  clickFunc: () => UIMgr.Ins.open(CommunityWelfareEntrance, UILayerType.View),
});
addMainButton(BTN_ID.LiveSteam, {
  label: '直播福利',
  icon: 'hangup/ui/sq_icon_zhibo',
  buttonType: BUTTON_TYPE.ICON_WITH_TIME,
  noticeType: NoticeType.LIVE_STEAM_ENTRANCE,
  isOpenFunc: () => isOn(PerformType.LiveSteam),
  clickFunc: () => UIMgr.Ins.open(GameLiveSteamEntrance, UILayerType.View),
});

GameMgr.Ins.liveState = () => Number(CommunityWelfareModule.Ins.isSteaming);
SDKMgr.Ins.updateGameClub = (progress) => ActivityModule.Ins.updateGameClubData(progress);
