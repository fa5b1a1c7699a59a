import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { takeSender } from '#core/sdk/sharedLinks';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { fightMode } from '#module/battle/fightMode';
import { CommonModule } from '#module/common/CommonModule';
import { sendWithRetry } from '#module/net/sendWithRetry';
import { NoticeType } from '#module/notice/NoticeType';
import { isMe } from '#module/player/isMe';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { OtherPlayerInfoPanel } from '#module/player/views';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import {
  FriendGiftType,
  type FriendGoodsInfo_Friend_S2C,
  type FriendInfo_Friend_S2C,
  type GetFriendPetCanInfoR_Friend_S2C,
  type GetRecommendListR_Friend_S2C,
  type PetPlayerInfo_Friend_S2C,
  type RefreshPetListR_Friend_S2C,
  type RefreshRecommendListR_Friend_S2C,
  type SelectPetInfo_Friend_S2C,
} from '#proxy/proto/FriendProto';
import { isShortId } from '#rules/friends/shortId';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { FriendCans } from './FriendCans';
import { FriendEventType } from './FriendEventType';
import { friendRequests } from './friendRequests';
import { hearFriendServer } from './hearFriendServer';
import { FriendView } from './views';

export { FriendEventType };

type Friend = FriendInfo_Friend_S2C;
type People = Iterable<Friend> | undefined;

const mode = fightMode({
  feature: Feature.Friend,
  open: () => FriendModule.Ins.jumpToFriendView(),
  battles: { [BattleType.EBattleTypeFriendCan]: { name: '抢夺', isModal: true } },
  dots: {
    [NoticeType.Friend_Request]: () => FriendModule.Ins.hasRequestNotAgree(),
    [NoticeType.Friend_Gift]: () => FriendModule.Ins.hasGift(),
    [NoticeType.Friend_Can]: () => FriendModule.Ins.hasCanReward(),
    [NoticeType.Friend_Record]: () => FriendModule.Ins.canRecordRed(),
  },
  dotParent: NoticeType.Friend,
  ask: (args) => friendRequests.all(args),
});

/** Stores friends, friend requests, recommended and blocked players, gifts, and players to catch as pets. */
@MVCRegister
export class FriendModule extends FriendCans {
  static get Ins(): FriendModule {
    return single(FriendModule);
  }

  friendList = new List<Friend>();
  /** Players who ask to be friends. */
  requestList = new List<Friend>();
  recommendList: List<Friend> | undefined;
  refreshTimes = 0;
  /** The last free refresh of the recommended players, in server seconds. */
  lFreeDt = 0;
  blackList = new List<Friend>();
  /** Gifts given and taken, by friend. Records of former friends stay. */
  readonly goodList = new List<FriendGoodsInfo_Friend_S2C>();
  master: PetPlayerInfo_Friend_S2C | undefined;
  petPlayers = new List<PetPlayerInfo_Friend_S2C>();
  /** Players who can be caught as pets, and the server time at which they were chosen. */
  petFetchPlayers = new List<SelectPetInfo_Friend_S2C>();
  petFetchTime = 0;

  override onLoad(): void {
    hearFriendServer(this, (tell) => mode.afterFight(tell));
  }

  override onEnterGame(): void {
    NoticeMgr.Ins.setChildType(NoticeType.Friend, NoticeType.FriendPet);
    // In each frame.
    this.timers.every(0, takeSharedLink);
    this.timers.every(1, this.recoverPower, clock);
  }

  override onExitGame(): void {
    this.clearCans();
    this.friendList = new List();
    this.requestList = new List();
    this.recommendList = undefined;
    this.blackList = new List();
    this.goodList.clear();
    this.petPlayers = new List();
    this.master = undefined;
    this.petFetchPlayers = new List();
    this.petFetchTime = 0;
  }

  jumpToFriendView(): void {
    CommonModule.Ins.switchMainState(Feature.Risk, true);
    UIMgr.Ins.open(FriendView, UILayerType.View);
  }

  // --- taking a can ---

