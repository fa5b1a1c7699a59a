import { HeroLO } from '#config/table/heroes';
import { PlayerModule } from '#module/player/PlayerModule';
import { SBattleEntity_BattleDef_S2C, SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  BattleEntityType_Battle_Enum as EntityKind,
  type SBattleInfoP_Battle_S2C,
  EBattleSide_Battle_Enum as Side,
} from '#proxy/proto/BattleProto';
import { EEntityType_Common_Enum as Kind } from '#proxy/proto/CommonProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { entityId, entityOf, Fight, fighterOf, heroFighter, recordOf } from '#rules/fight/index';

const SUMMONER = 99;
const MAX_ROUND = 15;
const [GEMS, HONEY, GIFT] = [1, 30000001, 30000501];

function sampleTeam(camp: Side, size: number, level: number): SBattleTeam_BattleDef_S2C {
  const heroes = HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
  const team = Object.assign(new SBattleTeam_BattleDef_S2C(), { camp });
  for (let place = 1; place <= size; place++) {
    const { code } = heroes[(camp * 5 + place * 7) % heroes.length];
    team.entities.add(entityOf(heroFighter(entityId(camp, place), { code, level, section: 0 })));
  }
  return team;
}

/** Some battle of the player, worked out as a server would, with its rounds and what it has brought. */
export function sampleBattle(battleType: number): Partial<SBattleInfoP_Battle_S2C> {
  const [ours, theirs] = [
    sampleTeam(Side.EBattleSideAttack, 5, 40),
    sampleTeam(Side.EBattleSideDefence, 3, 36),
  ];
  const { playerInfo: baseInfo } = PlayerModule.Ins;
  Object.assign(ours, { baseInfo, playerId: baseInfo?.playerId ?? 0 });
  const summoner = { entityId: entityId(ours.camp, SUMMONER), type: EntityKind.Destiny, life: 1, lifeMax: 1 };
  ours.destiny = Object.assign(new SBattleEntity_BattleDef_S2C(), summoner);
  const teams = [ours, theirs];
  const fighters = teams.flatMap(({ entities }) => entities.map(fighterOf));
  const { result, rounds, entityResults } = recordOf(new Fight({ seed: 7, maxRound: MAX_ROUND, fighters }));
  const clientReward = new SClientReward_GameDef_S2C();
  const amount = (type: Kind, code: number, num: number) =>
    Object.assign(new SReward_GameDef_S2C(), { type, code, num });
  clientReward.money.add(amount(Kind.EEntityTypeMoney, GEMS, 50));
  const items = [amount(Kind.EEntityTypeItem, HONEY, 860), amount(Kind.EEntityTypeItem, GIFT, 2)];
  clientReward.items.addAll(items);
  const battleInfo = { uuid: 'sample', totalRound: rounds.length, rounds };
  return { battleType, result, teams, entityResults, clientReward, battleInfo } as never;
}
