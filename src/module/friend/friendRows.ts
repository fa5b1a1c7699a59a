import { TimerManager } from '#core/utils/time/TimerManager';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { isMe } from '#module/player/isMe';
import { PlayerModule } from '#module/player/PlayerModule';
import {
  type CanInfo_Friend_S2C,
  FriendGiftType,
  type FriendInfo_Friend_S2C,
  type PetCanInfo_Friend_S2C,
} from '#proxy/proto/FriendProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { FriendCanType, SortCanType } from './FriendCanType';
import { FriendModule } from './FriendModule';
import { FriendViewType } from './types';

/** A player in one of the lists of the friends' window. Of strangers only the id is known. */
export interface FriendRow {
  readonly viewType: FriendViewType;
  readonly vo: { readonly baseInfo?: Partial<BaseInfo_GameDef_S2C> };
  readonly canInfo?: PetCanInfo_Friend_S2C;
  /** Only on the page of cans. */
  readonly canType?: FriendCanType;
  readonly sortType?: SortCanType;
  /** Key by which a row keeps its cell when the list changes. */
  readonly alterOptiId: string;
}

const idOf = (row: FriendRow) => row.vo.baseInfo?.playerId ?? 0;
const me = () => PlayerModule.Ins.playerInfo;
/** The player's own record with the stage, which only other players' records contain. */
const asCard = (own: object): Partial<BaseInfo_GameDef_S2C> => ({
  ...own,
  riskLayer: HangUpModule.Ins.section,
});

function rowOf(viewType: FriendViewType, vo: FriendRow['vo'], canInfo?: PetCanInfo_Friend_S2C): FriendRow {
  return { viewType, vo, canInfo, alterOptiId: `${viewType}_${vo.baseInfo?.playerId}` };
}

/** Friends, and the player's own row if it has a can. Those who are online come first. */
function friends(): FriendRow[] {
  const store = FriendModule.Ins;
  const { friendList } = store;
  const rows = friendList.map((info) =>
    rowOf(FriendViewType.Friend, info, store.getCan(info.baseInfo?.playerId ?? 0)),
  );
  const own = me();
  const can = own && store.getCan(own.playerId);
  if (can) rows.push(rowOf(FriendViewType.Friend, { baseInfo: asCard(own) }, can));
  return [...rows].sort(
    (a, b) => Number(Boolean(a.vo.baseInfo?.offlineTime)) - Number(Boolean(b.vo.baseInfo?.offlineTime)),
  );
}

export function canTypeOf(can: CanInfo_Friend_S2C, now: number): FriendCanType {
  if (can.refreshDt > now) return FriendCanType.NEXT_TIME;
  if (!can.playerId) return FriendCanType.OCCUPABLE;
  return isMe(can.playerId) ? FriendCanType.OCCUPIED : FriendCanType.SNATCH;
}

/** Players with a can: cans that can be taken first, then those still being made; high levels first. */
function cans(): FriendRow[] {
  const store = FriendModule.Ins;
  const now = TimerManager.getServerTime();
  const own = me();
  const owners = new Set([
    ...store.friendList.map(({ baseInfo }) => baseInfo?.playerId ?? 0),
    ...store.canList.map(({ playerId }) => playerId),
  ]);
  const rows = [...owners].flatMap((playerId): FriendRow[] => {
    const can = store.getCan(playerId);
    if (!can?.canInfo?.level) return [];
    const stranger = { baseInfo: playerId === own?.playerId ? asCard(own) : { playerId } };
    const canType = canTypeOf(can.canInfo, now);
    const sortType = canType === FriendCanType.NEXT_TIME ? SortCanType.SPECIAL : SortCanType.NORMAL;
    const row = rowOf(FriendViewType.Can, store.getFriend(playerId) ?? stranger, can);
    return [{ ...row, canType, sortType }];
  });
  const levelOf = (row: FriendRow) => row.canInfo?.canInfo?.level ?? 0;
  return rows.sort(
    (a, b) =>
      (a.sortType ?? 0) - (b.sortType ?? 0) || levelOf(b) - levelOf(a) || (a.canType ?? 0) - (b.canType ?? 0),
  );
}

const people = (viewType: FriendViewType, list: Iterable<FriendInfo_Friend_S2C> = []): FriendRow[] =>
  [...list].map((info) => rowOf(viewType, info));

/** Rows for a page of the friends' window. */
export function rowsFor(viewType: FriendViewType): FriendRow[] {
  if (viewType === FriendViewType.Friend) return friends();
  if (viewType === FriendViewType.Can) return cans();
  const { requestList, recommendList } = FriendModule.Ins;
  if (viewType === FriendViewType.Request) return people(viewType, requestList);
  // A recommended player may have become a friend by a request of their own.
  const strangers = recommendList?.filter(
    ({ baseInfo }) => !FriendModule.Ins.getFriend(baseInfo?.playerId ?? 0),
  );
  return viewType === FriendViewType.Recommend ? people(viewType, strangers) : [];
}

/** Whether the player can take a heart from a friend, or give one. */
export const hasHeart = (row: FriendRow): boolean =>
  FriendModule.Ins.canGetGift(idOf(row), FriendGiftType.Heart) ||
  FriendModule.Ins.canGiveGift(idOf(row), FriendGiftType.Heart);
