import { HeroLO } from '#config/table/heroes';
import { Profession } from '#proxy/proto/HeroProto';

/** Professions of a new player's heroes: one hero of each, of the lowest quality. */
const COMPANIONS = [Profession.Warrior, Profession.Shooter, Profession.Assistor];

/** The codes of a new player's heroes, by their places. */
export function companions(): (number | undefined)[] {
  const simplest = HeroLO.store
    .getValues()
    .filter((row) => row.isShow)
    .sort((a, b) => a.color - b.color || a.initStar - b.initStar);
  return COMPANIONS.map((profession) => simplest.find((row) => row.profession === profession)?.code);
}
