import type { Account, Role } from '../accounts/Account';
import { serverOf } from '../channel';
import type { Connection } from '../socket/Connection';
import type { Plain } from './handlers';
import type { Person } from './people/Person';
import type { World } from './World';

/** A role that is being played, with its connection. */
export class Player implements Person {
  /** Number of the game server. */
  readonly server: number | undefined;
  /** Server time up to which events due by the clock have been handled for this player. */
  timeDt = 0;

  constructor(
    readonly world: World,
    readonly account: Account,
    readonly role: Role,
    /** Hash of the session key used to enter the game. */
    readonly session: string,
    readonly connection: Connection,
  ) {
    this.server = serverOf(account, role)?.id;
  }

  get id(): number {
    return this.role.id;
  }

  get isOnline(): boolean {
    return this.world.players.get(this.account.record.name) === this;
  }

  /** Sends the client a message that isn't a reply. Records and lists may be plain objects and arrays. */
  push<M extends object>(message: M, values?: Partial<M> | Plain<M>): void {
    this.connection.push(Object.assign(message, values));
  }
}
