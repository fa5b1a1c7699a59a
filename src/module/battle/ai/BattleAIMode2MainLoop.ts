import type { BattleAIWorldData } from './BattleAIWorldData';
import { shootForShow, takeTorchCmds } from './torch';

/** For battles whose record is replayed: only the torch's shots are calculated here. */
export const BattleAIMode2MainLoop = {
  procress(world: BattleAIWorldData): void {
    takeTorchCmds(world, shootForShow);
  },
};
