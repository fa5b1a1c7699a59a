import { TimerManager } from '#core/utils/time/TimerManager';
import { type GuildMember_Guild_S2C, GuildPosition } from '#proxy/proto/GuildProto';

type Member = GuildMember_Guild_S2C;

const DAY = 24 * 60 * 60;
/** Absences of three days or more are shown as three days, those of a month or more as one month. */
const [THREE_DAYS, MONTH] = [3 * DAY, 30 * DAY];

const leftAt = ({ baseInfo }: Member): number => baseInfo?.offlineTime ?? 0;
const powerOf = ({ baseInfo }: Member): number => baseInfo?.fightCap ?? 0;

/** Sorts online members first, by position and power, then the others by their last visit. */
export function byPresence(a: Member, b: Member): number {
  const [leftA, leftB] = [leftAt(a), leftAt(b)];
  if (leftA && leftB) return leftB - leftA;
  if (leftA || leftB) return leftA ? 1 : -1;
  return b.position - a.position || powerOf(b) - powerOf(a);
}

/** Whether a player counts as online after an absence of `away` seconds, and the text about their last visit. */
export function presenceOf(away: number): { words: string; isOnline: boolean } {
  const shownSeconds = away >= MONTH ? MONTH : Math.min(away, THREE_DAYS);
  return { words: TimerManager.getTimeLeftDescBySecond(shownSeconds), isOnline: away < 2 };
}

/** Picture of an officer's badge; empty for ordinary members. */
export const badgeOf = (position: GuildPosition): string => {
  const badges: Partial<Record<GuildPosition, string>> = {
    [GuildPosition.EGuildPositionTypePresident]: 'jb1',
    [GuildPosition.EGuildPositionTypeVicePresident]: 'jb2',
    [GuildPosition.EGuildPositionTypePresbyter]: 'jb3',
  };
  const badge = badges[position];
  return badge ? `guild/ui/guild/gonghui_img_${badge}` : '';
};
