import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { makeRich } from '../dev/richPlayer';
import type { Plain } from '../handlers';
import type { Player } from '../Player';

type LoginInfo = Plain<GetLoginGameCommonInfoR_LoginGame_S2C>;

const preparations: ((player: Player) => void)[] = [];

/** The order in which modules add their parts. */
export enum Telling {
  /** For parts that update data which others read. */
  Early = -1,
  First = 0,
  /** For parts that give something: the client adds it to the other parts, so these must be made before. */
  Last = 1,
  /** For parts that these gifts or their reasons change, and that the client doesn't change by itself. */
  AfterGifts = 2,
}
const parts: { tell: (player: Player) => LoginInfo; when: Telling }[] = [];

/** Adds a module's part of the login reply: `atLogin((player) => ({ playerItem: items(player) }));` */
export function atLogin(tell: (player: Player) => LoginInfo, when = Telling.First): void {
  parts.push({ tell, when });
}

/** Registers a function that runs before the parts are made, such as one that gives the first heroes. */
export function beforeLogin(prepare: (player: Player) => void): void {
  preparations.push(prepare);
}

/** The login reply, from the parts of all modules. */
export function loginInfo(player: Player): LoginInfo {
  for (const prepare of preparations) prepare(player);
  if (player.world.isRich) makeRich(player);
  const inOrder = [...parts].sort((a, b) => a.when - b.when);
  return Object.assign({}, ...inOrder.map(({ tell }) => tell(player)));
}
