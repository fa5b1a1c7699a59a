import './DrawEffect';
import './views';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { GashaponModule } from './GashaponModule';
import { GashaponMainView } from './views';

takeAtLogin(LoginPart.Gashapon, ({ userGashaponInfos }) => {
  for (const info of userGashaponInfos?.infos ?? []) GashaponModule.Ins.updateInfo(info);
});

addMainButton(BTN_ID.Gacha, {
  label: '招募',
  icon: 'hangup/ui/common_icon_zhaomu',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.gashapon,
  unlockModule: Feature.HeroGaCha,
  isOpenFunc: () => !SDKMgr.Ins.isModuleBlock(Feature.HeroGaCha),
  clickFunc: () => UIMgr.Ins.open(GashaponMainView, UILayerType.View),
});
