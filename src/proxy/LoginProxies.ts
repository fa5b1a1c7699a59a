import type { Launcher } from '#extension/socket/SocketMgr';
import { LoginGameProxy } from './proxy/LoginGameProxy';
import { LoginProxy } from './proxy/LoginProxy';

/** Makes the proxies that the login needs. Those of the game come with its code, before the game server speaks. */
export class LoginProxies implements Launcher {
  init(): void {
    LoginProxy.Ins;
    LoginGameProxy.Ins;
  }
}
