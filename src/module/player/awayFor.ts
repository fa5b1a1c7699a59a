import { TimerManager } from '#core/utils/time/TimerManager';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { isMe } from './isMe';

/** Seconds for which a player has been offline; 0 while online, as the signed-in player always is. */
export function awayFor({ playerId, offlineTime }: Partial<BaseInfo_GameDef_S2C> = {}): number {
  const leftAt = offlineTime ?? 0;
  return leftAt && !isMe(playerId) ? Math.max(0, TimerManager.getServerTime() - leftAt) : 0;
}
