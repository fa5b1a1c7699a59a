import type { Route } from 'playwright-core';
import type { GameHost } from './GameHost';
import type { Player } from './Player';

type RouteHandler = (route: Route) => Promise<unknown>;

/** Lets a handler answer the next request to the recharge service for an action. */
export async function interceptOnce(player: Player, action: string, handler: RouteHandler): Promise<void> {
  await player.page.route((url) => url.searchParams.get('action') === action, handler, { times: 1 });
}

/** The request never reaches the service. */
export const loseRequest: RouteHandler = (route) => route.abort();

/** The service handles the request, but its answer gets lost. */
export const loseAnswer: RouteHandler = async (route) => {
  await route.fetch();
  await route.abort();
};

/** The game's connection breaks just before the payment, so that the goods must arrive after the reconnect. */
export const cutLine =
  (host: GameHost): RouteHandler =>
  async (route) => {
    host.serverPlayer.connection.close();
    await route.continue();
  };
