import { SocketMgr } from '#extension/socket/SocketMgr';
import { Protocol } from '#proxy/define/Protocol';
import type { Dictionary } from '#runtime/Dictionary';
import type { List } from '#runtime/List';
import { Listener } from '#runtime/Listener';

/** The messages that the server sends, by name. Names of mere records end in none of these letters. */
type Received<F> = {
  [K in keyof F as K extends `${infer N}_${string}_S2C`
    ? N extends `${string}${'R' | 'P' | 'C'}`
      ? N
      : never
    : never]: F[K] extends new () => infer M ? M : never;
};
type ReceivedName<F> = keyof Received<F> & string;

/** A message as its sender may write it: lists as arrays, maps as plain objects. */
type Written<M> = {
  readonly [K in keyof M]?: M[K] extends List<infer T>
    ? ArrayLike<T>
    : M[K] extends Dictionary<infer Key extends string | number, infer V>
      ? M[K] | Readonly<Record<Key, V>>
      : M[K];
};

type Requests<F> = {
  readonly [K in keyof F as K extends `${infer N}_${string}_C2S`
    ? `${N}Request`
    : never]: F[K] extends new () => infer M
    ? keyof M extends never
      ? (args?: unknown[]) => void
      : (message: Written<M>, args?: unknown[]) => void
    : never;
};

type Handlers<F> = {
  readonly [N in ReceivedName<F> as `${N}${N extends `${string}R` ? 'Response' : 'Push'}`]: (
    message: Received<F>[N],
    args?: unknown[],
  ) => void;
};

/** Replies that need special treatment. */
interface Exceptions<N> {
  /** Delivered with an error, too, for the sender to handle. Errors of all others are only shown to the player. */
  readonly ownErrors?: readonly N[];
  /** Delivered with an error, too, which is also shown to the player. */
  readonly shownErrors?: readonly N[];
  /** The request's callback is called without the reply. */
  readonly bareCallback?: readonly N[];
  readonly noCallback?: readonly N[];
  /** If such a reply is lost, its request may be sent again at once: a repeat can't cost the player anything. */
  readonly repeatable?: readonly N[];
  /** Players send these requests in quick succession, so no tap on their buttons counts as half of a double tap. */
  readonly rapid?: readonly N[];
}

/**
 * The client's end of a protocol module. It has a method for each request, such as `UsePropRequest(message, args)`.
 * Each message from the server is dispatched as an event: the command is its name, [message, args of the request] are
 * its values. Then the first function among the args is called with the reply. Pushes have no args.
 */
export class BaseProxy<F = object> extends Listener {
  readonly module: number;
  private readonly socket = SocketMgr.Ins;
  private readonly protocol: Protocol;

  constructor(
    file: object,
    private readonly exceptions: Exceptions<string>,
  ) {
    super();
    this.protocol = Protocol.of(file);
    this.module = this.protocol.id;
    this.socket.registerModuleName(this.module, `${this.protocol.name}Proxy`);
    for (const { cmd, name, type } of this.protocol.messages) {
      const isRequest = `${name}_${this.protocol.name}_C2S` in file;
      const handler = !isRequest && /[RPC]$/.test(name) ? this.handlerOf(cmd, name) : undefined;
      if (isRequest) {
        this.defineMethod(`${name}Request`, this.senderOf(cmd, type.hasFields));
        const [isRepeatable, isRapid] = [
          this.isAny(`${name}R`, 'repeatable'),
          this.isAny(`${name}R`, 'rapid'),
        ];
        this.socket.setTraits(this.module, cmd, { isRepeatable, isRapid });
      }
      if (handler) this.defineMethod(`${name}${name.endsWith('R') ? 'Response' : 'Push'}`, handler);
      const takesErrors = this.isAny(name, 'ownErrors', 'shownErrors');
      this.socket.register(this.module, cmd, name, type, undefined, handler, false, takesErrors);
    }
  }

  /** Listens to a message: `HeroProxy.Ins.listen('HeroUpGradeR', (_, [reply, args]) => …)`. */
  listen<N extends ReceivedName<F>>(
    name: N,
    handler: (proxy: unknown, values: [message: Received<F>[N], args: unknown[]]) => void,
  ): void {
    const info = this.protocol.messages.find((message) => message.name === name);
    if (info) this.addListener(info.cmd, handler as never);
  }

  /** Whether its requests must wait until the result of an earlier one is known. If so, the player is told. */
  mustWait(): boolean {
    return this.socket.unknownResults.blocks(this.module);
  }

  private defineMethod(name: string, method: (...values: never[]) => void): void {
    Object.defineProperty(this, name, { value: method });
  }

  private senderOf(cmd: number, hasFields: boolean) {
    return hasFields
      ? (message: object, args?: unknown[]) => this.socket.send(this.module, cmd, message, args)
      : (args?: unknown[]) => this.socket.send(this.module, cmd, undefined, args);
  }

  private handlerOf(cmd: number, name: string) {
    const showsErrors = this.isAny(name, 'shownErrors');
    const isBare = this.isAny(name, 'bareCallback');
    const callsBack = !this.isAny(name, 'noCallback');
    return (message: { err?: number }, args: unknown[] = []) => {
      if (showsErrors && message.err) this.socket.showError(this.module, cmd, message.err);
      this.dispatchEvent(cmd, message, args);
      const callback = callsBack && args.find((arg) => typeof arg === 'function');
      if (callback) callback(...(isBare ? [] : [message]));
    };
  }

  private isAny(name: string, ...kinds: (keyof Exceptions<string>)[]): boolean {
    return kinds.some((kind) => this.exceptions[kind]?.includes(name));
  }
}

/** `class BagProxy extends proxyOf(BagProto) {}`: the methods and their types follow from the messages. */
export function proxyOf<F extends object>(
  file: F,
  exceptions: Exceptions<ReceivedName<F>> = {},
): (new () => BaseProxy<F> & Requests<F> & Handlers<F>) & { readonly file: F } {
  return class extends BaseProxy<F> {
    static readonly file = file;

    constructor() {
      super(file, exceptions);
    }
  } as never;
}
