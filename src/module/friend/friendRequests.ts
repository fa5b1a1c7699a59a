import { failAll, type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { FriendGiftType, FriendGoodsOperation } from '#proxy/proto/FriendProto';
import { FriendProxy } from '#proxy/proxy/FriendProxy';
import { isShortId } from '#rules/friends/shortId';

const cans = (args: unknown[] = []): void => FriendProxy.Ins.GetFriendPetCanInfoRequest(args);

/** Whoever was refused knows something else than the server. After a lost answer all is told anew by itself. */
const orAskForCans = () =>
  new RequestWaiter(undefined, ({ reason }: RequestFailure) => reason === 'refused' && cans());

/**
 * What the screens of friends and cans ask the server for. The store hears the answers. `args` go along with a request:
 * a `RequestWaiter` among them hears its end.
 */
export const friendRequests = {
  /** Everything that the store holds. `args` hear of a failure. */
  all(args: unknown[] = []): void {
    const proxy = FriendProxy.Ins;
    const either = () => [new RequestWaiter(undefined, (failure) => failAll(args, failure))];
    proxy.GetFriendListRequest(either());
    proxy.GetRequestListRequest(either());
    proxy.GetRecommendListRequest(either());
    proxy.GetFriendGoodsInfoRequest(either());
    cans(either());
  },

  cans,

  /** Friends come and go, and grow. */
  friends: (): void => FriendProxy.Ins.GetFriendListRequest([]),

  add(friendId: number, args: unknown[] = []): void {
    FriendProxy.Ins.AddFriendRequest({ friendId }, [{ friendId }, ...args]);
  },
  remove(friendId: number): void {
    FriendProxy.Ins.DelFriendRequest({ friendId }, []);
  },
  /** 0: everybody who asks. */
  agree(friendId: number, args: unknown[] = []): void {
    FriendProxy.Ins.AgreeRequestRequest({ friendId }, [{ friendId }, ...args]);
  },
  reject(friendId: number, args: unknown[] = []): void {
    FriendProxy.Ins.RejectRequestRequest({ friendId }, [{ friendId }, ...args]);
  },
  refreshRecommended(args: unknown[] = []): void {
    FriendProxy.Ins.RefreshRecommendListRequest(args);
  },

  collect: (friendId: number, args?: unknown[]): void =>
    gift(FriendGoodsOperation.GetOperation, friendId, {}, args),
  give: (friendId: number, args?: unknown[]): void =>
    gift(FriendGoodsOperation.GiveOperation, friendId, {}, args),
  /** Takes all hearts and gives everybody one. `canGive`: there is somebody who has had none. */
  exchangeAll: (canGive: boolean, args?: unknown[]): void =>
    gift(FriendGoodsOperation.QuickGetAndGiveOperation, 0, { canGive }, args),

  /** Takes a player's can, if need be from whoever holds it. */
  capture(playerId: number, args: unknown[] = []): void {
    if (isShortId(playerId)) {
      FriendProxy.Ins.CaptureCanRequest({ playerId }, [{ playerId }, orAskForCans(), ...args]);
    } else failAll(args, { reason: 'unsent' });
  },
  /** Before its time this costs something. */
  open(level: number, args: unknown[] = []): void {
    FriendProxy.Ins.OpenCanRequest({ level }, [orAskForCans(), ...args]);
  },
  giveUp(level: number, args: unknown[] = []): void {
    FriendProxy.Ins.GiveUpCanRequest({ level }, [orAskForCans(), ...args]);
  },
  buyPower(num: number, args: unknown[] = []): void {
    FriendProxy.Ins.BuyPowerRequest({ num }, [orAskForCans(), ...args]);
  },
  records(): void {
    FriendProxy.Ins.GetCanRecordsRequest([]);
  },

  /** Whom the player may catch, and the fight for one of them. */
  offeredPets(): void {
    FriendProxy.Ins.RefreshPetListRequest([]);
  },
  conquer(playerId: number): void {
    if (isShortId(playerId)) FriendProxy.Ins.ChalPetPlayerRequest({ playerId }, []);
  },
};

function gift(
  operationType: FriendGoodsOperation,
  friendId: number,
  more: object,
  args: unknown[] = [],
): void {
  const message = { operationType, friendId, rewardType: FriendGiftType.Heart };
  FriendProxy.Ins.OperateFriendGoodsRequest(message, [{ ...message, ...more }, ...args]);
}
