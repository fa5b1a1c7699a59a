import {
  AI_TORCH_ENTITY_ID,
  BATTLE_BOSS_SCALE,
  BattleCampPosType,
  BattleEntityType,
} from '#framework/battle/data/BattleClientDef';
import { BattleEntityData, BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { campOf, placeOf } from '#framework/battle/data/places';
import { BattleExpressionDyingType } from '#framework/battle/effect/BattleExpressionDyingType';
import { DirectionType } from '#framework/battle/effect/DirectionType';
import { BattleType } from '#proxy/proto/BattleProto';

const HANG_UP = BattleType.EBattleTypeHangUpSystem;

/** Models of the fighters, by place. An empty name leaves the place free. */
export const ours = ['elephant', 'tiger-face', 'owl', 'rabbit-face', 'deer'];
export const pack = ['fox', 'wolf', '', 'penguin', 'eagle'];
export const bossAndHelpers = ['ogre', 'rooster', '', 'bat'];

export function fighter(id: number, model: string): BattleEntityData {
  const record = new BattleEntityData();
  const isLeft = campOf(id) === 1;
  const isBoss = model === 'ogre';
  const life = isBoss ? 3000 : 1000;
  Object.assign(record, {
    entityId: id,
    code: id,
    model,
    modelScale: 0.25,
    camp: campOf(id),
    campPosType: isLeft ? BattleCampPosType.Left : BattleCampPosType.Right,
    direction: isLeft ? DirectionType.Front : DirectionType.Back,
    scale: isBoss ? BATTLE_BOSS_SCALE : 1,
    life,
    lifeMax: life,
    anger: 50,
    angerMax: 100,
    heroRace: (id % 4) + 1,
    // With an active skill, the fighter's bars also show anger.
    skillLst: [1],
    exitWay: isLeft ? BattleExpressionDyingType.Normal : BattleExpressionDyingType.FlyExit,
  });
  placeOf(id, HANG_UP, record.campPosType, record.pos);
  placeOf(id, HANG_UP, record.campPosType, record.initPos);
  return record;
}

export const torch = (): BattleEntityData =>
  Object.assign(fighter(AI_TORCH_ENTITY_ID, ''), { entityType: BattleEntityType.TORCH });

export const summoner = (): BattleEntityData =>
  Object.assign(fighter(1199, 'panda'), { entityType: BattleEntityType.SUMMONER });

export const team = (camp: number, models: readonly string[]): BattleEntityData[] =>
  models.flatMap((model, i) => (model ? [fighter(camp * 1000 + 101 + i, model)] : []));

export function teamHead(camp: number, name: string, avatar: string): BattleTeamData {
  const head = new BattleTeamData();
  const posType = camp === 1 ? BattleCampPosType.Left : BattleCampPosType.Right;
  return Object.assign(head, { camp, name, avatar, posType, playerId: camp, fightCap: 12_345, level: 20 });
}
