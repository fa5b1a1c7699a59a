import { type MessageInfo, Protocol } from '#proxy/define/Protocol';
import type { AnyHandler, ModuleHandlers } from './handlers';

/** How a request is answered. */
export interface Route {
  /** "Bag.UseProp" */
  readonly name: string;
  readonly request: MessageInfo;
  readonly reply: MessageInfo;
  readonly inGame: AnyHandler | undefined;
  readonly atDoor: AnyHandler | undefined;
}

/** Every request of the protocol, with its reply and its handler. */
export class Routes {
  private readonly routes = new Map<number, Route>();

  /** Takes the files of all messages, and the handlers that there are. */
  constructor(files: readonly object[], modules: readonly ModuleHandlers[]) {
    for (const file of files) {
      const { name: module, messages } = Protocol.of(file);
      const own = modules.find((other) => Protocol.of(other.file) === Protocol.of(file));
      for (const request of messages) {
        const { name } = request;
        const reply = messages.find((message) => message.name === `${name}R`);
        if (!(`${name}_${module}_C2S` in file) || !reply) continue;
        const route = { request, reply, inGame: own?.inGame[name], atDoor: own?.atDoor[name] };
        this.routes.set(keyOf(request.module, request.cmd), { name: `${module}.${name}`, ...route });
      }
    }
  }

  find(module: number, cmd: number): Route | undefined {
    return this.routes.get(keyOf(module, cmd));
  }
}

function keyOf(module: number, cmd: number): number {
  return module * 0x10000 + cmd;
}
