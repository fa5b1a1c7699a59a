/** A server as the directory service lists it. */
export interface ServerRecord {
  s_id: string | number;
  s_name: string;
  area: string | number;
  list_name: string;
  s_Allnum?: string | number;
  s_healthStatus?: ServerHealth;
  /** The account's role there. */
  playerList?: { name: string; head: string; power: number };
  s_ip: string;
  sPort: string | number;
  pt_id?: string | number;
}

export enum ServerHealth {
  Full = 1,
  Smooth = 2,
  New = 3,
  Maintained = 4,
  Crowded = 6,
}

export interface ServerGroup {
  name: string;
  index: number;
  list: ServerRecord[];
  allNum: number;
}

/** A server's record in a list that has come later. */
export const findServer = (servers: readonly ServerRecord[], server?: ServerRecord) =>
  servers.find(({ s_id }) => String(s_id) === String(server?.s_id));

export const MY_SERVERS = '我的区服';
export const RECOMMENDED = '推荐区服';

/**
 * Groups the servers by the names of their lists. Two further groups come first: the servers where the account has a
 * role, then the new ones, which are recommended. The lists follow, the newest first.
 */
export function groupServers(servers: readonly ServerRecord[]): ServerGroup[] {
  const mine: ServerGroup = { name: MY_SERVERS, index: 0, list: [], allNum: 0 };
  const recommended: ServerGroup = { name: RECOMMENDED, index: 0, list: [], allNum: 0 };
  const named = new Map<string, ServerGroup>();
  for (const server of servers) {
    let group = named.get(server.list_name);
    if (!group) {
      group = {
        name: server.list_name,
        index: named.size + 1,
        list: [],
        allNum: Number(server.s_Allnum) || 0,
      };
      named.set(server.list_name, group);
    }
    group.list.push(server);
    if (server.playerList) mine.list.push(server);
    if (server.s_healthStatus === ServerHealth.New) recommended.list.push(server);
  }
  recommended.index = named.size + 1;
  return [mine, recommended, ...[...named.values()].reverse()];
}
