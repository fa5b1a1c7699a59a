import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import type {
  GetRecordsR_FriendPet_S2C,
  GetRevengeListR_FriendPet_S2C,
  InteractR_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { FriendPetProxy } from '#proxy/proxy/FriendPetProxy';

/** Goes along with the request that marks all letters as read. */
export interface ReadAll {
  readonly readAll: true;
}

const all = (args: unknown[] = []): void => FriendPetProxy.Ins.GetFriendPetInfoRequest(args);

/** Whoever was refused knows something else than the server. After a lost answer all is told anew by itself. */
const orAskAnew = () =>
  new RequestWaiter(undefined, ({ reason }: RequestFailure) => reason === 'refused' && all());

/** What the screens of friend pets ask the server for. The store hears the answers; `args` go along with a request. */
export const friendPetRequests = {
  /** Master, pets, tries and pay. */
  all,
  letters: (args: unknown[] = []): void => FriendPetProxy.Ins.GetPetMailListRequest(args),

  candidates: (args: unknown[] = []): void => FriendPetProxy.Ins.SelectPetListRequest(args),
  /** Fights for a player; `onReply` hears when it is over, however it went. */
  catchPet: (playerId: number, onReply: () => void): void =>
    FriendPetProxy.Ins.CatchPetRequest({ playerId }, [onReply, orAskAnew()]),
  buyCatches: (num: number): void => FriendPetProxy.Ins.BuyCatchTimesRequest({ num }, [orAskAnew()]),
  release: (playerId: number): void => FriendPetProxy.Ins.ReleasePetRequest({ playerId }, [orAskAnew()]),
  claim: (uuid: string, args: unknown[] = []): void =>
    FriendPetProxy.Ins.GetWorkRewardsRequest({ uuids: [uuid] }, [orAskAnew(), ...args]),

  /** Plays a game with somebody; `onReply` hears what it has brought. */
  play: (playerId: number, id: number, onReply: (reply: InteractR_FriendPet_S2C) => void): void =>
    FriendPetProxy.Ins.InteractRequest({ playerId, id }, [onReply, orAskAnew()]),

  rebel: (): void => FriendPetProxy.Ins.RebelRequest([orAskAnew()]),
  askForHelp: (playerId: number): void => FriendPetProxy.Ins.AskForHelpRequest({ playerId }, [orAskAnew()]),

  records: (onReply: (reply: GetRecordsR_FriendPet_S2C) => void): void =>
    FriendPetProxy.Ins.GetRecordsRequest([onReply]),
  revengeList: (onReply?: (reply: GetRevengeListR_FriendPet_S2C) => void): void =>
    FriendPetProxy.Ins.GetRevengeListRequest(onReply ? [onReply] : []),
  news: (): void => FriendPetProxy.Ins.GetBroadcastRecordsRequest([]),
  like: (id: number, args: unknown[] = []): void => FriendPetProxy.Ins.LikeRequest({ id }, args),

  readLetter: (uuid: string): void => FriendPetProxy.Ins.ReadPetMailRequest({ uuid }),
  readAllLetters(): void {
    const all: ReadAll = { readAll: true };
    FriendPetProxy.Ins.ReadPetMailRequest({ uuid: '' }, [all]);
  },
  deleteLetter: (uuid: string): void => FriendPetProxy.Ins.DelPetMailRequest({ uuid }),
  deleteAllLetters: (): void => FriendPetProxy.Ins.DelPetMailRequest({ uuid: '' }, []),
};
