import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { ProtocolId } from '#proxy/proto/protocol';
import { storeComesLate } from '#runtime/lateStores';
import { ToyMakerView } from './views';

storeComesLate(Feature.ToyMaker, [ProtocolId.ToyMaker], () => import('./ToyMakerModule'));

addMainButton(BTN_ID.ToyMaker, {
  label: '玩具机',
  icon: 'hangup/ui/common_icon_wanju',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.LivingRoomMenu,
  unlockModule: Feature.ToyMaker,
  isOpenFunc: () => true,
  clickFunc: () => UIMgr.Ins.open(ToyMakerView, UILayerType.View),
});
