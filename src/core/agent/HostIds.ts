import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { SdkLogin } from '#core/sdk/SDKMgrEvents';
import { EncodeUtils } from '#core/utils/EncodeUtils';
import { SocketStatusType } from '#extension/socket/SocketEventType';
import { readJson } from '#runtime/readJson';
import type { Account } from './Account';
import { AgentConfig } from './AgentConfig';
import type { CheckConfig } from './HostAgent';

/** Gives the account the name, the token and the ids that it has on the host's platform. */
export class HostIds {
  /** The host's last login. A restart of the game keeps it, as it keeps the account. */
  private login: SdkLogin | undefined;

  constructor(private readonly account: Account) {}

  take(login: SdkLogin): void {
    const { account } = this;
    account.loginStatus = SocketStatusType.SDK_LOGIN_SUCCESS;
    account.account = String(login.s_uid);
    account.loginExtData = login.ext ?? {};
    account.log('sdk登陆成功', account.account);
    this.login = login;
    this.restore();
  }

  /** Sets the ids of the last login, and the settings of its sub-platform. */
  restore(): void {
    const { account, login } = this;
    if (!login) return;
    // Hosts may also send null.
    account.sdkToken = login.verify_token ?? '';
    account.cch_id = login.cch_id ?? '';
    account.app_id = login.app_id ?? '';
    account.package_id = login.package_id ?? '';
    this.chooseSubPlatform();
  }

  /** Sets the sub-platform that the channel assigns to this client, and that sub-platform's own switches. */
  private chooseSubPlatform(): void {
    const { account } = this;
    const platforms = readTable<string>(SDKMgr.Ins.getPerformConfig(PerformType.SubPlatformCchidMap, ''));
    const platform = platforms?.[account.cch_id];
    if (platform) {
      account.subPlatform = platform;
      account.log(`设置subPlatform成功，cchid 映射  ${account.cch_id}  ${platform}`);
    } else if (platforms) account.log(`未找到 cchid ${account.cch_id} 映射，忽略 subPlatform`);
    const switches = readTable<CheckConfig>(SDKMgr.Ins.getPerformConfig(PerformType.SubPlatformConfig, ''));
    const subSwitches = account.subPlatform ? switches?.[account.subPlatform] : undefined;
    if (subSwitches) {
      Object.assign(AgentConfig.Ins.checkConfig, subSwitches);
      account.log(
        `重置CheckConfig数据成功，cchid 映射 ${account.cch_id}，subCheckConfig数据 ===`,
        subSwitches,
      );
    } else if (switches)
      account.log(`未找到 subPlatform ${account.subPlatform} CheckConfig数据，忽略 CheckConfig重置`);
  }
}

/** A switch that holds a table as Base64 text; a damaged one counts as missing. */
function readTable<T>(text: unknown): Record<string, T> | undefined {
  if (typeof text !== 'string' || !text) return undefined;
  try {
    return readJson(EncodeUtils.decodeBase64(text)) as Record<string, T>;
  } catch {
    return undefined;
  }
}
