import { ChampionLO } from '#config/table/dungeons';
import {
  EBattleType_Battle_Enum as BattleType,
  EBattleResult_Battle_Enum as Outcome,
  EBattleSide_Battle_Enum as Side,
} from '#proxy/proto/BattleProto';
import type { PassInfo_Champion_S2C } from '#proxy/proto/ChampionProto';
import { MODULE_Common_Enum as Feature } from '#proxy/proto/CommonProto';
import { type Battle, findBattle, workOut } from '../battles/battles';
import { enemyTeam } from '../battles/teams';
import type { Plain } from '../handlers';
import { teamFor } from '../heroes/numberedTeams';
import { type Person, peopleOn, personTeam, type Realm } from '../people/index';
import { detailsOf } from '../publicCards';
import { own } from './state';

/** So many winners show how it can be done. */
const MOST = 20;
/** A neighbour's team has grown since he was there; this many are looked at for those who win as they are. */
const LOOKED_AT = 2 * MOST;
const ROUNDS = 15;

/** The battle that somebody has won, or how he wins the floor today. */
function battleOf(person: Person, floor: number): Battle {
  const { world, role } = person;
  const kept = findBattle(world, own(person).battles[floor] ?? '');
  if (kept) return kept;
  const mine = personTeam(Side.EBattleSideAttack, person, Feature.Champion);
  const teams = [mine, enemyTeam(ChampionLO.get(floor))];
  return { uuid: `tower ${floor} ${role.id}`, type: BattleType.EBattleTypeChampion, maxRound: ROUNDS, teams };
}

/** Who has won a floor, the weakest first: he shows that it can be done. */
export function winnersOf(realm: Realm, floor: number): Plain<PassInfo_Champion_S2C>[] {
  const passed = peopleOn(realm)
    .filter((person) => own(person).id > floor)
    .sort((a, b) => own(a).id - own(b).id);
  const found: Plain<PassInfo_Champion_S2C>[] = [];
  for (const person of passed.slice(0, LOOKED_AT)) {
    const battle = battleOf(person, floor);
    const { result, entityResults } = workOut(battle);
    if (result !== Outcome.EBattleResultWin) continue;
    const { heroList, equipList, runeList, heroArtifactList } = detailsOf(
      person,
      teamFor(person, Feature.Champion),
    );
    found.push({
      battleRecord: { battleType: battle.type, teams: battle.teams, entityResults, result },
      ...{ heroList, equipList, runeList, heroArtifactList },
    });
    if (found.length === MOST) break;
  }
  const strength = ({ battleRecord }: Plain<PassInfo_Champion_S2C>) =>
    Number(battleRecord?.teams?.[0]?.baseInfo?.fightCap ?? 0);
  return found.sort((a, b) => strength(a) - strength(b));
}
