import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { LogMgr } from '#runtime/LogMgr';

type CommonInfo = GetLoginGameCommonInfoR_LoginGame_S2C;

/** What the login and each reconnect bring to the stores, in the order in which they take it. */
export enum LoginPart {
  Bag = 1,
  HangUp = 2,
  Hero = 3,
  Equip = 4,
  Gashapon = 5,
  Summoner = 6,
  Task = 7,
  /** Last: its lessons look at all the others. */
  Guide = 99,
}

const takers = new Map<LoginPart, (info: CommonInfo) => void>();

/** A feature adds its own: `takeAtLogin(LoginPart.Equip, ({ equipInfo }) => { … });` */
export function takeAtLogin(part: LoginPart, take: (info: CommonInfo) => void): void {
  takers.set(part, take);
}

/** A fault in one store must not leave the others empty. */
export function handOver(info: CommonInfo): void {
  for (const part of [...takers.keys()].sort((a, b) => a - b)) {
    try {
      takers.get(part)?.(info);
    } catch (error) {
      LogMgr.logError(`${LoginPart[part]} did not take what the login brought`, error);
    }
  }
}
