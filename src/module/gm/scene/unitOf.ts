/*
 * Builds a BattleEntityData for a test battle from an entity id and a code. The id decides the
 * camp, which decides the left or right position type, and this in turn gives direction and place.
 * Values from the hero table come last, as other entity types may have no entry there.
 */
import { HeroLO } from '#config/table/heroes';
import { BattleCampPosType, BattleEntityType } from '#framework/battle/data/BattleClientDef';
import { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { campOf, placeOf } from '#framework/battle/data/places';
import { BattleUtils } from '#module/battle/utils/BattleUtils';
import { dress } from '#module/battle/utils/displayOf';
import { BattleSide, BattleType } from '#proxy/proto/BattleProto';

const TEST_BATTLE = BattleType.EBattleTypeTest;

/** Makes a unit on the side and place that its entity id stands for; undefined for an unknown hero. */
export function unitOf(
  entityId: number,
  code: number,
  playerId: number,
  life: number,
  entityType = BattleEntityType.HERO,
): BattleEntityData | undefined {
  const hero = HeroLO.get(code);
  if (entityType === BattleEntityType.HERO && !hero) return undefined;
  const camp = campOf(entityId);
  const campPosType =
    camp === BattleSide.EBattleSideAttack ? BattleCampPosType.Left : BattleCampPosType.Right;
  const unit = Object.assign(new BattleEntityData(), {
    entityId,
    code,
    playerId,
    entityType,
    camp,
    campPosType,
  });
  Object.assign(unit, { level: 1, life, lifeMax: life });
  unit.direction = BattleUtils.getDirectionByID(campPosType);
  // Both positions start out at the same place, so MoveBackNode sees a distance of 0 until
  // something moves the unit.
  placeOf(entityId, TEST_BATTLE, campPosType, unit.pos);
  placeOf(entityId, TEST_BATTLE, campPosType, unit.initPos);
  // Only a unit of another type gets here without a hero; it keeps the class's own anger, race and
  // looks.
  if (!hero) return unit;
  unit.angerMax = hero.maxEnergy;
  unit.heroRace = hero.race;
  dress(unit, BattleUtils.getAvatarCfg(code, TEST_BATTLE), TEST_BATTLE);
  return unit;
}
