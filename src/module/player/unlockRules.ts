import { TimerManager } from '#core/utils/time/TimerManager';
import { type UnlockExt, type UnlockJudge, UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UnlockType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import type { PlayerModule } from './PlayerModule';

/** What unlock conditions need from other features. Each feature sets its part; the defaults meet no condition. */
export const unlockFacts = {
  /** Level of the player's guild. */
  guildLevel: (): number => 0,
  /** Section that the summoner has reached. */
  section: (): number => 0,
  /** Highest level of the player's heroes. */
  heroLevel: (): number => 0,
  isTaskDone: (_code: number): boolean => false,
  isActivityRunning: (_code: number): boolean => false,
};

/** Checks one value of a condition. */
type Need = (value: number) => { isMet: boolean; isNew?: boolean; ext: UnlockExt };

/**
 * Sets the checks of all unlock conditions but those on the adventure and the tower. The values of a condition are in
 * the order of its name: `[UnlockType.LevelAndServerOpenDay, 30, 7]` is level 30 on the seventh day or later.
 */
export function setUnlockRules(player: PlayerModule): void {
  const level: Need = (needed) => {
    const playerLevel = player.playerInfo?.level ?? 0;
    const tips = i18n`等级达到${needed}级解锁`;
    return {
      isMet: playerLevel >= needed,
      isNew: playerLevel === needed,
      ext: { tips, requestLevel: needed },
    };
  };
  const vip: Need = (needed) => {
    const tips = i18n`VIP等级达到${needed}级解锁`;
    return { isMet: player.playerVip.vipLevel >= needed, ext: { tips, viplevel: needed } };
  };
  const day: Need = (needed) => {
    const tips = i18n`开服第${needed}天解锁`;
    const openDt = TimerManager.getTimeInDaysAfterServerOpen(needed - 1);
    return { isMet: TimerManager.getServerOpenDays() >= needed, ext: { tips, openDt } };
  };
  const enabled: Need = (on) => ({ isMet: Boolean(on), ext: { tips: i18n('暂未解锁') } });
  const guild: Need = (needed) => {
    return { isMet: unlockFacts.guildLevel() >= needed, ext: { tips: i18n`联盟等级达到${needed}级解锁` } };
  };
  const section: Need = (needed) => {
    return { isMet: unlockFacts.section() >= needed, ext: { tips: i18n`召唤师达到${needed}阶解锁` } };
  };
  const hero: Need = (needed) => {
    return { isMet: unlockFacts.heroLevel() >= needed, ext: { tips: i18n`任意英雄达到${needed}级解锁` } };
  };
  const task: Need = (code) => {
    return { isMet: unlockFacts.isTaskDone(code), ext: { tips: i18n('完成指定任务解锁') } };
  };
  const activity: Need = (code) => {
    return { isMet: unlockFacts.isActivityRunning(code), ext: { tips: i18n('活动开启时解锁') } };
  };

  const rules: [UnlockType, UnlockJudge][] = [
    [UnlockType.Level, all(level)],
    [UnlockType.VipLevel, all(vip)],
    [UnlockType.LevelOrVipLevel, any(level, vip)],
    [UnlockType.LevelAndVipLevel, all(level, vip)],
    [UnlockType.LevelAndServerOpenDay, all(level, day)],
  ];
  // The results of these are cached until the player's level changes.
  for (const [kind, judge] of rules) UnlockMgr.Ins.registerCondition(kind, judge, true);
  // These are checked each time, as no event announces a change.
  const others: [UnlockType, UnlockJudge][] = [
    [UnlockType.ServerOpenDay, all(day)],
    [UnlockType.Enable, all(enabled)],
    [UnlockType.GuildLevel, all(guild)],
    [UnlockType.Task, all(task)],
    [UnlockType.VipLevelTask, all(vip, task)],
    [UnlockType.HeroLevel, all(hero)],
    [UnlockType.LevelAndGuildLevelAndServerOpenDay, all(level, guild, day)],
    [UnlockType.LevelAndGuildLevel, all(level, guild)],
    [UnlockType.RoleSectionLevel, all(section)],
    [UnlockType.ServerOpenDayAndRoleSectionLevel, all(day, section)],
    [UnlockType.Activity, all(activity)],
  ];
  for (const [kind, judge] of others) UnlockMgr.Ins.registerCondition(kind, judge);
}

function all(...needs: Need[]): UnlockJudge {
  return (values) => judge(needs, values, (answers) => answers.every(({ isMet }) => isMet));
}

function any(...needs: Need[]): UnlockJudge {
  return (values) => judge(needs, values, (answers) => answers.some(({ isMet }) => isMet));
}

/** Checks the values of a condition. The tip names the first one that isn't met. */
function judge(
  needs: readonly Need[],
  values: readonly unknown[],
  allows: (answers: ReturnType<Need>[]) => boolean,
): ReturnType<UnlockJudge> {
  const answers = needs.map((need, i) => need(Number(values[i] ?? 0)));
  const ext = Object.assign({}, ...answers.map((answer) => answer.ext));
  const tips = answers.find(({ isMet }) => !isMet)?.ext.tips;
  return {
    allow: allows(answers),
    isCurLevelUnlock: answers.some(({ isNew }) => isNew),
    ext: { ...ext, tips },
  };
}
