import { constNumber } from '#config/constants';

/** Free fights a day with the field boss and with the world boss. */
export const fieldFights = (): number => constNumber('TrialBossChallengeTimes', 2);
export const worldFights = (): number => constNumber('ServerBossChallengeTimes', 2);
/** Number of further fights with the world boss that can be bought each day. */
export const worldFightsSold = (): number => constNumber('ServerBossBuyTimes', 2);
/** Maximum number of rounds in a fight with either boss. */
export const bossRounds = (): number => constNumber('BossBattleRound', 10);
