import type { Feature } from '#proxy/proto/CommonProto';
import type { Traveller } from './Traveller';

/** What players do besides the adventure, and what it brings them: one file each in `pastimes/`, found by itself. */
export interface Pastime {
  /** Nobody does it before that has opened. */
  readonly feature: Feature;
  /** Called once for each player; what it answers is called whenever he looks at his buttons, also four times a minute. */
  readonly begin: (player: Traveller) => () => void;
}

/**
 * ```ts
 * export default pastime(Feature.TrialBoss, (player) => {
 *   let day = -1;
 *   return () => {
 *     if (day === player.day) return;
 *     day = player.day;
 *     if (player.fight(enemiesOf(TrialBossBossLO.get(1))).isWon) player.wallet.add([[1, 1, 5000]]);
 *   };
 * });
 * ```
 */
export const pastime = (feature: Feature, begin: Pastime['begin']): Pastime => ({ feature, begin });
