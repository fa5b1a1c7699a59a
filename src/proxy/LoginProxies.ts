import type { Launcher } from '#extension/socket/SocketMgr';
import { LoginGameProxy } from './proxy/LoginGameProxy';
import { LoginProxy } from './proxy/LoginProxy';

/** Creates the proxies that the login needs. The others come with the game's code, before the game server speaks. */
export class LoginProxies implements Launcher {
  init(): void {
    LoginProxy.Ins;
    LoginGameProxy.Ins;
  }
}
