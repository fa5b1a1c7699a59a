import { ItemLO } from '#config/table/items';
import * as BagProto from '#proxy/proto/BagProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { pickAny } from '#rules/draw/pick';
import { MAX_ITEMS_AT_ONCE, piecesForOne } from '#rules/growth/bag';
import { readJson } from '#runtime/readJson';
import { demand } from '../ErrorCode';
import { itemUses } from '../game/bag/itemUses';
import { tellMoney } from '../game/bag/tellMoney';
import { type Amount, asRecords, countedKind, entityKinds, give, sums, take, times } from '../game/entities';
import { handlers } from '../game/handlers';
import { chipsFor } from '../game/heroes/universalChips';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { atLogin } from '../game/player/loginInfo';
import { payWithItems } from '../game/recharge/coupons';
import { countDeed } from '../game/tasks/deeds';

const bag = part('Bag', () => ({
  /** Number of each item, by code. */
  items: {} as Record<number, number>,
}));

const ITEM = EntityType.EEntityTypeItem;

entityKinds[ITEM] = countedKind(ITEM, 'items', (player) => bag(player).items);

function items(player: Player) {
  return Object.entries(bag(player).items).map(([code, num]) => ({ code: Number(code), num }));
}

function itemOf(code: number, num: number): ItemLO {
  const item = ItemLO.get(code);
  demand(item && num >= 1 && num <= MAX_ITEMS_AT_ONCE);
  return item;
}

/** Contents of `num` boxes. Random ones are drawn separately. */
function contentsOf(player: Player, code: number, num: number, choice = 0): Amount[] {
  const item = itemOf(code, num);
  const content = readJson<Amount[]>(item.effect);
  demand(item.useType === UseType.Direct && Array.isArray(content?.[0]));
  if (item.type === ItemType.EPropTypeRandomBox) {
    return Array.from({ length: num }, () => pickAny(content, player.world.random()));
  }
  const isChoice = item.type === ItemType.EPropTypeSelectBox && content.length > 1;
  const chosen = isChoice ? content.filter((entry) => entry[1] === choice) : content;
  demand(chosen.length);
  return times(chosen, num);
}

atLogin((player) => ({ playerItem: { items: items(player) } }));

export default handlers(BagProto, {
  GetPlayerItem(player) {
    // Clients ask for this when their copy may be wrong, so the money is sent again, too.
    tellMoney(player);
    return { items: items(player) };
  },

  UseProp(player, { code, num, id, ext }) {
    const paid = payWithItems(player, code, num, id, ext);
    if (paid) return { clientCost: paid };
    const use = itemUses[code];
    if (use) {
      const clientCost = take(player, [[ITEM, itemOf(code, num).id, num]]);
      const clientReward = use(player, num);
      return { clientCost, clientReward };
    }
    const content = chipsFor(code, num, id) ?? contentsOf(player, code, num, id);
    const clientCost = take(player, [[ITEM, code, num]]);
    return { clientCost, clientReward: give(player, sums(content)) };
  },

  UsePropBySort(player, { code, num }) {
    const content = contentsOf(player, code, num);
    const clientCost = take(player, [[ITEM, code, num]]);
    if (itemOf(code, num).type === ItemType.EPropTypeCrystalTowerBox) {
      countDeed(player, TaskDeed.CrystalTowerOpenTowerBox, num);
    }
    return { clientCost, clientReward: give(player, sums(content)), rewardShow: asRecords(content) };
  },

  Compound(player, { code, num }) {
    const item = itemOf(code, num);
    const { pool } = readJson<{ pool?: Amount[] }>(item.effect);
    demand(item.useType === UseType.Compound && pool?.length);
    const clientCost = take(player, [[ITEM, code, piecesForOne(item) * num]]);
    const clientReward = give(player, times(pool.slice(0, 1), num));
    const newcomers = clientReward.heros.length;
    if (newcomers) countDeed(player, TaskDeed.CompoundHeroTimes, newcomers);
    return { clientCost, clientReward };
  },

  SellProp(player, { code, num }) {
    const price = readJson<Amount[]>(itemOf(code, num).sellRewards);
    demand(price.length);
    const clientCost = take(player, [[ITEM, code, num]]);
    return { clientCost, clientReward: give(player, times(price, num)) };
  },
});
