import { ConstLO } from '#config/table/ConstLO';

const constant = (key: string, usual: number) => Number(ConstLO.get(key)?.constValue) || usual;

/** Fights a day with the field's boss and with the world's, where no more were bought. */
export const fieldFights = (): number => constant('TrialBossChallengeTimes', 2);
export const worldFights = (): number => constant('ServerBossChallengeTimes', 2);
/** So many more fights with the world's boss are sold each day. */
export const worldFightsSold = (): number => constant('ServerBossBuyTimes', 2);
/** No fight with one of them is longer. */
export const bossRounds = (): number => constant('BossBattleRound', 10);
