import type { IncomingMessage, ServerResponse } from 'node:http';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import type { Settings } from '../../tools/settings/settings';
import type { Accounts } from '../accounts/Accounts';
import { sessionKeyOf } from '../accounts/sessionKeyOf';
import { type GameServer, gameServers, notices, switches } from '../channel';
import { ErrorCode, errorTexts } from '../ErrorCode';
import type { Faults } from '../socket/Faults';
import type { Addresses } from './Addresses';
import { isSigned, type Query, readQuery } from './query';
import { ReportLog } from './ReportLog';

/** Path of the request for versions. */
const VERSION_PATH = '/get_versionInfoApi';
/** Path of all other requests, which name an action. */
export const SERVICE_PATH = '/game_api';

export interface Action {
  /** Whether the request must be signed by the client. */
  signed: boolean;
  answer(query: Query, address: URL): object | Promise<object>;
}

/** Maximum simulated delay of an answer, in milliseconds. */
const MAX_DELAY = 3000;

/** The account and directory service over HTTP. */
export class Directory {
  private readonly funnel: ReportLog;
  private readonly errors: ReportLog;

  constructor(
    private readonly accounts: Accounts,
    private readonly settings: Settings,
    private readonly faults: Faults,
    private readonly addresses: Addresses,
    folder: string,
    private readonly log: (line: string) => void,
    /** Actions of other services at the same path. */
    moreActions: Record<string, Action> = {},
  ) {
    Object.assign(this.actions, moreActions);
    const who = ['account', 'sid', 'role_id', 'role_name', 'role_level'];
    this.funnel = new ReportLog(`${folder}/funnel.log`, ['node', 'nodeDesc', 'ext', ...who]);
    const where = ['username', 'name', 'version_time', 'last_events', 'user_agent'];
    this.errors = new ReportLog(`${folder}/errors.log`, ['detail', ...where]);
  }

  /** Returns false if the request is for another service. */
  async serve(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const [path, query = ''] = (request.url ?? '').split('?');
    if (path !== VERSION_PATH && path !== SERVICE_PATH) return false;
    if (this.addresses.refuses(request)) {
      response.writeHead(403).end();
      return true;
    }
    const fault = this.faults.pick('refuse', 'delay', 'drop', 'garble', 'close');
    if (fault === 'drop' || fault === 'close') {
      request.destroy();
      return true;
    }
    if (fault === 'delay')
      await new Promise<void>((go) => clock.after(this.faults.below(MAX_DELAY) / 1000, go));
    const reply = fault === 'refuse' ? undefined : await this.answer(path, query, this.addresses.of(request));
    const text = JSON.stringify(reply ?? {});
    response.writeHead(reply ? 200 : fault ? 503 : 404, {
      'Content-Type': 'application/json; charset=utf-8',
      'Cache-Control': 'no-store',
    });
    response.end(fault === 'garble' ? text.slice(0, this.faults.below(text.length)) : text);
    return true;
  }

  private async answer(path: string, text: string, address: URL): Promise<object | undefined> {
    if (path === VERSION_PATH) return this.version(address);
    const query = readQuery(text);
    const name = query?.get('action') ?? '';
    const action = Object.hasOwn(this.actions, name) ? this.actions[name] : undefined;
    if (!query || !action) {
      this.log(`Unknown service action: ${JSON.stringify(name.slice(0, 40))}`);
      return undefined;
    }
    if (action.signed && !isSigned(query, this.settings.signKey)) return refuse(ErrorCode.BadSignature);
    return action.answer(query, address);
  }

  private readonly actions: Record<string, Action> = {
    register: {
      signed: false,
      answer: async (query) => {
        const msg = await this.accounts.register(query.get('username') ?? '', query.get('password') ?? '');
        return { success: msg ? 1 : 0, msg: msg ?? '' };
      },
    },
    login: {
      signed: true,
      answer: async (query, address) => {
        const name = query.get('username') ?? '';
        const token = await this.accounts.login(name, query.get('password') ?? '');
        if (!token) return { success: 1, msg: '账号或密码错误' };
        const account = this.accounts.get(name);
        const session_key = account && sessionKeyOf(account);
        return {
          success: 0,
          game_uin: name,
          token,
          session_key,
          svrListT: this.recentServers(name, address),
        };
      },
    },
    get_player_server: {
      signed: true,
      answer: (query, address) => ({ svrListT: this.recentServers(query.get('username') ?? '', address) }),
    },
    get_AllServerList: {
      signed: true,
      answer: (query, address) =>
        gameServers.map((server) => this.describe(server, query.get('username') ?? '', address)),
    },
    // Nothing to store: the login server notes the chosen server when the player logs in there.
    set_switchServer: { signed: true, answer: () => ({ success: 0 }) },
    get_versionInfoApi: { signed: true, answer: (_query, address) => this.version(address) },
    game_notice: {
      signed: true,
      answer: (query) => ({
        status: 1,
        notice: notices.get(query.get('language') ?? '') ?? notices.get('cn'),
      }),
    },
    record_log: { signed: false, answer: (query) => this.report(this.funnel, query) },
    get_error: { signed: true, answer: (query) => this.report(this.errors, query) },
  };

  private version(address: URL): object {
    const entries = Object.entries(switches).map(([name, value]) => {
      return `${name}:${typeof value === 'object' ? JSON.stringify(value) : value}`;
    });
    const service = new URL(SERVICE_PATH, address).href;
    return {
      data: {
        checkConfig: JSON.stringify(entries),
        // The client uses the table files of the site.
        configVer: '-1',
        http_server: service,
        http_server_shenhe: service,
        res_host: address.href,
      },
    };
  }

  private report(log: ReportLog, query: Query): object {
    log.add(query);
    return { success: 0 };
  }

  private recentServers(account: string, address: URL): object[] {
    const recent = this.accounts.get(account)?.record.recent ?? [];
    const servers = recent.flatMap((id) => gameServers.filter((server) => server.id === id));
    return servers.map((server) => this.describe(server, account, address));
  }

  private describe(server: GameServer, account: string, { protocol, hostname, port }: URL): object {
    const role = this.accounts.get(account)?.record.roles[server.id];
    return {
      s_id: server.id,
      s_name: i18n(server.name),
      area: server.id,
      list_name: i18n(server.list),
      s_Allnum: gameServers.filter(({ list }) => list === server.list).length,
      s_healthStatus: server.health,
      ...(role && { playerList: { name: role.name, head: role.avatar, power: role.fightCap } }),
      s_ip: hostname,
      sPort: port || (protocol === 'https:' ? '443' : '80'),
    };
  }
}

function refuse(code: ErrorCode): object {
  return { success: code, msg: errorTexts[code] };
}
