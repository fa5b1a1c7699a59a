import type { BattleAIWorldData } from './BattleAIWorldData';
import { shootForShow, takeTorchCmds } from './torch';

/** The record is replayed, and only the torch is the player's own. */
export const BattleAIMode2MainLoop = {
  procress(world: BattleAIWorldData): void {
    takeTorchCmds(world, shootForShow);
  },
};
