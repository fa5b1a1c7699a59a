import './RankModule';
import './views';
import { JumpMgr } from '#framework/service/JumpMgr';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { Feature } from '#proxy/proto/CommonProto';
import { CommonRankAndRewardPanel } from './views';

addMainButton(BTN_ID.RANK, {
  label: '排行榜',
  icon: 'hangup/ui/common_icon_paihang',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  unlockModule: Feature.Ranking,
  isOpenFunc: () => true,
  clickFunc: () => JumpMgr.Ins.jumpTo(CommonRankAndRewardPanel, { configName: 'GuajiRankView' }),
});