  /**
   * Whether a can is being taken. Until the player has seen the result, its level and its guards seem to be free. If the
   * request is pending, a player who has tapped is told.
   */
  mustWaitForCan(): boolean {
    return mode.mustWait();
  }

  /** Takes a player's can, by a fight if another player holds it. */
  takeCan(owner: number): void {
    if (isShortId(owner)) mode.request((args) => friendRequests.capture(owner, args));
  }

  // --- friends ---

  getFriend(playerId: number): Friend | undefined {
    return this.friendList.find(hasId(playerId));
  }

  updateFriendList(list: People, replaceAll = false): void {
    if (!list) return;
    this.friendList = merge(this.friendList, list, replaceAll);
    NoticeMgr.Ins.updateNotice(NoticeType.Friend);
    this.tellFriends();
  }

  updateFriend(info: Friend | undefined, notify = true): void {
    if (!info?.baseInfo) return;
    putLast(this.friendList, info);
    if (notify) this.tellFriends();
  }

  deleteFriend(playerId: number): void {
    if (!drop(this.friendList, playerId)) return;
    // The open card may be that of another player, as friends can end the friendship at any time.
    const card = UIMgr.Ins.getView(OtherPlayerInfoPanel) as { readonly playerId?: number } | undefined;
    if (card?.playerId === playerId) UIMgr.Ins.close(OtherPlayerInfoPanel);
    this.canList.removeAt(
      this.canList.findIndex((can) => can.playerId === playerId && !isMe(can.canInfo?.playerId)),
    );
    this.tellFriends();
    this.tellCans();
  }

