import { HeroLO } from '#config/table/heroes';
import { PlayerModule } from '#module/player/PlayerModule';
import { SBattleEntity_BattleDef_S2C, SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleSide, BattleType, FighterKind, type SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import {
  BaseInfo_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SClientRewardPreview_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import {
  doublesOf,
  entityId,
  entityOf,
  Fight,
  fighterOf,
  heroFighter,
  recordOf,
  seedOf,
  type TableFighter,
} from '#rules/fight/index';
import { i18n } from '#runtime/i18n';

const SUMMONER = 99;
const MAX_ROUND = 15;
const OPPONENT = 77;
const LEVEL = 40;
const ENDLESS = 1000;
/** Those in which somebody else leads the defence. */
const duels: readonly number[] = [BattleType.EBattleTypeSeasonArena, BattleType.EBattleTypePvP];
const [GEMS, HONEY, GIFT] = [1, 30000001, 30000501];
let count = 0;

export interface SampleWishes {
  /** By default one that no mode answers for. */
  battleType?: number;
  /** Of the enemies; ours are at 40. */
  level?: number;
  enemies?: number;
  /** One boss without end instead, who is only worth his damage. */
  isBoss?: boolean;
}

/** A battle of the player with somebody, worked out as a server would, and what it has brought. */
export function sampleBattle(wishes: SampleWishes = {}): SBattleInfoP_Battle_S2C {
  const { battleType = 0, level = LEVEL - 4, enemies = 3, isBoss = false } = wishes;
  const uuid = `sample-${++count}`;
  const ours = sampleTeam(BattleSide.EBattleSideAttack, 5, LEVEL);
  const theirs = sampleTeam(BattleSide.EBattleSideDefence, isBoss ? 1 : enemies, level);
  if (isBoss) {
    const [boss] = theirs.entities;
    const life = boss.lifeMax * ENDLESS;
    Object.assign(boss, {
      entityId: entityId(theirs.camp, 2),
      type: FighterKind.Boss,
      life,
      lifeMax: life,
    });
  }
  const { playerInfo } = PlayerModule.Ins;
  ours.baseInfo = Object.assign(new BaseInfo_GameDef_S2C(), playerInfo);
  ours.playerId = playerInfo?.playerId ?? 0;
  const summoner = {
    entityId: entityId(ours.camp, SUMMONER),
    type: FighterKind.Destiny,
    life: 1,
    lifeMax: 1,
  };
  ours.destiny = Object.assign(new SBattleEntity_BattleDef_S2C(), summoner);
  const opponent = { playerId: OPPONENT, name: i18n('风铃草原'), level };
  if (battleType === BattleType.EBattleTypeCanyon)
    for (const one of theirs.entities) one.type = FighterKind.Creep;
  if (duels.includes(battleType)) theirs.baseInfo = Object.assign(new BaseInfo_GameDef_S2C(), opponent);
  const teams = [ours, theirs];
  const fighters = teams.flatMap(({ entities }) => entities.map(fighterOf));
  const { rounds, ...end } = recordOf(
    new Fight({ seed: seedOf(uuid), battleType, maxRound: MAX_ROUND, fighters }),
  );
  const battleInfo = { uuid, totalRound: rounds.length, rounds };
  const gains = end.result === 1 ? { clientReward: sampleReward(), extRewards: sampleExtra(), star: 3 } : {};
  return { battleType, teams, battleInfo, ...gains, ...end } as unknown as SBattleInfoP_Battle_S2C;
}

function sampleTeam(camp: BattleSide, size: number, level: number): SBattleTeam_BattleDef_S2C {
  const heroes = HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
  const team = Object.assign(new SBattleTeam_BattleDef_S2C(), { camp });
  const fighters: TableFighter[] = [];
  for (let place = 1; place <= size; place++) {
    const { code } = heroes[(camp * 5 + place * 7) % heroes.length];
    fighters.push(heroFighter(entityId(camp, place), { code, level, section: 0 }));
  }
  team.entities.addAll(fighters.map((fighter) => entityOf(fighter)));
  team.entities.addAll(doublesOf(fighters).map((double) => entityOf(double, FighterKind.CallEntity)));
  return team;
}

const amount = (type: EntityType, code: number, num: number) =>
  Object.assign(new SReward_GameDef_S2C(), { type, code, num });

/** A part of it that comes only once. */
function sampleExtra(): SClientRewardPreview_GameDef_S2C {
  const extra = new SClientRewardPreview_GameDef_S2C();
  extra.rewards.add(amount(EntityType.EEntityTypeMoney, GEMS, 50));
  return extra;
}

function sampleReward(): SClientReward_GameDef_S2C {
  const reward = new SClientReward_GameDef_S2C();
  reward.money.add(amount(EntityType.EEntityTypeMoney, GEMS, 50));
  reward.items.addAll([
    amount(EntityType.EEntityTypeItem, HONEY, 860),
    amount(EntityType.EEntityTypeItem, GIFT, 2),
  ]);
  return reward;
}
