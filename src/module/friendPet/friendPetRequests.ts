import { RequestGate } from '#extension/socket/RequestGate';
import { ifRefused, RequestWaiter } from '#extension/socket/RequestWaiter';
import { askForGains, awaitGains } from '#module/net/lateGains';
import type {
  GetRecordsR_FriendPet_S2C,
  GetRevengeListR_FriendPet_S2C,
  InteractR_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { FriendPetProxy } from '#proxy/proxy/FriendPetProxy';

/** Passed along with the request that marks all letters as read. */
export interface ReadAll {
  readonly readAll: true;
}

const all = (args: unknown[] = []): void => FriendPetProxy.Ins.GetFriendPetInfoRequest(args);

const reloadIfRefused = () => new RequestWaiter(undefined, ifRefused(all));
const purchaseGate = new RequestGate(ifRefused(all));
const likes = new RequestGate();
/** Claims of pay, one at a time for each work. */
const claims = new RequestGate(ifRefused(all));

/** Requests of the pets' screens; `FriendPetModule` handles the replies. `args` are passed along with a request. */
export const friendPetRequests = {
  purchaseGate,

  /** Loads master, pets, tries and unpaid work. */
  all,
  letters: (): void => FriendPetProxy.Ins.GetPetMailListRequest([]),

  candidates: (): void => FriendPetProxy.Ins.SelectPetListRequest([]),
  buyCatches: (num: number): void =>
    purchaseGate.ask((args) => FriendPetProxy.Ins.BuyCatchTimesRequest({ num }, args)),
  release: (playerId: number): void =>
    FriendPetProxy.Ins.ReleasePetRequest({ playerId }, [reloadIfRefused()]),
  claim: (uuid: string): void =>
    askForGains(
      claims,
      (args) => FriendPetProxy.Ins.GetWorkRewardsRequest({ uuids: [uuid] }, args),
      undefined,
      uuid,
    ),

  /** Plays a game with a pet or master; `onReply` gets the reward. */
  play: (playerId: number, id: number, onReply: (reply: InteractR_FriendPet_S2C) => void): void =>
    FriendPetProxy.Ins.InteractRequest({ playerId, id }, [
      onReply,
      reloadIfRefused(),
      new RequestWaiter(undefined, awaitGains),
    ]),

  records: (onReply: (reply: GetRecordsR_FriendPet_S2C) => void): void =>
    FriendPetProxy.Ins.GetRecordsRequest([onReply]),
  revengeList: (onReply?: (reply: GetRevengeListR_FriendPet_S2C) => void): void =>
    FriendPetProxy.Ins.GetRevengeListRequest(onReply ? [onReply] : []),
  news: (): void => FriendPetProxy.Ins.GetBroadcastRecordsRequest([]),
  like: (id: number): void =>
    askForGains(likes, (args) => FriendPetProxy.Ins.LikeRequest({ id }, args), undefined, id),

  readLetter: (uuid: string): void => FriendPetProxy.Ins.ReadPetMailRequest({ uuid }),
  readAllLetters(): void {
    const readAll: ReadAll = { readAll: true };
    FriendPetProxy.Ins.ReadPetMailRequest({ uuid: '' }, [readAll]);
  },
  deleteLetter: (uuid: string): void => FriendPetProxy.Ins.DelPetMailRequest({ uuid }),
  deleteAllLetters: (): void => FriendPetProxy.Ins.DelPetMailRequest({ uuid: '' }, []),
};
