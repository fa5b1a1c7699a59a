import { type MessageInfo, Protocol } from '#proxy/define/Protocol';
import type { AnyHandler, ModuleHandlers } from '../game/handlers';

/** A request type with its reply type and its handlers. */
export interface Route {
  /** Module and request, such as "Bag.UseProp". */
  readonly name: string;
  readonly request: MessageInfo;
  readonly reply: MessageInfo;
  /** Handler for players in the game. */
  readonly inGame: AnyHandler | undefined;
  /** Handler for connections that haven't entered the game. */
  readonly atDoor: AnyHandler | undefined;
}

/** Every request of the protocol, with its reply and its handler. */
export class Routes {
  private readonly routes = new Map<number, Route>();

  /** `files`: the protocol's message files. Requests without a handler get a route, too. */
  constructor(files: readonly object[], modules: readonly ModuleHandlers[]) {
    for (const file of files) {
      const { name: module, messages } = Protocol.of(file);
      const moduleHandlers = modules.find((other) => Protocol.of(other.file) === Protocol.of(file));
      for (const request of messages) {
        const { name } = request;
        const reply = messages.find((message) => message.name === `${name}R`);
        if (!(`${name}_${module}_C2S` in file) || !reply) continue;
        const route = {
          request,
          reply,
          inGame: moduleHandlers?.inGame[name],
          atDoor: moduleHandlers?.atDoor[name],
        };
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
