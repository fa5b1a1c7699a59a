import { MazeStatus } from '#proxy/proto/AbyssMazeProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { actsOf } from '#server/game/activities/acts';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { makeRich } from '#server/game/dev/richPlayer';
import { give } from '#server/game/entities';
import { warState } from '#server/game/guildWar/league';
import { heroesOf } from '#server/game/heroes/state';
import { isMazeOpen, runOf } from '#server/game/maze/run';
import type { Player } from '#server/game/Player';
import maze from '#server/modules/AbyssMaze';
import { giveTeam } from '../../server/giveTeam';

/** Gives a player who has just passed a stage a team for it, and money for each day. */
function passStage(player: Player, stage: number): void {
  const state = adventureOf(player);
  if (state.record < stage) {
    Object.assign(state, { section: stage + 1, record: stage, claimed: stage });
    giveTeam(player, stage);
  }
  give(player, [
    [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold, 50_000 * stage],
    [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, 50 * stage],
  ]);
}

/** Gives players of different standing what they have when they start, and what they lack on each further day. */
export const newPlayers = {
  newcomer() {},
  /** A player after the first days. */
  regular: (player: Player) => passStage(player, 60),
  /** A player to whom everything is open, and who has begun nothing. */
  veteran: (player: Player) => passStage(player, 270),
  /** A player who owns everything. */
  owner: makeRich,
  /** A player who owns everything, in the middle of all events. */
  guest(player: Player) {
    turnedOn.add('all');
    // Players who join an event of a rich world start in its middle.
    player.world.isRich = true;
    makeRich(player);
    actsOf(player);
    player.world.isRich = false;
  },
  /** A player who owns everything, with a new guild war each day, and in the maze on the days when it is open. */
  warrior(player: Player) {
    warState(player.world).start = 0;
    makeRich(player);
    if (!isMazeOpen(player) || runOf(player).status !== MazeStatus.Zero) return;
    const team = heroesOf(player).heroes.flatMap(({ pos, uuid }) => (pos ? [[pos, uuid] as const] : []));
    maze.inGame.StartGame?.(player, { formation: team });
  },
};
