import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';

/** Red dots that may change by themselves between two looks: at a phase of the guild war, or as stamina comes back. */
const TIMED = /^(GuildWar(Apply|Entrance)|FishingPowerFull)$/;

/** Red dots that may change when the client loads all data anew, mostly with a new login. */
const IGNORED = new RegExp(
  [
    // Off once the player has seen their screens. A new login forgets that.
    'Guild\\w+Skill|AbyssMaze|FishingNewBait',
    // Gifts that grow during a festival, which the client requests some seconds after they are due.
    'ALL_ACTIVITY_(10)?19 was off',
    // On for fish caught since the login.
    'FishingHandBookEntranceNew was on',
    // Their data are requested when their screen opens, and records that expire stay until the next login.
    'FriendPetBroadcastReward|Friend_Record',
    // Also on for a new record of a can, which a new login forgets.
    'Friend_Can was on',
  ].join('|'),
);

/** Names of the red dots that are on by their own checks, whether or not a screen shows them. */
export function litDots(): ReadonlySet<string> {
  const notices = NoticeMgr.Ins['notices'];
  // Repeats the checks that are due.
  for (const type of notices.keys()) NoticeMgr.Ins.isNoticeShow(type);
  const lit = [...notices].filter(([, { ownCount }]) => ownCount > 0);
  return new Set(lit.map(([type]) => NoticeType.getName(type) ?? ''));
}

/** Repeats all checks, and lists the dots that were out of date. */
export function outdatedDots(): string[] {
  const lit = litDots();
  NoticeMgr.Ins.updateAll();
  return changes(lit, litDots()).map((change) => `Out of date: ${change}`);
}

/** Lists the dots that have changed with the new data. */
export const changedDots = (before: ReadonlySet<string>, after: ReadonlySet<string>): string[] =>
  changes(before, after)
    .filter((change) => !IGNORED.test(change))
    .map((change) => `With new data: ${change}`);

function changes(before: ReadonlySet<string>, after: ReadonlySet<string>): string[] {
  const differing = [...new Set([...before, ...after])].filter(
    (dot) => before.has(dot) !== after.has(dot) && !TIMED.test(dot),
  );
  return differing.map(
    (dot) => `The red dot ${dot} was ${before.has(dot) ? 'on, and is off' : 'off, and is on'}`,
  );
}
