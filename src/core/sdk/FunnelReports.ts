import { Account } from '#core/agent/Account';
import { AgentConfig } from '#core/agent/AgentConfig';
import { HostType } from '#core/agent/HostType';
import { PerformType } from '#core/constant/ClientEnum';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { HttpMgr, httpParams } from '#extension/http/HttpMgr';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';
import { GameReportConfig, ReportLimit, ReportType } from './ReportType';
import { reportedLevel, reportFacts, roleTexts } from './reportFacts';
import type { SDKMgr } from './SDKMgr';

const CACHE_KEY = 'NodeRecordCacheStr';
type SentNodes = Dictionary<number, boolean>;

/** Reports the milestones that a player reaches to the host's SDK and the directory service. */
export class FunnelReports {
  /** Milestones before the connection to the game server, which are reported once for the device. */
  private ofDevice: SentNodes | undefined;
  /** Later milestones, which are reported once for each player. */
  private ofPlayer: SentNodes | undefined;

  constructor(private readonly sdk: SDKMgr) {}

  report(node: ReportType, extra?: unknown): void {
    const config = GameReportConfig[node];
    if (!config) return;
    const [limit, desc] = config;
    if (limit !== ReportLimit.OnlyHome) this.reportToSdk(node, extra);
    if (limit !== ReportLimit.OnlySdk) this.reportToDirectory(node, desc, extra);
  }

  /** Called at a logout, as the next player has milestones of their own. */
  forgetPlayer(): void {
    this.ofPlayer = undefined;
  }

  private reportToSdk(node: ReportType, extra: unknown): void {
    const agent = Account.Ins;
    const facts = reportFacts();
    const data = {
      sid: agent.selectServer?.area ?? 0,
      s_name: agent.serverName,
      role_id: facts.role_id,
      role_name: facts.role_name,
      role_fightCap: facts.role_fightCap,
      role_level: reportedLevel(facts),
      party_name: facts.party_name,
      vip_level: facts.vip_level,
      money: facts.money,
      rolePayTotal: facts.rolePayTotal,
      roleCreateDt: agent.loginR?.role?.createDt ?? 0,
      roleOnlineTime: agent.loginTime ? Math.max(0, TimerManager.getServerTime() - agent.loginTime) : 0,
      roleMap: facts.roleMap,
      extra: extra ?? '',
    };
    this.sdk.sdk.gameReport({ type: ReportType[node], data });
  }

  private reportToDirectory(type: ReportType, text: string, extra: unknown): void {
    if (this.sdk.getPerformConfig(PerformType.StopHomeReport, 0)) return;
    let node: number = type;
    let desc = text;
    if (type === ReportType.ChallengeSucc) {
      // One milestone for each ten sections.
      const { section = 0 } = (extra ?? {}) as { section?: number };
      const tens = Math.floor((section - 1) / 10);
      if (tens <= 0) return;
      node = ReportType.ChallengeSucc + 100 * (tens - 1);
      desc = i18n('挑战第${0}关胜利', 10 * tens);
    }
    const advert = type >= ReportType.RequestAds && type <= ReportType.AdsEnumEnd;
    const sent = this.sentNodes(node);
    if (!advert && sent.contains(node)) return;
    const agent = Account.Ins;
    if (DeviceUtils.IsXyx && !agent.account) {
      LogMgr.log('小游戏登录前不打点');
      return;
    }
    const facts = reportFacts();
    const params = {
      action: 'record_log',
      node: String(node),
      nodeDesc: desc,
      deviceId: this.sdk.sdk.getDeviceId(),
      account: agent.account,
      pt_id: AgentConfig.Ins.PtId,
      sid: agent.selectServer?.area ?? '',
      s_name: agent.serverName,
      ...roleTexts(),
      party_name: facts.party_name,
      vip_level: String(facts.vip_level),
      ext: JSON.stringify(advert ? { ads_type: (extra as { ads_type?: unknown })?.ads_type } : {}),
    };
    const host = AgentConfig.Ins.getHost(HostType.Center);
    if (!host) return;
    LogMgr.log('上报数据：', node, desc, params);
    const done = (error: Error | undefined) => {
      if (error) LogMgr.logError('homeReport上报数据失败');
      else this.markSent(sent, node);
    };
    HttpMgr.Ins.get(host, done, httpParams(params));
  }

  private sentNodes(node: number): SentNodes {
    const cache = UserCacheMgr.Ins;
    if (node < ReportType.RequireConnectGameServer) {
      this.ofDevice ??= cache.getGlobalData<SentNodes>(CACHE_KEY, Dictionary) ?? new Dictionary();
      return this.ofDevice;
    }
    this.ofPlayer ??= cache.getData<SentNodes>(CACHE_KEY, Dictionary) ?? new Dictionary();
    return this.ofPlayer;
  }

  private markSent(sent: SentNodes, node: number): void {
    sent.add(node, true);
    if (sent === this.ofDevice) UserCacheMgr.Ins.saveGlobalData(CACHE_KEY, sent);
    // A reply that arrives after a logout must not mark the milestone for the next player.
    else if (sent === this.ofPlayer) UserCacheMgr.Ins.saveData(CACHE_KEY, sent);
  }
}
