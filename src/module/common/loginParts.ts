import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { LogMgr } from '#runtime/LogMgr';

type CommonInfo = GetLoginGameCommonInfoR_LoginGame_S2C;

/** Parts of the data that each login and reconnect brings, in the order in which the stores take them. */
export enum LoginPart {
  Bag = 1,
  HangUp = 2,
  Hero = 3,
  Equip = 4,
  Gashapon = 5,
  Summoner = 6,
  Task = 7,
  /** Last, as the guide's lessons read the other stores. */
  Guide = 99,
}

const takers = new Map<LoginPart, (info: CommonInfo) => void>();

/** Registers the store that takes a part: `takeAtLogin(LoginPart.Equip, ({ equipInfo }) => { … });` */
export function takeAtLogin(part: LoginPart, take: (info: CommonInfo) => void): void {
  takers.set(part, take);
}

/** Hands the login's data to all stores. An error in one of them doesn't keep it from the others. */
export function handOver(info: CommonInfo): void {
  for (const part of [...takers.keys()].sort((a, b) => a - b)) {
    try {
      takers.get(part)?.(info);
    } catch (error) {
      LogMgr.logError(`Store of ${LoginPart[part]} failed to take the login's data`, error);
    }
  }
}
