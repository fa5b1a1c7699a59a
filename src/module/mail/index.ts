import './views';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { playerTies } from '#module/player/playerTies';
import { Feature } from '#proxy/proto/CommonProto';
import { MailModule } from './MailModule';
import { MailMainPanel, MailPrivateSendPanel } from './views';

addMainButton(BTN_ID.MAIL, {
  label: '邮件',
  icon: 'hangup/ui/common_icon_youjian',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.MailMain,
  unlockModule: Feature.Mail,
  isOpenFunc: () => true,
  clickFunc: () => UIMgr.Ins.open(MailMainPanel, UILayerType.View),
});

playerTies.mail = {
  isBlocked: (playerId) => MailModule.Ins.isInBlackList(playerId),
  block: (playerId) => MailModule.Ins.block(playerId),
  unblock: (playerId) => MailModule.Ins.unblock(playerId),
  write: (info) => UIMgr.Ins.open(MailPrivateSendPanel, UILayerType.View, { info }),
};
