import type { SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  BattleSide,
  BattleType,
  SBattleInfoP_Battle_S2C,
  SBattleResultP_Battle_S2C,
} from '#proxy/proto/BattleProto';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Fight, type FightRecord, fighterOf, recordOf, seedOf, sideOf } from '#rules/fight/index';
import { type Amount, asRecords } from '../entities';
import type { Player } from '../Player';
import { type Battle, REPLAY } from './archive';
import { deliver } from './delivery';
import { addCalled } from './teams';

export { type Battle, findBattle, makeBattles, newBattle, usualRounds } from './archive';

function fightOf({ uuid, type: battleType, maxRound, teams }: Battle): Fight {
  for (const team of teams) addCalled(team);
  const entities = teams.flatMap((team) => [...team.entities, ...(team.destiny ? [team.destiny] : [])]);
  return new Fight({ seed: seedOf(uuid), battleType, maxRound, fighters: entities.map(fighterOf) });
}

/** Simulates a battle, with a record of all rounds. */
export const workOut = (battle: Battle): FightRecord => recordOf(fightOf(battle));

/** Simulates a battle without recording its rounds, which takes half the time. */
export const outcomeOf = (battle: Battle): number => fightOf(battle).run();

/** Rewards and marks that a battle's result shows beside the outcome. */
export interface Gains {
  /** What the player was given, as returned by `give`. */
  readonly clientReward?: SClientReward_GameDef_S2C;
  /** The part of it that only this victory brought. */
  readonly extRewards?: readonly Amount[];
  /** Rating from 1 to 3. */
  readonly star?: number;
  /** Damage to show, where it isn't the total of the player's team. */
  readonly hurt?: number;
}

/**
 * Simulates a battle and sends it to a player: first the teams, the outcome and the rewards, then each round. `gainsOf`
 * is called with the record before anything is sent, and returns the rewards.
 */
export function showBattle(
  player: Player,
  battle: Battle,
  gainsOf: (record: FightRecord) => Gains | undefined = () => undefined,
): FightRecord {
  const record = workOut(battle);
  send(player, battle, record, gainsOf(record));
  return record;
}

/** Total damage dealt by a side. */
export function damageOf({ entityResults }: FightRecord, side = BattleSide.EBattleSideAttack): number {
  return entityResults.reduce(
    (sum, { entityId, totalHurt }) => sum + (sideOf(entityId) === side ? totalHurt : 0),
    0,
  );
}

let replays = 0;

/** Sends a battle once more, under a uuid of its own since the client may still show the battle itself. */
export function replayBattle(player: Player, battle: Battle): void {
  const uuid = `${battle.uuid}${REPLAY}${++replays}`;
  send(player, { ...battle, uuid, type: BattleType.EBattleTypeBattleBack }, workOut(battle));
}

/** Sends a battle's teams only; the client simulates the fight. */
export function offerBattle(player: Player, { uuid, type: battleType, teams }: Battle): void {
  for (const team of teams) addCalled(team);
  player.push(new SBattleInfoP_Battle_S2C(), { battleType, battleInfo: { uuid }, teams });
}

function send(
  player: Player,
  { uuid, type: battleType, teams }: Battle,
  record: FightRecord,
  { clientReward, extRewards, star = 0, hurt = damageOf(record) }: Gains = {},
): void {
  const { result, rounds: allRounds, entityResults } = record;
  const infoWith = (rounds: readonly SBattleRound_BattleDef_S2C[]) => ({
    uuid,
    totalRound: allRounds.length,
    rounds,
  });
  deliver(
    allRounds,
    (...parts) =>
      player.push(new SBattleInfoP_Battle_S2C(), {
        battleType,
        battleInfo: infoWith(parts),
        teams,
        result,
        entityResults,
        clientReward,
        star,
        hurt,
        extRewards: extRewards?.length ? { rewards: asRecords(extRewards) } : undefined,
      }),
    (part) => player.push(new SBattleResultP_Battle_S2C(), { battleInfo: infoWith([part]) }),
  );
}
