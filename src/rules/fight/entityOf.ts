import { SBattleEntity_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { Attr, FighterKind } from '#proxy/proto/BattleProto';
import type { TableFighter } from './fighters';

/** Converts a fighter to the protocol's message. */
export function entityOf(fighter: TableFighter, type = FighterKind.Hero): SBattleEntity_BattleDef_S2C {
  const { id, code, level, section, skin = 0, attributes, skills, anger = 0, angerMax = 0 } = fighter;
  const lifeMax = attributes[Attr.Life] ?? 0;
  const entity = Object.assign(new SBattleEntity_BattleDef_S2C(), {
    entityId: id,
    code,
    type,
    level,
    sectionLevel: section,
    dermaCode: skin,
    life: fighter.life ?? lifeMax,
    lifeMax,
    anger,
    angerMax,
    attr: JSON.stringify(attributes),
  });
  entity.skillIds.addAll(skills);
  return entity;
}
