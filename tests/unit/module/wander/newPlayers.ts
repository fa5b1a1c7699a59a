import { EntityType } from '#proxy/proto/CommonProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { makeRich } from '#server/game/dev/richPlayer';
import { give } from '#server/game/entities';
import { beginWarAt } from '#server/game/guildWar/league';
import type { Player } from '#server/game/Player';
import { giveTeam } from '../../server/giveTeam';

/** What players of different standing have when they start. */
export const newPlayers = {
  newcomer() {},
  /** A player after his first days, at stage 60. */
  regular(player: Player) {
    Object.assign(adventureOf(player), { section: 61, record: 60, claimed: 60 });
    giveTeam(player, 60);
    give(player, [
      [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold, 3_000_000],
      [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, 3000],
    ]);
  },
  /** A player who owns everything. */
  owner: makeRich,
  /** The same, while all events run. */
  guest(player: Player) {
    turnedOn.add('all');
    makeRich(player);
  },
  /** The same, in a guild at war. */
  warrior(player: Player) {
    makeRich(player);
    beginWarAt(player.world, 2, WarPhase.Adjust);
  },
};
