import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { gameServers } from '../../channel';
import { own as adventureOf } from '../adventure/state';
import type { Plain } from '../handlers';
import { wornSkin } from '../heroes/summonerSkins';
import type { Person } from './Person';

type Card = Plain<BaseInfo_GameDef_S2C>;

const additions: ((person: Person) => Card)[] = [];

/** Adds what a module tells of everybody: `addToCards((person) => ({ guild: guildOf(person) }));` */
export function addToCards(add: (person: Person) => Card): void {
  additions.push(add);
}

/** What every player may see of another one. */
export function cardOf(person: Person): Card {
  const { role, isOnline, server } = person;
  return Object.assign(
    {
      playerId: role.id,
      name: role.name,
      offlineTime: isOnline ? 0 : role.seenDt,
      fightCap: role.fightCap,
      avatar: role.avatar,
      frame: role.frame,
      level: role.level,
      riskLayer: adventureOf({ role }).section,
      serverId: server,
      serverName: gameServers.find(({ id }) => id === server)?.name,
      dermaCode: wornSkin({ role }),
    },
    ...additions.map((add) => add(person)),
  );
}
