import './views';
import { releases } from '#core/stage/releases';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { chatTies } from '#module/chat/chatTies';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { playerTies } from '#module/player/playerTies';
import { Feature } from '#proxy/proto/CommonProto';
import { FriendModule } from './FriendModule';
import { friendRequests } from './friendRequests';
import { FriendCanFormationView, FriendView } from './views';

addMainButton(BTN_ID.FRIEND, {
  label: '好友',
  icon: 'hangup/ui/common_icon_haoyou',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.Friend,
  unlockModule: Feature.Friend,
  isOpenFunc: () => true,
  clickFunc: () => UIMgr.Ins.open(FriendView, UILayerType.View),
});

// The chosen team is only saved when the player starts.
releases.obstacles.push(() => UIMgr.Ins.isOpen(FriendCanFormationView));

playerTies.friends = {
  has: (playerId) => FriendModule.Ins.getFriend(playerId) !== undefined,
  add: (playerId) => friendRequests.add(playerId),
  remove: (playerId) => friendRequests.remove(playerId),
};
chatTies.isBlocked = (playerId) =>
  FriendModule.Ins.isInBlackList(playerId) || playerTies.mail?.isBlocked(playerId) === true;
