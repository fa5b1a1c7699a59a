import type { CLIENT_TYPE } from '#core/constant/ClientEnum';
import type { LanguageType } from '#core/constant/LanguageType';
import { type HostPage, page } from '#engine/host/page';

/** The table of the channel's remote switches, by name. */
export type CheckConfig = Record<string, unknown>;

/** The configuration object that the host gives the client, as the page's global `agent`. */
export interface HostAgent {
  /** Address of the directory service; its path holds "game_api". */
  HttpSerever: string;
  AgentCode?: string;
  getAgentCode?: string;
  subPlatform?: string;
  checkConfig?: CheckConfig;
  /** Accounts and payment go through the host platform. */
  useThirdSystem?: boolean;
  clientType?: CLIENT_TYPE;
  loginChannelType?: number;
  PtId?: string | number;
  project?: string;
  /** Versions of the package, of the scripts in it, and of the resources. */
  version?: string;
  JSVer?: string;
  resourceVer?: string;
  language?: LanguageType;
  /** Set by a login link. */
  skipSdk?: number;
  SplashScreenAdvice?: boolean | number;
  AgentName?: string;
}

/** The directory service's reply about a channel's versions. */
export interface VersionData {
  checkConfig?: string | string[];
  JSVer?: string;
  configVer?: string | number;
  http_server?: string;
  http_server_shenhe?: string;
  res_host?: string;
}

export interface VersionReply {
  data?: VersionData;
}

/** The page's globals, with the shapes that our hosts give them. */
export interface GamePage extends HostPage {
  agent?: HostAgent;
  remoAgent?: string | VersionReply;
  /** The page's own message while the game shows nothing: `gone` removes it, `lost` reports that the game failed. */
  pageSign?: { gone(): void; lost(): void };
}

export const hostPage: GamePage = page as GamePage;
