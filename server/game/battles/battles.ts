import { SBattleInfo_BattleDef_S2C, type SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  BattleSide,
  BattleType,
  SBattleInfoP_Battle_S2C,
  SBattleResultP_Battle_S2C,
} from '#proxy/proto/BattleProto';
import {
  type SClientReward_GameDef_S2C,
  SClientRewardPreview_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { Fight, type FightRecord, fighterOf, recordOf, seedOf, sideOf } from '#rules/fight/index';
import { type Amount, asRecords } from '../entities';
import type { Player } from '../Player';
import { type Battle, REPLAY } from './archive';
import { deliver } from './delivery';
import { addCalled } from './teams';

export { type Battle, findBattle, makeBattles, newBattle } from './archive';

function fightOf({ uuid, type: battleType, maxRound, teams }: Battle): Fight {
  for (const team of teams) addCalled(team);
  const entities = teams.flatMap((team) => [...team.entities, ...(team.destiny ? [team.destiny] : [])]);
  return new Fight({ seed: seedOf(uuid), battleType, maxRound, fighters: entities.map(fighterOf) });
}

/** Works a battle out from beginning to end. */
export const workOut = (battle: Battle): FightRecord => recordOf(fightOf(battle));

/** Only how it ends, for battles that nobody watches yet: that takes half the time. */
export const outcomeOf = (battle: Battle): number => fightOf(battle).run();

/** What a battle brings besides its outcome, as its result shows it. */
export interface Gains {
  /** What the player has got: the answer of `give`. */
  readonly clientReward?: SClientReward_GameDef_S2C;
  /** Of that, what he gets each time, and what only this time brought. */
  readonly normalRewards?: readonly Amount[];
  readonly extRewards?: readonly Amount[];
  /** 1 to 3. */
  readonly star?: number;
  /** What counts as his damage, where it isn't all that his team has done. */
  readonly hurt?: number;
}

/**
 * Lets a player watch a battle: first who fights, how it ends and what it brings, then round by round. `gainsOf` is
 * asked once it is decided. Answers the outcome.
 */
export function showBattle(
  player: Player,
  battle: Battle,
  gainsOf: (record: FightRecord) => Gains | undefined = () => undefined,
): FightRecord {
  const record = workOut(battle);
  send(player, battle.uuid, battle.type, battle, record, gainsOf(record));
  return record;
}

/** All that a side has done to the other. */
export function damageOf({ entityResults }: FightRecord, side = BattleSide.EBattleSideAttack): number {
  return entityResults.reduce(
    (sum, { entityId, totalHurt }) => sum + (sideOf(entityId) === side ? totalHurt : 0),
    0,
  );
}

let replays = 0;

/** A replay bears a name of its own: the battle itself may still be on the screen. */
export function replayBattle(player: Player, battle: Battle): void {
  const uuid = `${battle.uuid}${REPLAY}${++replays}`;
  send(player, uuid, BattleType.EBattleTypeBattleBack, battle, workOut(battle));
}

/** A battle that the client fights by itself: only who meets whom. */
export function offerBattle(player: Player, { uuid, type: battleType, teams }: Battle): void {
  for (const team of teams) addCalled(team);
  const message = Object.assign(new SBattleInfoP_Battle_S2C(), { battleType, battleInfo: infoOf(uuid) });
  message.teams.addAll(teams);
  player.push(message);
}

function send(
  player: Player,
  uuid: string,
  battleType: BattleType,
  { teams }: Battle,
  record: FightRecord,
  { clientReward, normalRewards, extRewards, star = 0, hurt = damageOf(record) }: Gains = {},
): void {
  const { result, rounds, entityResults } = record;
  deliver(
    rounds,
    (...parts) => {
      const battleInfo = infoOf(uuid, rounds.length, ...parts);
      const message = Object.assign(new SBattleInfoP_Battle_S2C(), {
        battleType,
        battleInfo,
        result,
        clientReward,
        star,
        hurt,
        normalRewards: previewOf(normalRewards),
        extRewards: previewOf(extRewards),
      });
      message.teams.addAll(teams);
      message.entityResults.addAll(entityResults);
      player.push(message);
    },
    (part) => player.push(new SBattleResultP_Battle_S2C(), { battleInfo: infoOf(uuid, rounds.length, part) }),
  );
}

function previewOf(amounts: readonly Amount[] = []): SClientRewardPreview_GameDef_S2C | undefined {
  if (!amounts.length) return undefined;
  const preview = new SClientRewardPreview_GameDef_S2C();
  preview.rewards.addAll(asRecords(amounts).map((one) => Object.assign(new SReward_GameDef_S2C(), one)));
  return preview;
}

function infoOf(
  uuid: string,
  totalRound = 0,
  ...rounds: SBattleRound_BattleDef_S2C[]
): SBattleInfo_BattleDef_S2C {
  const info = Object.assign(new SBattleInfo_BattleDef_S2C(), { uuid, totalRound });
  info.rounds.addAll(rounds);
  return info;
}
