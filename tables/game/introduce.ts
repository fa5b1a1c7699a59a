import { Profession, Race } from '#proxy/proto/HeroProto';
import { say } from './say';

const races: Partial<Record<Race, readonly [string, string]>> = {
  [Race.Fire]: ['火流派', 'fire'],
  [Race.Water]: ['水流派', 'water'],
  [Race.Soil]: ['土流派', 'earth'],
  [Race.Wind]: ['风流派', 'wind'],
};
const professions: Partial<Record<Profession, readonly [string, string]>> = {
  [Profession.Warrior]: ['战士，总是第一个冲上去', 'Warrior of %s, always the first to charge'],
  [Profession.Enchanter]: ['坦克，稳稳挡在队伍前面', 'Tank of %s, who stands firm before the team'],
  [Profession.Assassinator]: ['刺客，专挑最虚弱的敌人', 'Assassin of %s, who looks for the weakest enemy'],
  [Profession.Pastor]: ['法师，一招击中所有敌人', 'Mage of %s, who strikes all enemies at once'],
  [Profession.Assistor]: ['辅助，细心照顾全队', 'Healer of %s, who looks after the whole team'],
  [Profession.Shooter]: ['射手，瞄准躲在后排的敌人', 'Archer of %s, who aims at enemies in the back'],
};

/** One line about a hero's element and role. */
export function introduce(race: Race, profession: Profession): string {
  const [school, element] = races[race] ?? ['', ''];
  const [role, english] = professions[profession] ?? ['', ''];
  return say(school + role, english.replace('%s', element));
}
