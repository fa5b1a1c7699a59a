import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome, BattleSide, type BattleType } from '#proxy/proto/BattleProto';
import type { Feature } from '#proxy/proto/CommonProto';
import type { FightRecord } from '#rules/fight/index';
import { demand } from '../../ErrorCode';
import type { Player } from '../Player';
import type { Person } from '../people/Person';
import { personTeam } from '../people/team';
import { type Battle, type Gains, newBattle, showBattle } from './battles';

interface Challenge {
  readonly type: BattleType;
  /** The mode's feature, if it has a team of its own; else the main team fights. */
  readonly feature?: Feature;
  /** The player's team in place of that one, for modes that keep the fighters themselves. */
  readonly team?: SBattleTeam_BattleDef_S2C;
  readonly enemies: SBattleTeam_BattleDef_S2C;
  readonly maxRound?: number;
}

/**
 * Fights a mode's enemies with the player's team and sends the battle. `gainsOf` is called with the outcome: it
 * updates the mode's state and returns the rewards to show.
 */
export function challenge(
  player: Player,
  fight: Challenge,
  gainsOf?: (isWon: boolean, record: FightRecord, battle: Battle) => Gains | undefined,
): FightRecord {
  const { type, feature, enemies, maxRound } = fight;
  const team = fight.team ?? personTeam(BattleSide.EBattleSideAttack, player, feature);
  demand(team.entities.length && enemies.entities.length);
  const battle = newBattle(player.world, type, [team, enemies], maxRound);
  return showBattle(player, battle, (record) =>
    gainsOf?.(record.result === BattleOutcome.EBattleResultWin, record, battle),
  );
}

/** A battle between the teams that two people have for a feature; by default between their main teams. */
export const duel = (type: BattleType, attacker: Person, defender: Person, feature?: number): Battle =>
  newBattle(attacker.world, type, [
    personTeam(BattleSide.EBattleSideAttack, attacker, feature),
    personTeam(BattleSide.EBattleSideDefence, defender, feature),
  ]);
