import { constNumber } from '#config/constants';
import { GuildLevelUpgradeLO } from '#config/table/guild';
import { TimerManager } from '#core/utils/time/TimerManager';
import { PlayerModule } from '#module/player/PlayerModule';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { GuildModule } from './GuildModule';

type Guild = GuildBaseInfo_GameDef_S2C;

/** Maximum number of members in a guild of this level. */
export const memberLimit = (level: number): number => GuildLevelUpgradeLO.get(level)?.mLimit ?? 0;

export const isFull = ({ num, level }: Guild): boolean => num >= memberLimit(level);

export const isTooWeakFor = ({ requireInfo }: Guild): boolean =>
  (requireInfo?.requireFightCap ?? 0) > (PlayerModule.Ins.playerInfo?.fightCap ?? 0);

/** Message why the player can't join the guild now; undefined if the player can apply. */
export function joinFault(guild: Guild): string | undefined {
  const waitingTime = constNumber('QuitGuildTimeLimit');
  const leftAt = GuildModule.Ins.playerGuild?.lastQuitGuildDt ?? 0;
  if (TimerManager.getServerTime() <= leftAt + waitingTime) {
    return i18n('退出联盟后${0}内无法加入其他联盟', TimerManager.getFormatBySecond2(waitingTime));
  }
  if (isFull(guild)) return i18n('人数已满');
  return isTooWeakFor(guild) ? i18n('您的战力不符合需求') : undefined;
}
