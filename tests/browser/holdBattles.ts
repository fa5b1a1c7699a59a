import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { Clock } from '#runtime/Clock';
import { PACE } from './GameHost';
import type { Player } from './Player';

declare const game: { BattleMgr: typeof BattleMgr; clock: Clock; pace: number; aim(path: string): boolean };

/**
 * For tests that skip or leave each battle by a button: from now on, the page's time stops once a battle has begun and the
 * button can be tapped, until the next tap. Otherwise the battle could end before a busy machine taps.
 */
export function holdBattles(player: Player, button = 'battle_view/btn_skip'): Promise<void> {
  return player.run(
    ([button, pace]) => {
      let isHeld = false;
      let wasInBattle = false;
      game.clock.onFrame(() => {
        const isInBattle = game.BattleMgr.Ins.isInBattle();
        if (!isInBattle) wasInBattle = false;
        if (wasInBattle || !isInBattle || !game.aim(button)) return;
        wasInBattle = true;
        isHeld = true;
        game.pace = 0;
      });
      addEventListener('pointerup', () => {
        if (isHeld) game.pace = pace;
        isHeld = false;
      });
    },
    [button, PACE] as const,
  );
}
