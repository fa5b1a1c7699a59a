import { ConstLO } from '#config/table/ConstLO';
import { BufferUtils } from '#framework/runtime/codec/wire/BufferUtils';
import {
  SBattleInfo_BattleDef_S2C,
  type SBattleRound_BattleDef_S2C,
  SBattleTeam_BattleDef_S2C,
} from '#proxy/proto/BattleDefProto';
import {
  EBattleType_Battle_Enum as BattleType,
  SBattleInfoP_Battle_S2C,
  SBattleResultP_Battle_S2C,
} from '#proxy/proto/BattleProto';
import { Fight, type FightRecord, fighterOf, recordOf, seedOf } from '#rules/fight/index';
import type { Player } from '../Player';
import { part } from '../part';
import { deliver } from './delivery';

/** A battle as it began: with the same teams and the same name it can be fought again, and comes out the same. */
export interface Battle {
  readonly uuid: string;
  readonly type: BattleType;
  readonly maxRound: number;
  readonly teams: readonly SBattleTeam_BattleDef_S2C[];
}

/** Replays go back so far. */
const KEPT = 20;
/** Where the tables say nothing. */
const MAX_ROUND = 15;
/** Stands between the name of a battle and the number of a replay. */
const REPLAY = '~';

const own = part('Battle', () => ({ count: 0, battles: [] as Battle[] }));

/** A new battle of this player, who keeps it for replays. */
export function newBattle(
  player: Player,
  type: BattleType,
  teams: readonly SBattleTeam_BattleDef_S2C[],
  maxRound = Number(ConstLO.get('BattleRound')?.constValue) || MAX_ROUND,
): Battle {
  const state = own(player);
  // The owner's number finds it again, whoever asks.
  const battle = { uuid: `${player.id}-${++state.count}`, type, maxRound, teams };
  state.battles = [...state.battles.slice(1 - KEPT), battle];
  return battle;
}

/** A battle of any player, while it is kept. */
export function findBattle({ world }: Player, uuid: string): Battle | undefined {
  const [name] = uuid.split(REPLAY);
  const owner = world.accounts.role(Number.parseInt(name, 10));
  const battle = owner && own(owner).battles.find(({ uuid }) => uuid === name);
  return battle && { ...battle, teams: battle.teams.map(asMessage) };
}

/** What comes from the disk is plain, and lacks whatever is 0 or empty. */
function asMessage(team: SBattleTeam_BattleDef_S2C): SBattleTeam_BattleDef_S2C {
  return BufferUtils.decode(
    SBattleTeam_BattleDef_S2C,
    BufferUtils.encode(team, SBattleTeam_BattleDef_S2C).finish(),
  );
}

/** Works a battle out from beginning to end. */
export function workOut({ uuid, maxRound, teams }: Battle): FightRecord {
  const entities = teams.flatMap((team) => [...team.entities, ...(team.destiny ? [team.destiny] : [])]);
  return recordOf(new Fight({ seed: seedOf(uuid), maxRound, fighters: entities.map(fighterOf) }));
}

/** Lets a player watch a battle: first who fights and how it ends, then round by round. Answers the outcome. */
export function showBattle(player: Player, battle: Battle): FightRecord {
  const record = workOut(battle);
  send(player, battle.uuid, battle.type, battle, record);
  return record;
}

/** A replay bears a name of its own: the battle itself may still be on the screen. */
export function replayBattle(player: Player, battle: Battle): void {
  const uuid = `${battle.uuid}${REPLAY}${++own(player).count}`;
  send(player, uuid, BattleType.EBattleTypeBattleBack, battle, workOut(battle));
}

/** A battle that the client fights by itself: only who meets whom. */
export function offerBattle(player: Player, { uuid, type: battleType, teams }: Battle): void {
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
): void {
  const { result, rounds, entityResults } = record;
  deliver(
    rounds,
    (...parts) => {
      const battleInfo = infoOf(uuid, rounds.length, ...parts);
      const message = Object.assign(new SBattleInfoP_Battle_S2C(), { battleType, battleInfo, result });
      message.teams.addAll(teams);
      message.entityResults.addAll(entityResults);
      player.push(message);
    },
    (part) => player.push(new SBattleResultP_Battle_S2C(), { battleInfo: infoOf(uuid, rounds.length, part) }),
  );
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
