import { closeSync, fstatSync, mkdirSync, openSync, readdirSync, readSync, rmSync, writeSync } from 'node:fs';
import { join } from 'node:path';
import { ConstLO } from '#config/table/ConstLO';
import { SBattleInfo_BattleDef_S2C, type SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { type BattleType, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { dayOf } from '../days';
import { formNow } from '../heroes/fewerStars';
import type { World } from '../World';

/** A battle as it began: with the same teams and the same name it can be fought again, and comes out the same. */
export interface Battle {
  readonly uuid: string;
  readonly type: BattleType;
  readonly maxRound: number;
  readonly teams: readonly SBattleTeam_BattleDef_S2C[];
}

/** In days, today's included: lists show whoever looks the fights of seven times 24 hours. */
const KEPT = 8;
/** Where the tables say nothing. */
const MAX_ROUND = 15;
/** A battle's place in its file and its length stand before it. */
const HEAD = 8;
const LONGEST = 1 << 20;

type Make = (world: World, uuid: string) => Battle | undefined;
const makers = new Map<string, Make>();

/**
 * Battles that nobody has to keep, such as duels between neighbours: whoever wants to see one makes it again from its name,
 * which begins with this letter.
 */
export function makeBattles(letter: string, make: Make): void {
  makers.set(letter, make);
}

const folderOf = ({ accounts }: World) => join(accounts.files.folder, 'battles');
const fileOf = (world: World, day: number) => join(folderOf(world), `${day}.bin`);

/** A new battle, which can be found for 7 days. It is named by the day and its place in that day's file. */
export function newBattle(
  world: World,
  type: BattleType,
  teams: readonly SBattleTeam_BattleDef_S2C[],
  maxRound = Number(ConstLO.get('BattleRound')?.constValue) || MAX_ROUND,
): Battle {
  const day = dayOf(world.now);
  const file = open(world, day);
  try {
    const place = fstatSync(file).size;
    const battle = { uuid: `${day}-${place}`, type, maxRound, teams };
    const packed = pack(battle);
    const head = Buffer.alloc(HEAD);
    head.writeUInt32LE(place % 2 ** 32, 0);
    head.writeUInt32LE(packed.length, 4);
    writeSync(file, Buffer.concat([head, packed]));
    return battle;
  } finally {
    closeSync(file);
  }
}

/** Stands between the name of a battle and the number of a replay. */
export const REPLAY = '~';

/** A battle as it began, while it is kept. Its replays lead to it, too. */
export function findBattle(world: World, name: string): Battle | undefined {
  const [uuid] = name.split(REPLAY);
  const make = makers.get(uuid.charAt(0));
  if (make) return make(world, uuid);
  const [, day, place] = /^(\d{1,9})-(\d{1,12})$/.exec(uuid)?.map(Number) ?? [];
  const today = dayOf(world.now);
  if (!(day > today - KEPT && day <= today)) return undefined;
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

/** The file of a new day takes the place of one that nobody asks for any more. */
function open(world: World, day: number): number {
  const path = fileOf(world, day);
  mkdirSync(folderOf(world), { recursive: true, mode: 0o700 });
  const file = openSync(path, 'a', 0o600);
  if (fstatSync(file).size > 0) return file;
  for (const name of readdirSync(folderOf(world))) {
    if (Number.parseInt(name, 10) <= day - KEPT) rmSync(join(folderOf(world), name));
  }
  return file;
}

function readAt(file: number, place: number): Uint8Array | undefined {
  const head = Buffer.alloc(HEAD);
  if (readSync(file, head, 0, HEAD, place) < HEAD) return undefined;
  const length = head.readUInt32LE(4);
  // Somebody may have made the name up.
  if (head.readUInt32LE(0) !== place % 2 ** 32 || length > LONGEST) return undefined;
  const packed = new Uint8Array(length);
  return readSync(file, packed, 0, length, place + HEAD) === length ? packed : undefined;
}

function pack({ type: battleType, maxRound, teams }: Battle): Uint8Array {
  const battleInfo = Object.assign(new SBattleInfo_BattleDef_S2C(), { totalRound: maxRound });
  const message = Object.assign(new SBattleInfoP_Battle_S2C(), { battleType, battleInfo });
  message.teams.addAll(teams);
  return QuickLZ.compress(BufferUtils.encode(message, SBattleInfoP_Battle_S2C).finish());
}

function unpack(uuid: string, packed: Uint8Array): Battle {
  const bytes = QuickLZ.decompress(packed, LONGEST);
  const { battleType, battleInfo, teams } = BufferUtils.decode(SBattleInfoP_Battle_S2C, bytes);
  for (const { entities } of teams) for (const hero of entities) hero.code = formNow(hero.code);
  return { uuid, type: battleType, maxRound: battleInfo?.totalRound ?? 0, teams: [...teams] };
}
