import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import type { Plain } from './handlers';
import type { Player } from './Player';
import { makeRich } from './richPlayer';
import { inTurns } from './world/inTurns';

type LoginInfo = Plain<GetLoginGameCommonInfoR_LoginGame_S2C>;

const preparations: ((player: Player) => void)[] = [];

export enum Telling {
  /** Works out what others tell of, too. */
  Early = -1,
  First = 0,
  /** Gives something, too. The client adds that to what it is told, so nobody else may have told of it. */
  Last = 1,
}
const parts: { tell: (player: Player) => LoginInfo; when: Telling }[] = [];

/** Adds what a module tells at the start of the game: `atLogin((player) => ({ playerItem: items(player) }));` */
export function atLogin(tell: (player: Player) => LoginInfo, when = Telling.First): void {
  parts.push({ tell, when });
}

/** Sets up what others tell of, such as the first heroes. */
export function beforeLogin(prepare: (player: Player) => void): void {
  preparations.push(prepare);
}

const works: ((player: Player) => Iterator<unknown>)[] = [];

/** Adds what takes a while, step by step, so that others are served meanwhile. Whoever can't wait has it done at once. */
export function workBeforeLogin(work: (player: Player) => Iterator<unknown>): void {
  works.push(work);
}

export async function prepareLogin(player: Player): Promise<void> {
  for (const work of works) await inTurns(player.world, work(player));
}

/** All that the game begins with. */
export function loginInfo(player: Player): LoginInfo {
  for (const prepare of preparations) prepare(player);
  if (player.world.isRich) makeRich(player);
  const inOrder = [...parts].sort((a, b) => a.when - b.when);
  return Object.assign({}, ...inOrder.map(({ tell }) => tell(player)));
}
