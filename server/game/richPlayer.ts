import { ItemLO, PropertyColorLO } from '#config/table/items';
import { PlayerLevelUpgradeLO } from '#config/table/player';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { ItemType } from '#proxy/proto/PropProto';
import { type Amount, entityKinds, give } from './entities';
import type { Player } from './Player';

/** So many of what growth takes in masses, and of all other things. */
const [MASSES, PLENTY] = [20_000_000, 500];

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
    if (type === EntityType.EEntityTypeMoney) yield [type, code, MASSES];
  }
  yield [EntityType.EEntityTypeExp, Experience.EExpTypeVip, MASSES];
  for (const { id, type, maxNum } of ItemLO.store.getValues()) {
    // They become something else at once, and would come again with each login.
    if (type === ItemType.EPropTypeQuickOutPut) continue;
    const wanted = type === ItemType.EPropTypeGemeral ? MASSES : PLENTY;
    yield [EntityType.EEntityTypeItem, id, maxNum ? Math.min(maxNum, wanted) : wanted];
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
