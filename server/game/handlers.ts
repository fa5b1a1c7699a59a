import type { Dictionary } from '#runtime/Dictionary';
import type { List } from '#runtime/List';
import type { Connection } from '../socket/Connection';
import type { Player } from './Player';

/** A message as handlers can write it: with plain objects and arrays, and without unused members. */
export type Plain<T> =
  T extends List<infer V>
    ? ArrayLike<Plain<V>>
    : T extends Dictionary<infer K, infer V>
      ? Dictionary<K, V> | Partial<Record<K & (string | number), Plain<V>>>
      : T extends object
        ? { readonly [N in keyof T]?: Plain<T[N]> }
        : T;

type Made<C> = C extends new () => infer M ? M : never;

export type RequestName<F> = { [K in keyof F]: K extends `${infer N}_${string}_C2S` ? N : never }[keyof F];
export type Request<F, N extends string> = {
  [K in keyof F]: K extends `${N}_${string}_C2S` ? Made<F[K]> : never;
}[keyof F];
export type Reply<F, N extends string> = {
  [K in keyof F]: K extends `${N}R_${string}_S2C` ? Made<F[K]> : never;
}[keyof F];

/** Returns the members of the reply, or throws a `Refusal` before it has changed anything. */
type Handler<F, N extends string, Who> = (
  who: Who,
  request: Request<F, N>,
) => Plain<Reply<F, N>> | Promise<Plain<Reply<F, N>>>;

type Handlers<F, Who> = { [N in RequestName<F>]?: Handler<F, N, Who> };

/** A handler as the dispatcher calls it. */
export type AnyHandler = (who: Player | Connection, request: object) => object | Promise<object>;

export interface ModuleHandlers<F extends object = object> {
  readonly file: F;
  readonly inGame: Readonly<Record<string, AnyHandler | undefined>>;
  readonly atDoor: Readonly<Record<string, AnyHandler | undefined>>;
}

/**
 * The handlers of one protocol module, by the names of its requests:
 * `export default handlers(BagProto, { UseProp(player, { code, num }) { … return { clientReward }; } });`
 * Those in the second table are for connections without a login.
 */
export function handlers<F extends object>(
  file: F,
  inGame: Handlers<F, Player>,
  atDoor: Handlers<F, Connection> = {},
): ModuleHandlers<F> {
  return { file, inGame, atDoor } as unknown as ModuleHandlers<F>;
}
