import type { Dictionary } from '#runtime/Dictionary';
import { Listener } from '#runtime/Listener';

/** A message or record class with its field table. */
export interface MessageClass<M extends object = object> {
  new (): M;
  getDefines?(): Dictionary | undefined;
  defines?: Dictionary | undefined;
}

/** Takes a message that the server sent, with the argument list of its request, which is empty without one. */
export type ResponseHandler = { handle(message: never, args: unknown[]): void }['handle'];

export interface ProtoInfo {
  classInfo: MessageClass;
  response: ResponseHandler | undefined;
  /** Refused while a request of the same kind is pending. */
  once: boolean;
  /** A reply with an error goes to its handler, not to the error display. */
  receiveErr: boolean;
}

/** Every message that the client knows, by protocol module and command, with its handler and its name. */
export class ProtoRegistry extends Listener {
  private readonly _moduleDic = new Map<number, string>();
  private readonly _cmdDic = new Map<number, Map<number, string>>();
  private readonly _responseDic = new Map<number, Map<number, ProtoInfo>>();
  /** Who brings the messages of the modules that nobody has used yet. */
  private readonly _offers = new Map<number, () => Promise<unknown>>();

  /** A protocol module whose messages `list` registers, when the server first sends one: there are thousands. */
  offer(module: number, list: () => Promise<unknown>): void {
    this._offers.set(module, list);
  }

  /** Fulfilled once the messages of a module are there. Nothing when they are already, or nobody knows them. */
  bring(module: number): Promise<unknown> | undefined {
    return this._responseDic.has(module) ? undefined : this._offers.get(module)?.();
  }

  /** The first registration of a message wins. */
  register(
    module: number,
    cmd: number,
    name: string,
    classInfo: MessageClass,
    schema?: () => Dictionary,
    response?: ResponseHandler,
    once = false,
    receiveErr = false,
  ): void {
    const names = this._cmdDic.get(module) ?? new Map<number, string>();
    this._cmdDic.set(module, names);
    if (!names.has(cmd)) names.set(cmd, name);
    const infos = this._responseDic.get(module) ?? new Map<number, ProtoInfo>();
    this._responseDic.set(module, infos);
    if (infos.has(cmd)) return;
    infos.set(cmd, { classInfo, response, once, receiveErr });
    classInfo.getDefines ??= () => {
      if (!Object.hasOwn(classInfo, 'defines')) classInfo.defines = schema?.();
      return classInfo.defines;
    };
  }

  registerModuleName(module: number, name: string): void {
    this._moduleDic.set(module, name);
  }

  getProtoInfo(module: number, cmd: number): ProtoInfo | undefined {
    const infos = this._responseDic.get(module);
    if (!infos) {
      this.logError(`协议处理错误，找不到对应的模块：${this.getModuleName(module)}`);
      return undefined;
    }
    const info = infos.get(cmd);
    if (!info) this.logError(`协议处理错误，找不到对应的指令：${cmd}`);
    return info;
  }

  /** Whether a message answers a request: it bears the same name with an R behind it. */
  isReplyTo(module: number, request: number, reply: number): boolean {
    const names = this.namesIn(module);
    return names !== undefined && names.get(reply) === `${names.get(request)}R`;
  }

  /** Whether a message answers some request. */
  isReply(module: number, cmd: number): boolean {
    return [...(this.namesIn(module)?.keys() ?? [])].some((request) => this.isReplyTo(module, request, cmd));
  }

  /**
   * Whether a request only asks, so that nothing has changed even if its answer is lost. Its name tells: `GetRuneInfo`,
   * but not `GetTaskReward`. What sounds like neither counts as a change.
   */
  isQuestion(module: number, cmd: number): boolean {
    const name = this.namesIn(module)?.get(cmd) ?? '';
    return /^(Get|Search|Ping)/.test(name) && !/Reward|Gift|Point/.test(name);
  }

  /** "BagProxy(3)", or the bare id. */
  getModuleName(module: number): string {
    const name = this._moduleDic.get(module);
    return name ? `${name}(${module})` : String(module);
  }

  /** "UseProp(8)", or the bare command. */
  getCmdName(module: number, cmd: number): string {
    const name = this.namesIn(module)?.get(cmd);
    return name ? `${name}(${cmd})` : String(cmd);
  }

  private namesIn(module: number): ReadonlyMap<number, string> | undefined {
    return this._cmdDic.get(module);
  }
}
