import { ChampionLO } from '#config/table/dungeons';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import type { PassInfo_Champion_S2C } from '#proxy/proto/ChampionProto';
import { Feature } from '#proxy/proto/CommonProto';
import { type Battle, findBattle, usualRounds, workOut } from '../battles/battles';
import { enemyTeam } from '../battles/teams';
import type { Plain } from '../handlers';
import { teamFor } from '../heroes/numberedTeams';
import { type Person, peopleOn, personTeam, type Realm } from '../people/index';
import { detailsOf } from '../people/publicCards';
import { towerOf } from './state';

/** Maximum number of winners shown for a floor. */
const MAX_WINNERS = 20;
/** Maximum number of battles simulated to find them. */
const MAX_SIMULATED = 2 * MAX_WINNERS;
/** Number of candidates to skip after a defeat, as others of similar strength would lose, too. */
const SKIPPED_AFTER_DEFEAT = 5;

/** The battle in which a person has won a floor or, if it isn't stored, one with their current team. */
function battleOf(person: Person, floor: number): Battle {
  const { world, role } = person;
  const stored = findBattle(world, towerOf(person).battles[floor] ?? '');
  if (stored) return stored;
  const team = personTeam(BattleSide.EBattleSideAttack, person, Feature.Champion);
  const teams = [team, enemyTeam(ChampionLO.get(floor))];
  return {
    uuid: `tower ${floor} ${role.id}`,
    type: BattleType.EBattleTypeChampion,
    maxRound: usualRounds(),
    teams,
  };
}

/** Winners of a floor with their teams, the weakest first, as examples for the player. */
export function winnersOf(realm: Realm, floor: number): Plain<PassInfo_Champion_S2C>[] {
  /** Sorts people with a recorded victory before others. */
  const recordOrder = (person: Person) => (floor in towerOf(person).battles ? 0 : 1);
  const passed = peopleOn(realm)
    .filter((person) => towerOf(person).id > floor)
    .sort((a, b) => recordOrder(a) - recordOrder(b) || towerOf(a).id - towerOf(b).id);
  const found: Plain<PassInfo_Champion_S2C>[] = [];
  for (
    let tried = 0, place = 0;
    tried < MAX_SIMULATED && place < passed.length && found.length < MAX_WINNERS;
    tried++
  ) {
    const person = passed[place];
    const battle = battleOf(person, floor);
    const { result, entityResults } = workOut(battle);
    const isWon = result === BattleOutcome.EBattleResultWin;
    place += isWon ? 1 : SKIPPED_AFTER_DEFEAT;
    if (!isWon) continue;
    const { heroList, equipList, runeList, heroArtifactList } = detailsOf(
      person,
      teamFor(person, Feature.Champion),
    );
    found.push({
      battleRecord: { battleType: battle.type, teams: battle.teams, entityResults, result },
      heroList,
      equipList,
      runeList,
      heroArtifactList,
    });
  }
  const strength = ({ battleRecord }: Plain<PassInfo_Champion_S2C>) =>
    Number(battleRecord?.teams?.[0]?.baseInfo?.fightCap ?? 0);
  return found.sort((a, b) => strength(a) - strength(b));
}
