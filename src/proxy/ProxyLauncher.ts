import { type Launcher, SocketMgr } from '#extension/socket/SocketMgr';
import type { Maker } from '#runtime/ClassUtils';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { single } from '#runtime/single';
import { Protocol } from './define/Protocol';
import { ProtocolId } from './proto/protocol';

type ProxyFile = Record<string, Maker & { readonly file: object }>;

/** All that there are: a new one only has to be there. */
const files = import.meta.glob<ProxyFile>(['./proxy/*Proxy.ts', '!./proxy/BaseProxy.ts']);

/**
 * Makes each proxy as soon as the server speaks of its module, unless somebody has asked for it before. Its code, and
 * that of the store behind it, may have to come first.
 */
export class ProxyLauncher implements Launcher {
  init(): void {
    for (const [path, load] of Object.entries(files)) {
      const [, name] = /(\w+)Proxy\.ts$/.exec(path) ?? [];
      const id = ProtocolId[name as keyof typeof ProtocolId];
      if (id) offer(id, load);
      // One without a number there has it in its own file.
      else void load().then((file) => offer(idOf(file), load), console.warn);
    }
  }
}

const idOf = (file: ProxyFile) => Protocol.idOf(Object.values(file)[0].file);

function offer(id: number, load: () => Promise<ProxyFile>): void {
  SocketMgr.Ins.addLoader(id, async () => {
    const [file] = await Promise.all([load(), ModuleMgr.Ins.loadStoresFor(id)]);
    for (const proxy of Object.values(file)) single(proxy);
  });
}
