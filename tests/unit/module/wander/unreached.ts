import { SocketMgr } from '#extension/socket/SocketMgr';
import { allViewRefs } from '#framework/view/viewRef';
import { Protocol } from '#proxy/define/Protocol';
import type { ModuleHandlers } from '#server/game/handlers';

/** Returns the names of all screens and requests. Each is removed when the screen is opened or the request is sent. */
export function watchUnreached(modules: readonly ModuleHandlers[]): ReadonlySet<string> {
  const unreached = new Set<string>();
  for (const ref of allViewRefs()) {
    const { name, load } = ref;
    unreached.add(name);
    const reach = () => {
      unreached.delete(name);
      return load();
    };
    Object.assign(ref, { load: reach });
  }
  for (const { file, inGame } of modules) {
    const { name: module } = Protocol.of(file);
    // Its requests are commands for developers.
    if (module === 'Test') continue;
    for (const name of Object.keys(inGame)) unreached.add(`${name}_${module}_C2S`);
  }
  SocketMgr.Ins.onSent.add(({ module, cmd }) => {
    unreached.delete(Protocol.find(module, cmd)?.type.name ?? '');
  });
  return unreached;
}
