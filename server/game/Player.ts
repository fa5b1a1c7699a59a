import type { Account, Role } from '../accounts/Account';
import type { Connection } from '../socket/Connection';
import type { World } from './World';

/** A role while somebody plays it. */
export class Player {
  constructor(
    readonly world: World,
    readonly account: Account,
    readonly role: Role,
    /** The hash of the key that opened the game. */
    readonly session: string,
    readonly connection: Connection,
  ) {}

  get id(): number {
    return this.role.id;
  }

  /** Tells the client something that it hasn't asked for. */
  push<M extends object>(message: M, values?: Partial<M>): void {
    this.connection.push(Object.assign(message, values));
  }
}
