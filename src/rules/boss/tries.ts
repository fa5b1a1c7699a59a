import { ConstLO } from '#config/table/ConstLO';

const constant = (key: string, fallback: number) => Number(ConstLO.get(key)?.constValue) || fallback;

/** Free fights a day with the field boss and with the world boss. */
export const fieldFights = (): number => constant('TrialBossChallengeTimes', 2);
export const worldFights = (): number => constant('ServerBossChallengeTimes', 2);
/** Number of further fights with the world boss that can be bought each day. */
export const worldFightsSold = (): number => constant('ServerBossBuyTimes', 2);
/** Maximum number of rounds in a fight with either boss. */
export const bossRounds = (): number => constant('BossBattleRound', 10);
