import type { SDKEvents } from './SDKMgrEvents';

/** A kind of task, and the player's progress with it. */
export type TaskProgress = [kind: number, value: number];

/** The part of `SDKMgr` that the host adapters use. */
export interface SdkFacade {
  /** Takes all callbacks of an adapter: the name and its data. */
  jscb(name: string, data: Record<string, unknown>): void;
  dispatchEvent<K extends keyof SDKEvents>(event: K, ...values: SDKEvents[K]): void;
  nodeRecord(node: number, extra?: unknown): void;
  /** Asks the player to update. */
  onVersionUpdate(): void;
  /** Reports what the player did in the host's game club. */
  updateGameClub(progress: TaskProgress[]): void;
  blockRechargeFromThirdSdk: boolean;
  getOrderExt: Record<string, unknown>;
}

export interface AdvertRecord {
  ad_position: string;
}

export interface Command {
  type: string;
  [field: string]: unknown;
}

export type CommandAnswer = (answer: Record<string, unknown>) => void;

/** A message of a host that puts an object on the page. The type tells which of the other fields it has. */
export interface HostMessage {
  type?: string;
  subType?: string;
  result?: unknown;
  data?: unknown;
  code?: number;
  err?: number;
  msg?: string;
  ad_position?: string;
}

/** The kinds of command that the game names; others are plain texts. */
export const CmdType = {
  CheckRecharge: 'CheckRecharge',
  SaveOpenContextData: 'SaveOpenContextData',
  GetUserInfo: 'GetUserInfo',
  AuthUserInfo: 'AuthUserInfo',
  CheckText: 'CheckText',
  Collect: 'Collect',
  SaveAppToDesktop: 'SaveAppToDesktop',
  ApplyAddToMyApps: 'ApplyAddToMyApps',
  AddRecentColorSign: 'AddRecentColorSign',
  OpenCancelBtn: 'OpenCancelBtn',
  BindPhoneBySdk: 'BindPhoneBySdk',
  ConnectService: 'ConnectService',
  CreatorAndLoadAdvertisement: 'CreatorAndLoadAdvertisement',
} as const;
