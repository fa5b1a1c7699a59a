import { SyncItemMoneyP_Bag_S2C } from '#proxy/proto/BagProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { PlayerMoney_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { type Amount, countOf } from '../entities';
import type { Player } from '../Player';

const LAST_CURRENCY = Math.max(...Object.values(Currency).filter((code) => typeof code === 'number'));

/** A player's amounts of all currencies. */
export function moneyOf(player: Player): PlayerMoney_GameDef_S2C {
  const playerMoney = new PlayerMoney_GameDef_S2C();
  for (let code = 1; code <= LAST_CURRENCY; code++) {
    playerMoney.money.add(countOf(player, EntityType.EEntityTypeMoney, code));
  }
  return playerMoney;
}

/** Sends a player's money, after changes that a reply can't contain. */
export function tellMoney(player: Player): void {
  player.push(new SyncItemMoneyP_Bag_S2C(), { playerMoney: moneyOf(player) });
}

/** Sends a player's numbers of some items, after changes that a reply can't contain. */
export function tellItems(player: Player, amounts: readonly Amount[]): void {
  const items = amounts.map(([type, code]) => ({ code, num: countOf(player, type, code) }));
  player.push(new SyncItemMoneyP_Bag_S2C(), { items });
}
