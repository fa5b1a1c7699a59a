import { HangUpLO } from '#config/table/hangUp';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { NameLO } from '#config/table/player';
import { fightCap, heroAttributes } from '#rules/growth/heroAttributes';

/** The first ids stand in the rankings, the strongest first. */
const RANKED_ROBOTS = 1000;

const TEAM = 5;
const LEVELS_A_SECTION = 2 / 3;
const LEVELS_A_STEP = 10;

interface Robot {
  readonly id: number;
  readonly name: string;
  /** How far he has come. */
  readonly section: number;
  readonly level: number;
  readonly fightCap: number;
  readonly avatar: string;
}

/** Two words, and from the second round on a number, as players do it whose name is taken. */
export function robotName(id: number): string {
  const words = NameLO.store.getValues();
  const { length } = words;
  const adjective = words[id % length];
  const noun = words[(id * 5 + Math.floor(id / length)) % length];
  const round = Math.floor(id / length ** 2);
  return `${adjective?.adjective ?? ''}${noun?.noun ?? ''}${round || ''}`;
}

/** The same heroes each time. */
export function robotHeroes(id: number, level: number, size = TEAM) {
  const known = HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
  return Array.from({ length: size }, (_, i) => {
    const { code } = known[(id * 7 + i * 13) % known.length];
    return { code, level, section: Math.floor(level / LEVELS_A_STEP) };
  });
}

let ranked: Robot[] = [];

/** Few have come far, and many have just begun, so that each section brings newcomers past some. */
export function rankedRobots(): readonly Robot[] {
  const { length: sections } = HangUpLO.store.getKeys();
  if (!ranked.length) {
    ranked = Array.from({ length: RANKED_ROBOTS }, (_, i) => {
      const id = i + 1;
      const section = Math.max(1, Math.round(sections * (1 - i / RANKED_ROBOTS) ** 2));
      const level = Math.ceil(section * LEVELS_A_SECTION);
      const heroes = robotHeroes(id, level);
      const strength = heroes.reduce((sum, hero) => sum + fightCap(heroAttributes(hero)), 0);
      const avatar = AvatarLO.get(HeroLO.get(heroes[0].code)?.avatarCode ?? 0)?.avatar2 ?? '';
      return { id, name: robotName(id), section, level, fightCap: Math.round(strength), avatar };
    });
  }
  return ranked;
}

/** Of his heroes. Those without a place in the rankings are a match for whoever meets them. */
export const robotLevel = (id: number, match: number): number => rankedRobots()[id - 1]?.level ?? match;
