import type { Route } from 'playwright-core';
import type { GameHost } from './GameHost';
import type { Player } from './Player';

type Way = (route: Route) => Promise<unknown>;

/** The recharge service's answers to one action go this way, once. */
export async function payOnce(player: Player, action: string, way: Way): Promise<void> {
  await player.page.route((url) => url.searchParams.get('action') === action, way, { times: 1 });
}

export const lose: Way = (route) => route.abort();

/** The service has done it, but nobody hears of that. */
export const loseAnswer: Way = async (route) => {
  await route.fetch();
  await route.abort();
};

/** The line ends just when the goods are due: the next one brings them. */
export const cutLine =
  (host: GameHost): Way =>
  async (route) => {
    host.served.connection.close();
    await route.continue();
  };
