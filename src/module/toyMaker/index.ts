import './ToyMakerModule';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { ToyMakerView } from './views';

addMainButton(BTN_ID.ToyMaker, {
  label: '玩具机',
  icon: 'hangup/ui/common_icon_wanju',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.LivingRoomMenu,
  unlockModule: Feature.ToyMaker,
  isOpenFunc: () => true,
  clickFunc: () => UIMgr.Ins.open(ToyMakerView, UILayerType.View),
});
