import { type Launcher, SocketMgr } from '#extension/socket/SocketMgr';
import type { Maker } from '#runtime/ClassUtils';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { single } from '#runtime/single';
import { Protocol } from './define/Protocol';
import { ProtocolId } from './proto/protocol';

type ProxyFile = Record<string, Maker & { readonly file: object }>;

/** All proxy files. New ones are found by themselves. */
const files = import.meta.glob<ProxyFile>(['./proxy/*Proxy.ts', '!./proxy/BaseProxy.ts']);

/**
 * Creates each proxy when the server first sends something for its module, unless it exists already. Its code, and that
 * of the store behind it, is loaded first if necessary.
 */
export class ProxyLauncher implements Launcher {
  init(): void {
    for (const [path, load] of Object.entries(files)) {
      const [, name] = /(\w+)Proxy\.ts$/.exec(path) ?? [];
      const id = ProtocolId[name as keyof typeof ProtocolId];
      if (id) registerLoader(id, load);
      // A module that `ProtocolId` lacks has its number in its own file.
      else void load().then((file) => registerLoader(idOf(file), load), console.warn);
    }
  }
}

const idOf = (file: ProxyFile) => Protocol.idOf(Object.values(file)[0].file);

function registerLoader(id: number, load: () => Promise<ProxyFile>): void {
  SocketMgr.Ins.addLoader(id, async () => {
    const [file] = await Promise.all([load(), ModuleMgr.Ins.loadStoresFor(id)]);
    for (const proxy of Object.values(file)) single(proxy);
  });
}
