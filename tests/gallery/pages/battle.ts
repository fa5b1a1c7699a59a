import { battleSlot } from '#assets/battle/field';
import adventureView from '#assets/battle/prefabs/view/battle_pve_view';
import battleView from '#assets/battle/prefabs/view/battle_view';
import { type NodeSpec, use } from '#engine/prefab/build';
import { BattleDemo } from '../battle/BattleDemo';

const fight = (boss: boolean, prefab: NodeSpec): NodeSpec => ({
  ...battleSlot(),
  children: [prefab],
  parts: [use(BattleDemo, { boss })],
});

/** Fights without a server. */
export const battlePages: Record<string, () => NodeSpec['children']> = {
  battle: () => [fight(false, battleView)],
  battleBoss: () => [fight(true, adventureView)],
};
