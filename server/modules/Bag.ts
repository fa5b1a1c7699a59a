import * as BagProto from '#proxy/proto/BagProto';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { countedKind, entityKinds } from '../game/entities';
import { handlers } from '../game/handlers';
import { atLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { part } from '../game/part';

const bag = part('Bag', () => ({
  /** How many of each item, by its code. */
  items: {} as Record<number, number>,
}));

entityKinds[EntityType.EEntityTypeItem] = countedKind(
  EntityType.EEntityTypeItem,
  'items',
  (player) => bag(player).items,
);

function items(player: Player) {
  return Object.entries(bag(player).items).map(([code, num]) => ({ code: Number(code), num }));
}

atLogin((player) => ({ playerItem: { items: items(player) } }));

export default handlers(BagProto, {
  GetPlayerItem: (player) => ({ items: items(player) }),
});
