import type { Dictionary } from '#runtime/Dictionary';
import { Listener } from '#runtime/Listener';

/** A message or record class with its field table. */
export interface MessageClass<M extends object = object> {
  new (): M;
  getDefines?(): Dictionary | undefined;
  defines?: Dictionary | undefined;
}

/** Handles a message from the server. `args` is the argument list of its request, or empty if there was none. */
export type ResponseHandler = { handle(message: never, args: unknown[]): void }['handle'];

export interface ProtoInfo {
  classInfo: MessageClass;
  response: ResponseHandler | undefined;
  /** Whether a request is refused while another one of its kind is pending. */
  once: boolean;
  /** Whether a reply with an error code goes to its handler instead of the error display. */
  receiveErr: boolean;
}

/** What a request's name doesn't tell. */
export interface RequestTraits {
  /** Whether a repeat can neither cost the player something nor undo the first request. */
  readonly isRepeatable: boolean;
  /** Whether each of several quick taps is meant, as on the button that raises a hero's level. */
  readonly isRapid: boolean;
}

/** All known messages by protocol module and command, with their handlers and names. */
export class ProtoRegistry extends Listener {
  private readonly _moduleDic = new Map<number, string>();
  private readonly _cmdDic = new Map<number, Map<number, string>>();
  private readonly _responseDic = new Map<number, Map<number, ProtoInfo>>();
  private readonly _traits = new Map<string, RequestTraits>();
  /** Functions that load and register a module's messages when they are first needed. */
  private readonly _loaders = new Map<number, () => Promise<unknown>>();

  /** Sets the function that registers a module's messages when the server first sends one: there are thousands. */
  addLoader(module: number, load: () => Promise<unknown>): void {
    this._loaders.set(module, load);
  }

  /** Loads the messages of a module. Returns undefined if they are registered already or have no loader. */
  loadMessages(module: number): Promise<unknown> | undefined {
    return this._responseDic.has(module) ? undefined : this._loaders.get(module)?.();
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

  /** Whether a message is the reply to a request: its name is the request's with an R appended. */
  isReplyTo(module: number, request: number, reply: number): boolean {
    const names = this.namesIn(module);
    return names !== undefined && names.get(reply) === `${names.get(request)}R`;
  }

  /** Whether a message is the reply to any request. */
  isReply(module: number, cmd: number): boolean {
    return [...(this.namesIn(module)?.keys() ?? [])].some((request) => this.isReplyTo(module, request, cmd));
  }

  /**
   * Whether a request only reads data, so that a lost reply does no harm. This is derived from its name: true for
   * `GetRuneInfo` and `DecomposePreview`, false for `GetTaskReward` and for any unclear name.
   */
  isQuestion(module: number, cmd: number): boolean {
    const name = this.namesIn(module)?.get(cmd) ?? '';
    return /^(Get|Search|Ping)|Preview$/.test(name) && !/Reward|Gift|Point/.test(name);
  }

  setTraits(module: number, cmd: number, traits: RequestTraits): void {
    this._traits.set(`${module} ${cmd}`, traits);
  }

  /** Whether a request may be sent again at once if its answer gets lost. */
  isRepeatable(module: number, cmd: number): boolean {
    return this._traits.get(`${module} ${cmd}`)?.isRepeatable || this.isQuestion(module, cmd);
  }

  /** Whether players send a request in quick succession, on purpose. */
  isRapid(module: number, cmd: number): boolean {
    return this._traits.get(`${module} ${cmd}`)?.isRapid || this.isQuestion(module, cmd);
  }

  /** "BagProxy(3)", or only the id if the name is unknown. */
  getModuleName(module: number): string {
    const name = this._moduleDic.get(module);
    return name ? `${name}(${module})` : String(module);
  }

  /** "UseProp(8)", or only the command if the name is unknown. */
  getCmdName(module: number, cmd: number): string {
    const name = this.namesIn(module)?.get(cmd);
    return name ? `${name}(${cmd})` : String(cmd);
  }

  private namesIn(module: number): ReadonlyMap<number, string> | undefined {
    return this._cmdDic.get(module);
  }
}
