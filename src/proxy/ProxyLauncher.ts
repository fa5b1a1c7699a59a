import { type Launcher, SocketMgr } from '#extension/socket/SocketMgr';
import { single } from '#runtime/single';
import { Protocol } from './define/Protocol';

/** All that there are: a new one only has to be there. */
const files = import.meta.glob<Record<string, (new () => object) & { readonly file: object }>>(
  ['./proxy/*Proxy.ts', '!./proxy/BaseProxy.ts'],
  { eager: true },
);

/** Makes each proxy as soon as a message of its module comes, unless somebody has asked for it before. */
export class ProxyLauncher implements Launcher {
  init(): void {
    for (const proxy of Object.values(files).flatMap(Object.values)) {
      SocketMgr.Ins.offer(Protocol.idOf(proxy.file), () => single(proxy));
    }
  }
}
