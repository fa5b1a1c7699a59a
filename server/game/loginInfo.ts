import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import type { Plain } from './handlers';
import type { Player } from './Player';
import { makeRich } from './richPlayer';

type LoginInfo = Plain<GetLoginGameCommonInfoR_LoginGame_S2C>;

const preparations: ((player: Player) => void)[] = [];
const parts: ((player: Player) => LoginInfo)[] = [];

/** Adds what a module tells at the start of the game: `atLogin((player) => ({ playerItem: items(player) }));` */
export function atLogin(tell: (player: Player) => LoginInfo): void {
  parts.push(tell);
}

/** Sets up what others tell of, such as the first heroes. */
export function beforeLogin(prepare: (player: Player) => void): void {
  preparations.push(prepare);
}

/** All that the game begins with. */
export function loginInfo(player: Player): LoginInfo {
  for (const prepare of preparations) prepare(player);
  if (player.world.isRich) makeRich(player);
  return Object.assign({}, ...parts.map((tell) => tell(player)));
}
