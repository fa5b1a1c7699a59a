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

const SUMMONER_PLACE = 99;
const MAX_ROUND = 15;
const OPPONENT_ID = 77;
const HERO_LEVEL = 40;
const BOSS_LIFE_FACTOR = 1000;
/** Battle types in which another player leads the defence. */
const duels: readonly number[] = [BattleType.EBattleTypeSeasonArena, BattleType.EBattleTypePvP];
const [GEMS, HONEY, GIFT] = [1, 30000001, 30000501];
let count = 0;

export interface SampleWishes {
  /** By default a type that belongs to no mode. */
  battleType?: number;
  /** Level of the enemies; the player's heroes have `HERO_LEVEL`. */
  level?: number;
  enemies?: number;
  /** Replaces the enemies by one boss who can't be defeated, as in battles that count the damage. */
  isBoss?: boolean;
}

/** Simulates a battle of the player's, as a server would, and adds rewards. */
export function sampleBattle(wishes: SampleWishes = {}): SBattleInfoP_Battle_S2C {
  const { battleType = 0, level = HERO_LEVEL - 4, enemies = 3, isBoss = false } = wishes;
  const uuid = `sample-${++count}`;
  const ours = sampleTeam(BattleSide.EBattleSideAttack, 5, HERO_LEVEL);
  const theirs = sampleTeam(BattleSide.EBattleSideDefence, isBoss ? 1 : enemies, level);
  if (isBoss) {
    const [boss] = theirs.entities;
    const life = boss.lifeMax * BOSS_LIFE_FACTOR;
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
    entityId: entityId(ours.camp, SUMMONER_PLACE),
    type: FighterKind.Destiny,
    life: 1,
    lifeMax: 1,
  };
  ours.destiny = Object.assign(new SBattleEntity_BattleDef_S2C(), summoner);
  const opponent = { playerId: OPPONENT_ID, name: i18n('风铃草原'), level };
  if (battleType === BattleType.EBattleTypeCanyon)
    for (const enemy of theirs.entities) enemy.type = FighterKind.Creep;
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

/** The part of the reward that is paid only once. */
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
