import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome, BattleSide, type BattleType } from '#proxy/proto/BattleProto';
import type { Feature } from '#proxy/proto/CommonProto';
import type { FightRecord } from '#rules/fight/index';
import { demand } from '../../ErrorCode';
import type { Player } from '../Player';
import type { Person } from '../people/Person';
import { personTeam } from '../people/team';
import { type Battle, type Gains, newBattle, showBattle } from './battles';
import { hurt, type Lives } from './teams';

interface Challenge {
  readonly type: BattleType;
  /** The mode's feature, if it has a team of its own; else the main team fights. */
  readonly feature?: Feature;
  /** Lives left to that team by earlier fights. */
  readonly lives?: Lives;
  readonly enemies: SBattleTeam_BattleDef_S2C;
  readonly maxRound?: number;
}

/**
 * Fights a mode's enemies with the player's team and sends him the battle. `gainsOf` is called with the outcome: it
 * updates the mode's state and returns the rewards to show.
 */
export function challenge(
  player: Player,
  { type, feature, lives, enemies, maxRound }: Challenge,
  gainsOf?: (isWon: boolean, record: FightRecord) => Gains | undefined,
): FightRecord {
  const playerTeam = hurt(personTeam(BattleSide.EBattleSideAttack, player, feature), lives);
  demand(playerTeam.entities.length && enemies.entities.length);
  return showBattle(player, newBattle(player.world, type, [playerTeam, enemies], maxRound), (record) =>
    gainsOf?.(record.result === BattleOutcome.EBattleResultWin, record),
  );
}

/** A battle between the teams that two people have for a feature; by default between their main teams. */
export const duel = (type: BattleType, attacker: Person, defender: Person, feature?: number): Battle =>
  newBattle(attacker.world, type, [
    personTeam(BattleSide.EBattleSideAttack, attacker, feature),
    personTeam(BattleSide.EBattleSideDefence, defender, feature),
  ]);
