import { ChampionLO } from '#config/table/dungeons';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import type { PassInfo_Champion_S2C } from '#proxy/proto/ChampionProto';
import { Feature } from '#proxy/proto/CommonProto';
import { type Battle, findBattle, workOut } from '../battles/battles';
import { enemyTeam } from '../battles/teams';
import type { Plain } from '../handlers';
import { teamFor } from '../heroes/numberedTeams';
import { type Person, peopleOn, personTeam, type Realm } from '../people/index';
import { detailsOf } from '../publicCards';
import { own } from './state';

/** So many winners show how it can be done. */
const MOST = 20;
/** So many are tried. Where one loses as he is today, so would most of his equals: the search goes on further up. */
const [TRIED, SKIPPED] = [2 * MOST, 5];
const ROUNDS = 15;

/** The battle that somebody has won, or how he wins the floor today. */
function battleOf(person: Person, floor: number): Battle {
  const { world, role } = person;
  const kept = findBattle(world, own(person).battles[floor] ?? '');
  if (kept) return kept;
  const mine = personTeam(BattleSide.EBattleSideAttack, person, Feature.Champion);
  const teams = [mine, enemyTeam(ChampionLO.get(floor))];
  return { uuid: `tower ${floor} ${role.id}`, type: BattleType.EBattleTypeChampion, maxRound: ROUNDS, teams };
}

/** Who has won a floor, the weakest first: he shows that it can be done. */
export function winnersOf(realm: Realm, floor: number): Plain<PassInfo_Champion_S2C>[] {
  /** Those who have really fought come first. */
  const isSure = (person: Person) => (floor in own(person).battles ? 0 : 1);
  const passed = peopleOn(realm)
    .filter((person) => own(person).id > floor)
    .sort((a, b) => isSure(a) - isSure(b) || own(a).id - own(b).id);
  const found: Plain<PassInfo_Champion_S2C>[] = [];
  for (let tried = 0, place = 0; tried < TRIED && place < passed.length && found.length < MOST; tried++) {
    const person = passed[place];
    const battle = battleOf(person, floor);
    const { result, entityResults } = workOut(battle);
    const isWon = result === BattleOutcome.EBattleResultWin;
    place += isWon ? 1 : SKIPPED;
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