  private tellFriends(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.Friend_Gift);
    this.dispatchEvent(FriendEventType.INFO_UPDATE);
    PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.TiesUpdate);
  }

  // --- friend requests and recommended players ---

  updateRequestList(list: People, replaceAll = false): void {
    if (!list) return;
    this.requestList = merge(this.requestList, list, replaceAll);
    this.tellRequests();
  }

  updateRequestPlayer(info: Friend | undefined, notify = true): void {
    if (!info?.baseInfo) return;
    putLast(this.requestList, info);
    NoticeMgr.Ins.updateNotice(NoticeType.Friend_Request);
    if (notify) this.dispatchEvent(FriendEventType.REQUEST_UPDATE);
  }

  deleteRequestPlayer(playerId: number): void {
    if (!playerId) return;
    drop(this.requestList, playerId);
    this.tellRequests();
  }

  hasRequestNotAgree(): boolean {
    return this.requestList.length > 0;
  }

  updateRecommendList(reply: GetRecommendListR_Friend_S2C | RefreshRecommendListR_Friend_S2C): void {
    this.recommendList = reply.recommendList;
    this.refreshTimes = reply.refreshTimes;
    this.lFreeDt = reply.lFreeDt;
    this.dispatchEvent(FriendEventType.RECOMMEND_UPDATE);
  }

  deleteRecommendById(playerId: number): void {
    this.recommendList = this.recommendList?.filter((info) => !hasId(playerId)(info)) as
      | List<Friend>
      | undefined;
    this.dispatchEvent(FriendEventType.RECOMMEND_UPDATE);
  }

  private tellRequests(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.Friend_Request);
    this.dispatchEvent(FriendEventType.REQUEST_UPDATE);
  }

  // --- blocked players ---

  isInBlackList(playerId: number): boolean {
    return this.blackList.some(hasId(playerId));
  }

  updateBlackList(list: People, replaceAll = false): void {
    if (!list) return;
    this.blackList = merge(this.blackList, list, replaceAll);
    this.dispatchEvent(FriendEventType.BLACK_UPDATE);
  }

  updateBlackPlayer(info: Friend | undefined, notify = true): void {
    if (!info?.baseInfo) return;
    putLast(this.blackList, info);
    PopMgr.Ins.show(i18n('拉黑成功'));
    if (notify) this.dispatchEvent(FriendEventType.BLACK_UPDATE);
  }

  deleteBlackPlayer(playerId: number): void {
    if (!playerId) return;
    drop(this.blackList, playerId);
    PopMgr.Ins.show(i18n('解除成功'));
    this.dispatchEvent(FriendEventType.BLACK_UPDATE);
  }

  // --- gifts ---

  /** Whether the player can take a gift from a friend. */
  canGetGift(playerId: number, rewardType: FriendGiftType): boolean {
    const gift = this.getGift(playerId, rewardType);
    return Boolean(gift?.hasBeenToken && !gift.hasReceived);
  }

  /** Whether the player can still give a friend something today. Without a record, nothing was given yet. */
  canGiveGift(playerId: number, rewardType: FriendGiftType): boolean {
    return this.getFriend(playerId) !== undefined && !this.getGift(playerId, rewardType)?.hasToken;
  }

  /** `isWhole`: the list replaces all records. */
  updateGoodList(list: Iterable<FriendGoodsInfo_Friend_S2C> | undefined, isWhole = false): void {
    if (!list) return;
    if (isWhole) this.goodList.clear();
    for (const record of list) this.updateGood(record);
    this.tellGifts();
  }

  updateGood(record: FriendGoodsInfo_Friend_S2C | undefined): void {
    if (!record) return;
    const place = this.goodList.findIndex(({ playerId }) => playerId === record.playerId);
    if (place < 0) this.goodList.add(record);
    else this.goodList[place] = record;
  }

  tellGifts(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.Friend_Gift);
    this.dispatchEvent(FriendEventType.GIFT_UPDATE);
  }

  hasGift(): boolean {
    return this.friendList.some(({ baseInfo }) => {
      const playerId = baseInfo?.playerId ?? 0;
      return (
        this.canGetGift(playerId, FriendGiftType.Heart) || this.canGiveGift(playerId, FriendGiftType.Heart)
      );
    });
  }

  private getGift(playerId: number, rewardType: FriendGiftType) {
    if (!this.getFriend(playerId)) return undefined;
    const gifts = this.goodList.find((record) => record.playerId === playerId);
    return gifts?.detailList.find((gift) => gift.rewardType === rewardType);
  }

  // --- cans, stamina and pets, which one reply brings ---

  updateCanInfo(reply: GetFriendPetCanInfoR_Friend_S2C): void {
    this.canList = reply.friendInfos;
    this.updateSelfCanList(reply.capCans);
    this.updatePowerInfo(reply.powerInfo);
    this.updateMasterId(reply.master);
    this.updatePetPlayers(reply.petPlayers);
  }

  updateMasterId(master: PetPlayerInfo_Friend_S2C | undefined): void {
    this.master = master;
  }

  updatePetPlayers(list: List<PetPlayerInfo_Friend_S2C> | undefined): void {
    if (list) this.petPlayers = list;
  }

  deletePetPlayers(playerId: number): void {
    this.petPlayers.removeAt(this.petPlayers.findIndex(({ baseInfo }) => baseInfo?.playerId === playerId));
  }

  updateSelectPet({ petInfos, lRefreshDt }: RefreshPetListR_Friend_S2C): void {
    this.petFetchPlayers = petInfos;
    this.petFetchTime = lRefreshDt;
    this.dispatchEvent(FriendEventType.S_PET_INFO_UPDATE);
  }
}

const hasId =
  (playerId: number) =>
  ({ baseInfo }: Friend): boolean =>
    baseInfo?.playerId === playerId;

const drop = (list: List<Friend>, playerId: number) =>
  playerId ? list.removeAt(list.findIndex(hasId(playerId))) : undefined;

/** Puts a player at the end of a list, in place of the old entry. */
function putLast(list: List<Friend>, info: Friend): void {
  drop(list, info.baseInfo?.playerId ?? 0);
  list.add(info);
}

function merge(old: List<Friend>, list: Iterable<Friend>, replaceAll: boolean): List<Friend> {
  const people = replaceAll ? new List<Friend>() : old;
  for (const info of list) if (info.baseInfo) putLast(people, info);
  return people;
}

/** Sends a friend request to the player whose shared link has opened the game. */
function takeSharedLink(): void {
  const friendId = takeSender(ON_SHOW_DATA_TYPE.AddFriend);
  if (friendId && !isMe(friendId)) {
    sendWithRetry((args) => friendRequests.add(friendId, args));
  }
}
