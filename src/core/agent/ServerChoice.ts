import { GameHttp } from '#core/http/GameHttp';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { httpParams } from '#extension/http/HttpMgr';
import { SocketStatusType } from '#extension/socket/SocketEventType';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';
import type { Account } from './Account';
import { AgentConfig } from './AgentConfig';
import { AgentEventType } from './AgentEventType';
import { HostType } from './HostType';
import { findServer, groupServers, ServerHealth, type ServerRecord } from './servers';

/** Number of logins that try a chosen server until they return to the account's last one: it may be down. */
const SWITCH_LOGINS = 3;

/** Selects the server that the account plays on, from the lists of the directory service and the player's choice. */
export class ServerChoice {
  /** Server that the player has chosen, which the account's next logins select until it has answered. */
  private switchedTo:
    | { readonly account: string; readonly server: ServerRecord; loginsLeft: number }
    | undefined;
  /** Ids of the servers that have refused the account since its last login. */
  private readonly refusedBy = new Set<string>();

  constructor(private readonly account: Account) {}

  /** Selects the server that the player has chosen last, or else the last one of the account that has just logged in. */
  selectForLogin(recent: ServerRecord[]): void {
    const { account, switchedTo } = this;
    account.recentServers = recent;
    this.refusedBy.clear();
    // After a failed login, another account may follow, which would get a new role there.
    if (switchedTo?.account !== account.account || switchedTo.loginsLeft-- <= 0) {
      this.endSwitch();
      account.selectServer = recent[0];
      return;
    }
    // Its maintenance may have begun since the player has chosen it.
    account.selectServer = findServer(recent, switchedTo.server) ?? switchedTo.server;
  }

  /** Asks for all servers, selects one unless one of them is selected, and then calls back. */
  loadAll(onLoaded = () => {}): void {
    this.ask('get_AllServerList', (_error, text) => {
      const { account } = this;
      const servers = tryReadJson<ServerRecord[]>(text);
      if (!Array.isArray(servers) || !servers.length) {
        account.dispatchEvent(AgentEventType.GetServerListFaild);
        return;
      }
      account.log('区服信息', servers.length);
      account.allServerData = groupServers(servers);
      const [mine, recommended] = account.allServerData;
      account.recommendServer = recommended.list;
      // Fallback: the last server that isn't under maintenance.
      const lastOpen = servers.findLast(
        ({ s_healthStatus }) => Number(s_healthStatus) !== ServerHealth.Maintained,
      );
      const best = account.recentServers[0] ?? mine.list[0] ?? recommended.list[0];
      // The selection stays, as purchases and gift codes within the game go to the selected server.
      account.selectServer = findServer(servers, account.selectServer) ?? best ?? lastOpen ?? servers[0];
      account.dispatchEvent(AgentEventType.GetAllServerListSuccess);
      onLoaded();
    });
  }

  /** Asks for the servers that the account played on last, and selects the first. */
  loadRecent(): void {
    this.ask('get_player_server', (error, text) => {
      const { account } = this;
      const reply = tryReadJson<{ svrListT?: ServerRecord[] }>(text);
      if (error || !reply) {
        account.dispatchEvent(AgentEventType.GetServerListFaild);
        return;
      }
      account.recentServers = reply.svrListT ?? [];
      if (account.recentServers.length) account.selectServer = account.recentServers[0];
      account.dispatchEvent(AgentEventType.GetLastLoginAccountInfoSuccess, account.recentServers);
    });
  }

  /** Switches to the server that the player has chosen, and remembers it for the account's next logins. */
  switchTo(server: ServerRecord): void {
    this.announce(server);
    this.switchedTo = { account: this.account.account, server, loginsLeft: SWITCH_LOGINS };
  }

  /** To be called when the chosen server has accepted the account, or doesn't want it. */
  endSwitch(): void {
    this.switchedTo = undefined;
  }

  /**
   * The selected server refuses the account. Selects the newest one that hasn't done so, and calls back to connect. The
   * player hasn't chosen it: if it can't be reached, the next login selects the player's own server again.
   */
  replaceRefused(connect: () => void): void {
    const { account, refusedBy } = this;
    refusedBy.add(String(account.selectServer?.s_id));
    account.cleanRecentServerData();
    // Cleared, as the server list would keep this selection.
    account.selectServer = undefined;
    PopMgr.Ins.show(i18n('尝试连接最新服务器'));
    this.loadAll(() => {
      // The player has started the login again meanwhile, or has chosen another server.
      if (account.loginStatus !== SocketStatusType.Error || this.switchedTo) return;
      const server = account.recommendServer.find(({ s_id }) => !refusedBy.has(String(s_id)));
      if (!server) {
        PopMgr.Ins.show(i18n('没有最新服'));
        return;
      }
      account.selectServer = server;
      this.announce(server);
      connect();
    });
  }

  /** Tells the directory of the new server, and takes over the partner id that belongs to it. */
  private announce(server: ServerRecord): void {
    const { account } = this.account;
    const params = { action: 'set_switchServer', username: account, unitServer: String(server.s_id) };
    GameHttp.get(HostType.GetServer, httpParams(params));
    const config = AgentConfig.Ins;
    if (server.pt_id) {
      config.PtId = String(server.pt_id);
      if (config.agent) config.agent.PtId = config.PtId;
    }
    SDKMgr.Ins.nodeRecord(ReportType.SelectServer);
  }

  /** Asks the directory for servers of the account. A reply that comes after the next login is ignored. */
  private ask(action: string, done: (error: Error | undefined, text: string | undefined) => void): void {
    const { account, logins } = this.account;
    if (!account) {
      PopMgr.Ins.show(i18n('无法获取服务器列表，需要先登录'));
      return;
    }
    GameHttp.get(HostType.GetServer, httpParams({ action, username: account }), logins.bind(done));
  }
}
