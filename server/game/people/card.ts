import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { gameServers } from '../../channel';
import { adventureOf } from '../adventure/state';
import type { Plain } from '../handlers';
import { wornSkin } from '../heroes/summonerSkins';
import type { Person } from './Person';

type Card = Plain<BaseInfo_GameDef_S2C>;

const additions: ((person: Person) => Card)[] = [];

/** Adds a module's part of the public data: `addToCards((person) => ({ guild: guildOf(person) }));` */
export function addToCards(add: (person: Person) => Card): void {
  additions.push(add);
}

/** A person's public data, as lists and chats show it. */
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
      riskLayer: adventureOf(person).section,
      serverId: server,
      serverName: gameServers.find(({ id }) => id === server)?.name,
      dermaCode: wornSkin(person),
    },
    ...additions.map((add) => add(person)),
  );
}
