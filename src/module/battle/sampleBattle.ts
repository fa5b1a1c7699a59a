import { HeroLO } from '#config/table/heroes';
import { PlayerModule } from '#module/player/PlayerModule';
import { SBattleEntity_BattleDef_S2C, SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  BattleEntityType_Battle_Enum as EntityKind,
  type SBattleInfoP_Battle_S2C,
  EBattleSide_Battle_Enum as Side,
} from '#proxy/proto/BattleProto';
import { EEntityType_Common_Enum as Kind } from '#proxy/proto/CommonProto';
import {
  BaseInfo_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { entityId, entityOf, Fight, fighterOf, heroFighter, recordOf, seedOf } from '#rules/fight/index';

const SUMMONER = 99;
const MAX_ROUND = 15;
const OPPONENT = 77;
const LEVEL = 40;
const [GEMS, HONEY, GIFT] = [1, 30000001, 30000501];
let count = 0;

export interface SampleWishes {
  /** By default one that no mode answers for. */
  battleType?: number;
  /** Of the enemies; ours are at 40. */
  level?: number;
  enemies?: number;
}

/** A battle of the player with somebody, worked out as a server would, and what it has brought. */
export function sampleBattle(wishes: SampleWishes = {}): SBattleInfoP_Battle_S2C {
  const { battleType = 0, level = LEVEL - 4, enemies = 3 } = wishes;
  const uuid = `sample-${++count}`;
  const ours = sampleTeam(Side.EBattleSideAttack, 5, LEVEL);
  const theirs = sampleTeam(Side.EBattleSideDefence, enemies, level);
  const { playerInfo } = PlayerModule.Ins;
  ours.baseInfo = Object.assign(new BaseInfo_GameDef_S2C(), playerInfo);
  ours.playerId = playerInfo?.playerId ?? 0;
  const summoner = { entityId: entityId(ours.camp, SUMMONER), type: EntityKind.Destiny, life: 1, lifeMax: 1 };
  ours.destiny = Object.assign(new SBattleEntity_BattleDef_S2C(), summoner);
  const opponent = { playerId: OPPONENT, name: '风铃草原', level };
  if (battleType) theirs.baseInfo = Object.assign(new BaseInfo_GameDef_S2C(), opponent);
  const teams = [ours, theirs];
  const fighters = teams.flatMap(({ entities }) => entities.map(fighterOf));
  const { rounds, ...end } = recordOf(new Fight({ seed: seedOf(uuid), maxRound: MAX_ROUND, fighters }));
  const battleInfo = { uuid, totalRound: rounds.length, rounds };
  const clientReward = end.result === 1 ? sampleReward() : undefined;
  return { battleType, teams, clientReward, battleInfo, ...end } as unknown as SBattleInfoP_Battle_S2C;
}

function sampleTeam(camp: Side, size: number, level: number): SBattleTeam_BattleDef_S2C {
  const heroes = HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
  const team = Object.assign(new SBattleTeam_BattleDef_S2C(), { camp });
  for (let place = 1; place <= size; place++) {
    const { code } = heroes[(camp * 5 + place * 7) % heroes.length];
    team.entities.add(entityOf(heroFighter(entityId(camp, place), { code, level, section: 0 })));
  }
  return team;
}

function sampleReward(): SClientReward_GameDef_S2C {
  const reward = new SClientReward_GameDef_S2C();
  const amount = (type: Kind, code: number, num: number) =>
    Object.assign(new SReward_GameDef_S2C(), { type, code, num });
  reward.money.add(amount(Kind.EEntityTypeMoney, GEMS, 50));
  reward.items.addAll([amount(Kind.EEntityTypeItem, HONEY, 860), amount(Kind.EEntityTypeItem, GIFT, 2)]);
  return reward;
}
