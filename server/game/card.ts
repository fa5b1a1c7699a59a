import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Account, Role } from '../accounts/Account';
import { gameServers } from '../channel';
import type { Plain } from './handlers';

/** What every player may see of another one. */
export function cardOf({ account, role }: { account: Account; role: Role }): Plain<BaseInfo_GameDef_S2C> {
  const server = gameServers.find(({ id }) => account.record.roles[id] === role);
  return {
    playerId: role.id,
    name: role.name,
    offlineTime: role.offlineDt,
    fightCap: role.fightCap,
    avatar: role.avatar,
    frame: role.frame,
    level: role.level,
    serverId: server?.id,
    serverName: server?.name,
  };
}
