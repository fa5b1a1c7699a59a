import type { Account, Role } from '../accounts/Account';
import { serverOf } from '../channel';
import type { Connection } from '../socket/Connection';
import type { Plain } from './handlers';
import type { Person } from './people/Person';
import type { World } from './World';

/** A role while somebody plays it. */
export class Player implements Person {
  /** The game server. */
  readonly server: number | undefined;
  /** The last second in which time has passed for him, since he came in. */
  timeDt = 0;

  constructor(
    readonly world: World,
    readonly account: Account,
    readonly role: Role,
    /** The hash of the key that opened the game. */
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

  /** Tells the client something that it hasn't asked for. Records and lists may be plain, as in replies. */
  push<M extends object>(message: M, values?: Partial<M> | Plain<M>): void {
    this.connection.push(Object.assign(message, values));
  }
}
