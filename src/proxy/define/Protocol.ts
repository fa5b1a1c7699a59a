import type { MessageClass } from '#runtime/codec/wire/message';
import { ProtocolId } from '../proto/protocol';

/** A message's number, name and class. */
export interface MessageInfo {
  readonly module: number;
  readonly cmd: number;
  /** `UseProp` for `UseProp_Bag_C2S`. */
  readonly name: string;
  readonly type: MessageClass;
}

/** A protocol module: the messages that one file declares, numbered by their places in it. */
export class Protocol {
  private static readonly modules = new Map<number, Protocol>();
  private static readonly infos = new Map<unknown, MessageInfo>();

  /** `Protocol.of(BagProto)`, after `import * as BagProto from '#proxy/proto/BagProto'`. */
  static of(file: object): Protocol {
    const id = Protocol.idOf(file);
    let protocol = Protocol.modules.get(id);
    if (!protocol) {
      protocol = new Protocol(id, messageClasses(file));
      Protocol.modules.set(id, protocol);
    }
    return protocol;
  }

  /**
   * A file's module number, found without reading all of its messages. Modules outside `ProtocolId` export their own.
   */
  static idOf(file: { readonly protocolId?: number }): number {
    const name = Object.keys(file).find((key) => /_(C2S|S2C)$/.test(key));
    const id = file.protocolId ?? ProtocolId[name?.split('_')[1] as keyof typeof ProtocolId];
    if (!id) throw new Error(`No protocol module: ${name}`);
    return id;
  }

  /** The message that a frame names, if its module is in use. */
  static find(module: number, cmd: number): MessageInfo | undefined {
    return Protocol.modules.get(module)?.messages[cmd - 1];
  }

  /** Accepts a message or its class. */
  static infoOf(message: object): MessageInfo {
    const type = typeof message === 'function' ? message : message.constructor;
    const info = Protocol.infos.get(type);
    if (!info) throw new Error(`${type.name} belongs to no protocol module in use`);
    return info;
  }

  /** In the order of their commands, which begin with 1. */
  readonly messages: readonly MessageInfo[];
  /** `Bag`, as in `BagProxy`. */
  readonly name: string;

  private constructor(
    readonly id: number,
    classes: [string, MessageClass][],
  ) {
    const names = new Set(classes.map(([name]) => name.split('_')[1]));
    if (names.size !== 1) throw new Error(`Not one protocol module: ${[...names].join(', ')}`);
    [this.name] = names;
    this.messages = classes.map(([name, type], i) => ({
      module: id,
      cmd: i + 1,
      name: name.slice(0, name.indexOf('_')),
      type,
    }));
    for (const info of this.messages) Protocol.infos.set(info.type, info);
  }
}

/** The message classes of a file by their names, in the order of declaration. A file may hold other things too. */
export function messageClasses(file: object): [string, MessageClass][] {
  const classes = Object.entries(file).filter(([, value]) => typeof value?.getDefines === 'function');
  return classes.sort(([, a], [, b]) => a.place - b.place);
}
