import './AdvertEarnings';
import './views';
import { hostPage } from '#core/agent/HostAgent';
import { PerformType } from '#core/constant/ClientEnum';
import { addReportFacts } from '#core/sdk/reportFacts';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { Feature } from '#proxy/proto/CommonProto';
import { HangUpModule } from './HangUpModule';

takeAtLogin(LoginPart.HangUp, (info) => HangUpModule.Ins.takeLogin(info));
addReportFacts(() => ({ roleMap: HangUpModule.Ins.section }));

/** View of the mini game that some channels add. This client has none itself. */
const MINI_GAME = 'MinGameFull';
addMainButton(BTN_ID.MinGame, {
  label: '小游戏',
  icon: 'hangup/ui/common_icon_xkzt',
  buttonType: BUTTON_TYPE.ICON_WITH_TIME,
  unlockModule: Feature.Nihility,
  isOpenFunc: () =>
    findViewRef(MINI_GAME) !== undefined &&
    Boolean(SDKMgr.Ins.getPerformConfig(PerformType.MinGame, '')) &&
    !hostPage.urlKV?.blockGuideGame,
  clickFunc: () => UIMgr.Ins.open(MINI_GAME, UILayerType.ExtGame),
});
