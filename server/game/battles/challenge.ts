import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome, BattleSide, type BattleType } from '#proxy/proto/BattleProto';
import type { Feature } from '#proxy/proto/CommonProto';
import type { FightRecord } from '#rules/fight/index';
import { demand } from '../../ErrorCode';
import type { Player } from '../Player';
import { personTeam } from '../people/team';
import { type Gains, newBattle, showBattle } from './battles';
import { hurt, type Lives } from './teams';

export interface Challenge {
  readonly type: BattleType;
  /** Whose team fights, where the mode has one of its own. */
  readonly feature?: Feature;
  /** What earlier fights have left of that team. */
  readonly lives?: Lives;
  readonly enemies: SBattleTeam_BattleDef_S2C;
  readonly maxRound?: number;
}

/**
 * A player fights in a mode, and watches it. `gainsOf` hears how it has ended, changes what the mode keeps, and answers
 * what the result shows.
 */
export function challenge(
  player: Player,
  { type, feature, lives, enemies, maxRound }: Challenge,
  gainsOf?: (isWon: boolean, record: FightRecord) => Gains | undefined,
): FightRecord {
  const mine = hurt(personTeam(BattleSide.EBattleSideAttack, player, feature), lives);
  demand(mine.entities.length && enemies.entities.length);
  return showBattle(player, newBattle(player.world, type, [mine, enemies], maxRound), (record) =>
    gainsOf?.(record.result === BattleOutcome.EBattleResultWin, record),
  );
}
