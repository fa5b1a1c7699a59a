import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Account, Role } from '../accounts/Account';
import { serverOf } from '../channel';
import { own as adventureOf } from './adventure/state';
import type { Plain } from './handlers';
import { wornSkin } from './heroes/summonerSkins';
import type { World } from './World';

/** What every player may see of another one. */
export function cardOf(world: World, account: Account, role: Role): Plain<BaseInfo_GameDef_S2C> {
  const isOnline = world.players.get(account.record.name)?.role === role;
  const server = serverOf(account, role);
  return {
    playerId: role.id,
    name: role.name,
    offlineTime: isOnline ? 0 : role.seenDt,
    fightCap: role.fightCap,
    avatar: role.avatar,
    frame: role.frame,
    level: role.level,
    riskLayer: adventureOf({ role }).section,
    serverId: server?.id,
    serverName: server?.name,
    dermaCode: wornSkin({ role }),
  };
}
