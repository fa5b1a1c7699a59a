import type { FaultHearer } from '#runtime/faults';
import type { SDKEvents } from './SDKMgrEvents';

/** A kind of task, and how far the player has come with it. */
export type TaskProgress = [kind: number, value: number];

/** The facade, as the host adapters see it. */
export interface SdkFacade {
  /** The adapters' single way in: the name of a callback and its record. */
  jscb(name: string, data: Record<string, unknown>): void;
  dispatchEvent<K extends keyof SDKEvents>(event: K, ...values: SDKEvents[K]): void;
  nodeRecord(node: number, extra?: unknown): void;
  /** What the player did in the host's game club. */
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

/** Takes a script error: message, file, line, column, stack. */
export type ErrorReporter = FaultHearer;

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
