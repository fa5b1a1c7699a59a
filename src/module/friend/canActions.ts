import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { isMe } from '#module/player/isMe';
import type { CanInfo_Friend_S2C, CanRecord_Friend_S2C } from '#proxy/proto/FriendProto';
import { MAX_CANS } from '#rules/friends/cans';
import { i18n } from '#runtime/i18n';
import { FriendModule } from './FriendModule';
import { FriendCanInfoPanel, FriendCanRecordPanel } from './views';

/** Text that tells why the player can't take a can; undefined if the player can, or holds it already. */
export function canFault(can: CanInfo_Friend_S2C | undefined): string | undefined {
  if (!can?.level) return i18n('没有可以占领的罐头');
  if (isMe(can.playerId)) return undefined;
  if (FriendModule.Ins.selfCans.length >= MAX_CANS) return i18n('已占领满3个罐头');
  return FriendModule.Ins.holdsLevel(can.level) ? i18n('已占领同等级罐头') : undefined;
}

/** Opens the panel of a can, or tells why the player can't take it. */
export function openCan(canInfo: CanInfo_Friend_S2C | undefined, ownerId: number): void {
  const fault = canFault(canInfo);
  if (fault) PopMgr.Ins.show(fault);
  else if (canInfo) UIMgr.Ins.open(FriendCanInfoPanel, UILayerType.View, { canInfo, ownerId });
}

/** Opens the panel of a can that the player was robbed of, if the robber still holds it. */
export function takeRevenge({ tPlayerId, cBaseInfo }: CanRecord_Friend_S2C): void {
  const canInfo = FriendModule.Ins.getCan(tPlayerId)?.canInfo;
  const isGone = canInfo?.playerId !== cBaseInfo?.playerId;
  const fault = canFault(canInfo) ?? (isGone ? i18n('该罐头已不见了！') : undefined);
  if (fault || !canInfo) {
    PopMgr.Ins.show(fault ?? '');
    return;
  }
  UIMgr.Ins.close(FriendCanRecordPanel);
  UIMgr.Ins.open(FriendCanInfoPanel, UILayerType.View, { canInfo, ownerId: tPlayerId });
}
