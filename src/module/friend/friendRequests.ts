import { RequestGate } from '#extension/socket/RequestGate';
import { failAll, ifRefused, RequestWaiter } from '#extension/socket/RequestWaiter';
import { askForGains, awaitGains } from '#module/net/lateGains';
import { FriendGiftType, FriendGoodsOperation } from '#proxy/proto/FriendProto';
import { FriendProxy } from '#proxy/proxy/FriendProxy';
import { isShortId } from '#rules/friends/shortId';
import { FriendModule } from './FriendModule';

const cans = (args: unknown[] = []): void => FriendProxy.Ins.GetFriendPetCanInfoRequest(args);

const purchaseGate = new RequestGate(ifRefused(cans));
/** Answers to friend requests: one at a time for each player, or one to all. */
const answers = new RequestGate();

/** Requests of the screens of friends and cans; `FriendModule` handles the replies. */
export const friendRequests = {
  purchaseGate,

  /** Loads everything that `FriendModule` stores. If one request fails, the waiters in `args` are told. */
  all(args: unknown[] = []): void {
    const proxy = FriendProxy.Ins;
    const passFailure = () => [new RequestWaiter(undefined, (failure) => failAll(args, failure))];
    proxy.GetFriendListRequest(passFailure());
    proxy.GetRequestListRequest(passFailure());
    proxy.GetRecommendListRequest(passFailure());
    proxy.GetFriendGoodsInfoRequest(passFailure());
    cans(passFailure());
  },

  cans,

  /** Loads the friends anew, as their levels and online times change. */
  friends: (): void => FriendProxy.Ins.GetFriendListRequest([]),

  add(friendId: number, args: unknown[] = []): void {
    FriendProxy.Ins.AddFriendRequest({ friendId }, [{ friendId }, ...args]);
  },
  remove(friendId: number): void {
    FriendProxy.Ins.DelFriendRequest({ friendId }, []);
  },
  /** 0 accepts all requests. */
  agree(friendId: number): void {
    answer(friendId, (args) => FriendProxy.Ins.AgreeRequestRequest({ friendId }, args));
  },
  /** 0 rejects all requests. */
  reject(friendId: number): void {
    answer(friendId, (args) => FriendProxy.Ins.RejectRequestRequest({ friendId }, args));
  },
  refreshRecommended(): void {
    FriendProxy.Ins.RefreshRecommendListRequest([]);
  },

  collect: (friendId: number): void => gift(FriendGoodsOperation.GetOperation, friendId),
  give: (friendId: number): void => gift(FriendGoodsOperation.GiveOperation, friendId),
  /** Takes all hearts and gives one to each friend. `canGive`: whether any friend can still get one today. */
  exchangeAll: (canGive: boolean): void =>
    gift(FriendGoodsOperation.QuickGetAndGiveOperation, 0, { canGive }),

  /** Screens call `takeCan` of `FriendModule` instead, which sends one of these requests at a time. */
  capture: (playerId: number, args: unknown[]): void =>
    FriendProxy.Ins.CaptureCanRequest({ playerId }, [{ playerId }, ...args]),
  /** Opens a can that the player holds. Before its time this has a price. */
  open(level: number): void {
    askForGains(purchaseGate, (args) => FriendProxy.Ins.OpenCanRequest({ level }, args), undefined, level);
  },
  giveUp(level: number): void {
    FriendProxy.Ins.GiveUpCanRequest({ level }, [new RequestWaiter(undefined, ifRefused(cans))]);
  },
  buyPower(num: number): void {
    purchaseGate.ask((args) => FriendProxy.Ins.BuyPowerRequest({ num }, args), undefined, 'power');
  },
  records(): void {
    FriendProxy.Ins.GetCanRecordsRequest([]);
  },

  /** Loads the players who can be caught as pets. */
  offeredPets(): void {
    FriendProxy.Ins.RefreshPetListRequest([]);
  },
  /** Fights to catch a player as a pet. */
  conquer(playerId: number): void {
    if (isShortId(playerId)) FriendProxy.Ins.ChalPetPlayerRequest({ playerId }, []);
  },
};

/** Answers a player's friend request, or with id 0 all that are left once the single answers have ended. */
function answer(friendId: number, send: (args: unknown[]) => void): void {
  const ask = () => answers.ask((args) => send([{ friendId }, ...args]), undefined, friendId);
  if (friendId) ask();
  else {
    answers.whenFree(() => {
      if (FriendModule.Ins.requestList.length) ask();
    });
  }
}

function gift(operationType: FriendGoodsOperation, friendId: number, more: object = {}): void {
  const message = { operationType, friendId, rewardType: FriendGiftType.Heart };
  const mayGain = operationType !== FriendGoodsOperation.GiveOperation;
  const waiter = new RequestWaiter(undefined, mayGain ? awaitGains : undefined);
  FriendProxy.Ins.OperateFriendGoodsRequest(message, [{ ...message, ...more }, waiter]);
}
