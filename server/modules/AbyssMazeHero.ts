import * as AbyssMazeHeroProto from '#proxy/proto/AbyssMazeHeroProto';
import { MazeGrid, MazeStatus } from '#proxy/proto/AbyssMazeProto';
import { arePlaces, firstFreePlace } from '#rules/growth/teams';
import { isA } from '#rules/maze/layer';
import { revivalCosts } from '#rules/maze/team';
import { demand } from '../ErrorCode';
import { type Amount, amountsOf, take } from '../game/entities';
import { handlers } from '../game/handlers';
import { heal, placesOf, teamFrom } from '../game/maze/heroes';
import { runOf } from '../game/maze/run';
import type { Player } from '../game/Player';

type Places = Iterable<readonly [pos: number, uuid: string]>;

const heroList = (player: Player) => ({ heroList: runOf(player).heroes });
const places = (player: Player) => placesOf(runOf(player).heroes);

/** Replaces the team. Refused during a run. */
function choose(player: Player, formation: Places) {
  const run = runOf(player);
  demand(run.status === MazeStatus.Zero);
  run.heroes = teamFrom(player, formation);
  return heroList(player);
}

export default handlers(AbyssMazeHeroProto, {
  GetAbyssMazeHeroInfo: heroList,

  PutHeroOn(player, { uuid }) {
    const taken = places(player);
    const free = firstFreePlace(taken.map(([place]) => place));
    demand(free);
    return choose(player, [...taken, [free, uuid]]);
  },

  PutHeroDown(player, { uuids }) {
    const leaving = new Set(uuids);
    return choose(
      player,
      places(player).filter(([, uuid]) => !leaving.has(uuid)),
    );
  },

  ClearHeroList: (player) => choose(player, []),

  /** During a run only the heroes' order can change. */
  ChangeFormation(player, { formation }) {
    const { status, heroes } = runOf(player);
    if (status === MazeStatus.Zero) return choose(player, formation);
    const placeOf = new Map([...formation].map(([pos, uuid]) => [uuid, pos]));
    demand(placeOf.size === heroes.length && arePlaces([...placeOf.values()]));
    demand(heroes.every(({ hero }) => placeOf.has(hero.uuid ?? '')));
    for (const { hero } of heroes) Object.assign(hero, { pos: placeOf.get(hero.uuid ?? '') });
    return heroList(player);
  },

  /** Refused once the boss is beaten, as the next layer heals everybody for free. */
  Resurrection(player, { uuid }) {
    const { status, heroes, cells } = runOf(player);
    demand(!cells.some((cell) => isA(MazeGrid.NextLevel, cell)));
    const wanted = new Set(uuid);
    const fallen = heroes.filter(({ hero, isAlive }) => !isAlive && wanted.has(hero.uuid ?? ''));
    demand(status === MazeStatus.Gaming && fallen.length && fallen.length === wanted.size);
    const costs = fallen.flatMap((member): Amount[] => amountsOf(revivalCosts(member.resurrectionnum)));
    const clientCost = take(player, costs);
    for (const member of fallen) {
      member.resurrectionnum++;
      heal(member);
    }
    return { ...heroList(player), clientCost };
  },
});
