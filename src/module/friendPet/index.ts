import './views';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { modeComesLate } from '#module/battle/modeComesLate';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { ProtocolId } from '#proxy/proto/protocol';
import { FriendPetMainPanel } from './views';

modeComesLate(Feature.FriendPet, [ProtocolId.FriendPet], () => import('./petTies'));

addMainButton(BTN_ID.FriendPet, {
  label: '宠物@caught',
  icon: 'hangup/ui/common_icon_chongwu',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.FriendPet,
  unlockModule: Feature.FriendPet,
  isOpenFunc: () => true,
  clickFunc: () => UIMgr.Ins.open(FriendPetMainPanel, UILayerType.View),
});
