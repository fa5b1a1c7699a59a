import type { Feature } from '#proxy/proto/CommonProto';
import type { Traveller } from './Traveller';

/** How simulated players use a game mode besides the adventure. All files in `pastimes/` are loaded by themselves. */
export interface Pastime {
  /** The feature that must be open. */
  readonly feature: Feature;
  /** Called once for each player. The function that it returns is called again and again, up to four times a minute. */
  readonly begin: (player: Traveller) => () => void;
}

export const pastime = (feature: Feature, begin: Pastime['begin']): Pastime => ({ feature, begin });

/**
 * A mode that the player uses once a day:
 *
 * ```ts
 * export default dailyPastime(Feature.TrialBoss, (player) => () => {
 *   if (player.fight(enemiesOf(TrialBossBossLO.get(1))).isWon) player.wallet.add([[1, 1, 5000]]);
 * });
 * ```
 */
export const dailyPastime = (feature: Feature, begin: Pastime['begin']): Pastime =>
  pastime(feature, (player) => {
    const play = begin(player);
    let day = -1;
    return () => {
      if (day === player.day) return;
      day = player.day;
      play();
    };
  });
