import { samples } from '#framework/view/samples';
import { isMe } from '#module/player/isMe';
import { CanInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import { FriendModule } from './FriendModule';
import { FriendViewType } from './types';
import type { CanData } from './view/FriendCanFormationView';
import * as views from './views';

/** A can that another player guards. */
function guarded(): CanData {
  const now = Date.now() / 1000;
  const can = FriendModule.Ins.canList.find(
    ({ canInfo }) => canInfo?.playerId && !isMe(canInfo.playerId) && canInfo.openDt > now,
  );
  const canInfo = can?.canInfo ?? Object.assign(new CanInfo_Friend_S2C(), { level: 1 });
  return { canInfo, ownerId: can?.playerId ?? 0 };
}

export default samples(views, {
  FriendMainSubView: () => ({ viewType: FriendViewType.Can }),
  FriendCanInfoPanel: guarded,
  FriendCanFormationView: guarded,
});
