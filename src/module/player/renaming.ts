import type { Triple } from '#config/column/columns';
import { constJson } from '#config/constants';
import { RequestGate } from '#extension/socket/RequestGate';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { GuildProxy } from '#proxy/proxy/GuildProxy';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';

/**
 * For changes of the player's and the guild's name. Both are paid with a rename card, or without one with diamonds, and
 * screens still show the card as the price while another change may be using it up.
 */
export const nameGate = new RequestGate();

/** Whether the price of a new name is uncertain, as the result of an earlier change is. If so, the player is told. */
export function mustWaitForName(): boolean {
  return nameGate.mustWait() || PlayerInfoProxy.Ins.mustWait() || GuildProxy.Ins.mustWait();
}

/** Of the prices for a new name, the first that the player can pay, or else the last. `key`: their constant. */
export function renamePrice(key: 'ChangeNameExpense' | 'ModiyGuildNameCosts'): readonly Triple[] {
  const prices = constJson<readonly (readonly Triple[])[]>(key);
  return prices.find((price) => EntityDataLoader.Ins.checkEnough(price)) ?? prices.at(-1) ?? [];
}
