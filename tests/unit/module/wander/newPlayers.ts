import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { actsOf } from '#server/game/activities/acts';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { makeRich } from '#server/game/dev/richPlayer';
import { give } from '#server/game/entities';
import { warState } from '#server/game/guildWar/league';
import type { Player } from '#server/game/Player';
import { giveTeam } from '../../server/giveTeam';

/** Gives players of different standing what they have when they start, and what they lack on each further day. */
export const newPlayers = {
  newcomer() {},
  /** A player after his first days, at stage 60. */
  regular(player: Player) {
    if (adventureOf(player).record < 60) {
      Object.assign(adventureOf(player), { section: 61, record: 60, claimed: 60 });
      giveTeam(player, 60);
    }
    give(player, [
      [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold, 3_000_000],
      [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, 3000],
    ]);
  },
  /** A player who owns everything. */
  owner: makeRich,
  /** The same, in the middle of all events. */
  guest(player: Player) {
    turnedOn.add('all');
    player.world.isRich = true;
    makeRich(player);
    actsOf(player);
    player.world.isRich = false;
  },
  /** The same, with a new war of his guild each day. */
  warrior(player: Player) {
    warState(player.world).start = 0;
    makeRich(player);
  },
};
