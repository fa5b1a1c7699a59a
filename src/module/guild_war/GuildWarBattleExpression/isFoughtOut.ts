import type { RouteBattleRecord_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { warNow } from '../WarTimes';

/** Whether a road's last duel is over, or there was none. */
export const isFoughtOut = ({ records }: RouteBattleRecord_GuildWar_S2C): boolean =>
  (records.at(-1)?.battleDt ?? 0) <= warNow();
