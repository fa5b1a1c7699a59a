import { battleSlot } from '#assets/battle/field';
import battleView from '#assets/battle/prefabs/view/battle_view';
import { type NodeSpec, use } from '#engine/prefab/build';
import { BattleDemo } from '../battle/BattleDemo';

const fight = (boss: boolean): NodeSpec => ({
  ...battleSlot(),
  children: [battleView],
  parts: [use(BattleDemo, { boss })],
});

/** Fights without a server. */
export const battlePages: Record<string, () => NodeSpec['children']> = {
  battle: () => [fight(false)],
  battleBoss: () => [fight(true)],
};
