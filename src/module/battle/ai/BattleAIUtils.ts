import { HeroLO } from '#config/table/heroes';
import { SkillBaseLO } from '#config/table/skills';
import { type BattleCampPosType, BattleEntityType } from '#framework/battle/data/BattleClientDef';
import { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { campOf, placeOf } from '#framework/battle/data/places';
import { Attr } from '#proxy/proto/BattleProto';
import { type FighterSetup, fighterOf } from '#rules/fight/index';
import { LogMgr } from '#runtime/LogMgr';
import { BattleUtils } from '../utils/BattleUtils';
import { dress } from '../utils/displayOf';

const DEFAULT_LIFE = 100;
const DEFAULT_ANGER = 50;
const DEFAULT_MAX_ANGER = 100;

export const BattleAIUtils = {
  /** Creates an entity that the client adds to a battle; undefined for a hero who isn't in the tables. */
  createEntity(
    battleType: number,
    campPosType: BattleCampPosType,
    code: number,
    playerId: number,
    entityId: number,
    entityType: BattleEntityType,
    attrs: Readonly<Record<number, number>>,
  ): BattleEntityData | undefined {
    const entity = new BattleEntityData();
    Object.assign(entity, { entityType, code, entityId, playerId, campPosType, isFake: true, level: 1 });
    entity.camp = campOf(entityId);
    entity.direction = BattleUtils.getDirectionByID(campPosType);
    entity.life = attrs[Attr.Life] || DEFAULT_LIFE;
    entity.lifeMax = entity.life;
    entity.anger = attrs[Attr.Anger] || DEFAULT_ANGER;
    entity.angerMax = DEFAULT_MAX_ANGER;
    entity.attr = JSON.stringify(attrs);
    placeOf(entityId, battleType, campPosType, entity.initPos);
    placeOf(entityId, battleType, campPosType, entity.pos);
    if (entityType !== BattleEntityType.HERO) return entity;
    const hero = HeroLO.get(code);
    if (!hero) {
      LogMgr.logError(`单位id有误:${code},请检查配置`);
      return undefined;
    }
    entity.heroRace = hero.race;
    entity.angerMax = hero.maxEnergy;
    dress(entity, BattleUtils.getAvatarCfg(code, battleType), battleType);
    return entity;
  },

  /** Converts an entity for the simulation, with its skills in the order in which they are cast. */
  createAIEntityByData(entity: BattleEntityData): FighterSetup {
    const order = (skill: number) => SkillBaseLO.get(skill)?.action ?? 0;
    const subSkills = entity.skillLst.flatMap((skill) => [...(SkillBaseLO.get(skill)?.subSkills ?? [])]);
    const skillIds = [...new Set([...entity.skillLst, ...subSkills])].sort((a, b) => order(a) - order(b));
    const setup = fighterOf({ ...entity, skillIds });
    return { ...setup, isHelper: entity.entityType !== BattleEntityType.HERO };
  },

  getSkillDoingKey(sourceId: number, skillId: number): string {
    return `${sourceId}_${skillId}`;
  },
};
