import { closeSync, fstatSync, mkdirSync, openSync, readdirSync, readSync, rmSync, writeSync } from 'node:fs';
import { join } from 'node:path';
import { constNumber } from '#config/constants';
import { SBattleInfo_BattleDef_S2C, type SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { type BattleType, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { dayOf } from '../days';
import { formNow } from '../heroes/fewerStars';
import type { World } from '../World';

/** A battle before its first round. The uuid is the random seed, so a replay has the same result. */
export interface Battle {
  readonly uuid: string;
  readonly type: BattleType;
  readonly maxRound: number;
  readonly teams: readonly SBattleTeam_BattleDef_S2C[];
}

/** Number of days, including today, whose battles are kept. Lists show the fights of the last seven times 24 hours. */
const KEPT_DAYS = 8;
/** Maximum number of rounds where a mode doesn't set its own. */
export const usualRounds = (): number => constNumber('BattleRound', 15);
/** Bytes before each battle in its file: the lower 32 bits of its offset, and its length. */
const HEADER_SIZE = 8;
/** Maximum bytes of a battle, packed and unpacked. */
const MAX_SIZE = 1 << 20;

type Make = (world: World, uuid: string) => Battle | undefined;
const makers = new Map<string, Make>();

/**
 * Registers battles that aren't stored, such as duels between neighbours: `make` builds them again from their uuid,
 * which begins with this letter.
 */
export function makeBattles(letter: string, make: Make): void {
  makers.set(letter, make);
}

const folderOf = ({ accounts }: World) => join(accounts.files.folder, 'battles');
const fileOf = (world: World, day: number) => join(folderOf(world), `${day}.bin`);

/** Creates a battle and stores it for 7 days. Its uuid is the day and its offset in that day's file. */
export function newBattle(
  world: World,
  type: BattleType,
  teams: readonly SBattleTeam_BattleDef_S2C[],
  maxRound = usualRounds(),
): Battle {
  const day = dayOf(world.now);
  const file = open(world, day);
  try {
    const place = fstatSync(file).size;
    const battle = { uuid: `${day}-${place}`, type, maxRound, teams };
    const packed = pack(battle);
    const head = Buffer.alloc(HEADER_SIZE);
    head.writeUInt32LE(place % 2 ** 32, 0);
    head.writeUInt32LE(packed.length, 4);
    writeSync(file, Buffer.concat([head, packed]));
    return battle;
  } finally {
    closeSync(file);
  }
}

/** Separates a battle's uuid from the number of a replay. */
export const REPLAY = '~';

/** A stored battle by its uuid or by that of a replay. */
export function findBattle(world: World, name: string): Battle | undefined {
  const [uuid] = name.split(REPLAY);
  const make = makers.get(uuid.charAt(0));
  if (make) return make(world, uuid);
  const [, day, place] = /^(\d{1,9})-(\d{1,12})$/.exec(uuid)?.map(Number) ?? [];
  const today = dayOf(world.now);
  if (!(day > today - KEPT_DAYS && day <= today)) return undefined;
  try {
    const file = openSync(fileOf(world, day), 'r');
    try {
      const packed = readAt(file, place);
      return packed && unpack(uuid, packed);
    } finally {
      closeSync(file);
    }
  } catch {
    return undefined;
  }
}

/** Opens a day's file for appending. Creating a new one deletes those that have expired. */
function open(world: World, day: number): number {
  const path = fileOf(world, day);
  mkdirSync(folderOf(world), { recursive: true, mode: 0o700 });
  const file = openSync(path, 'a', 0o600);
  if (fstatSync(file).size > 0) return file;
  for (const name of readdirSync(folderOf(world))) {
    if (Number.parseInt(name, 10) <= day - KEPT_DAYS) rmSync(join(folderOf(world), name));
  }
  return file;
}

function readAt(file: number, place: number): Uint8Array | undefined {
  const head = Buffer.alloc(HEADER_SIZE);
  if (readSync(file, head, 0, HEADER_SIZE, place) < HEADER_SIZE) return undefined;
  const length = head.readUInt32LE(4);
  // The uuid comes from the client, so its offset may be wrong.
  if (head.readUInt32LE(0) !== place % 2 ** 32 || length > MAX_SIZE) return undefined;
  const packed = new Uint8Array(length);
  return readSync(file, packed, 0, length, place + HEADER_SIZE) === length ? packed : undefined;
}

function pack({ type: battleType, maxRound, teams }: Battle): Uint8Array {
  const battleInfo = Object.assign(new SBattleInfo_BattleDef_S2C(), { totalRound: maxRound });
  const message = Object.assign(new SBattleInfoP_Battle_S2C(), { battleType, battleInfo });
  message.teams.addAll(teams);
  return QuickLZ.compress(BufferUtils.encode(message, SBattleInfoP_Battle_S2C).finish());
}

function unpack(uuid: string, packed: Uint8Array): Battle {
  const bytes = QuickLZ.decompress(packed, MAX_SIZE);
  const { battleType, battleInfo, teams } = BufferUtils.decode(SBattleInfoP_Battle_S2C, bytes);
  for (const { entities } of teams) for (const hero of entities) hero.code = formNow(hero.code);
  return { uuid, type: battleType, maxRound: battleInfo?.totalRound ?? 0, teams: [...teams] };
}
