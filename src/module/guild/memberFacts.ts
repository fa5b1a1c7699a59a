import { TimerManager } from '#core/utils/time/TimerManager';
import { type GuildMember_Guild_S2C, GuildPosition } from '#proxy/proto/GuildProto';

type Member = GuildMember_Guild_S2C;

const DAY = 24 * 60 * 60;
/** Beyond some days nobody counts them, and beyond a month nobody counts months. */
const [SOME_DAYS, MONTH] = [3 * DAY, 30 * DAY];

const leftAt = ({ baseInfo }: Member): number => Number(baseInfo?.offlineTime ?? 0);
const strengthOf = ({ baseInfo }: Member): number => Number(baseInfo?.fightCap ?? 0);

/** Those who are there come first, by position and strength, then whoever has left last. */
export function byPresence(a: Member, b: Member): number {
  const [left, right] = [leftAt(a), leftAt(b)];
  if (left && right) return right - left;
  if (left || right) return left ? 1 : -1;
  return b.position - a.position || strengthOf(b) - strengthOf(a);
}

/** Whether a player is there, or how long he has been away. */
export function presenceOf(offlineTime = 0): { words: string; isThere: boolean } {
  const away = offlineTime > 0 ? Math.max(0, TimerManager.getServerTime() - offlineTime) : 0;
  const told = away >= MONTH ? MONTH : Math.min(away, SOME_DAYS);
  return { words: TimerManager.getTimeLeftDescBySecond(told), isThere: away < 2 };
}

/** Members wear none. */
export const badgeOf = (position: GuildPosition): string => {
  const badges: Partial<Record<GuildPosition, string>> = {
    [GuildPosition.EGuildPositionTypePresident]: 'jb1',
    [GuildPosition.EGuildPositionTypeVicePresident]: 'jb2',
    [GuildPosition.EGuildPositionTypePresbyter]: 'jb3',
  };
  const badge = badges[position];
  return badge ? `guild/ui/guild/gonghui_img_${badge}` : '';
};
