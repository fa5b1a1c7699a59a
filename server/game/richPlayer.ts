import { ItemLO, PropertyColorLO } from '#config/table/items';
import { PlayerLevelUpgradeLO } from '#config/table/player';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { type Amount, entityKinds, give } from './entities';
import type { Player } from './Player';

/** So many of everything that is counted. */
const PLENTY = { money: 5_000_000, items: 500 };

const hooks: ((player: Player) => void)[] = [];

/**
 * Adds what a module gives to a player who has everything, for trying the game out:
 * `enrich((player) => { own(player).section = 200; });`
 * It runs at every login, so it only adds what is missing.
 */
export function enrich(add: (player: Player) => void): void {
  hooks.push(add);
}

function* everything(): Generator<Amount> {
  for (const { type, code } of PropertyColorLO.store) {
    if (type === EntityType.EEntityTypeMoney) yield [type, code, PLENTY.money];
  }
  for (const { id, maxNum } of ItemLO.store.getValues()) {
    yield [EntityType.EEntityTypeItem, id, Math.min(maxNum || PLENTY.items, PLENTY.items)];
  }
}

export function makeRich(player: Player): void {
  player.role.level = Math.max(player.role.level, PlayerLevelUpgradeLO.store.length);
  const missing = [...everything()].map(([type, code, num]): Amount => {
    return [type, code, num - (entityKinds[type]?.count?.(player, code) ?? 0)];
  });
  give(
    player,
    missing.filter(([, , num]) => num > 0),
  );
  for (const add of hooks) add(player);
}
