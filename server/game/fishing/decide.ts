import { FishLO } from '#config/table/fishing';
import { EntityType } from '#proxy/proto/CommonProto';
import { FishingLevelUpP_Fishing_S2C, FishListP_Fishing_S2C } from '#proxy/proto/FishingProto';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { fishPrice } from '#rules/fishing/tank';
import { tellMoney } from '../bag/tellMoney';
import { give } from '../entities';
import { heroesChanged } from '../heroes/strength';
import type { Player } from '../Player';
import { countDeed } from '../tasks/deeds';
import { type Angler, type Catch, fishingOf, isRubbish, pieceOf } from './angler';
import { tellTasks } from './errands';
import { countCatch } from './growth';
import { moveIn } from './tank';

const recordsOf = (angler: Angler) =>
  Object.keys(angler.gear).filter((code) => pieceOf(angler, Number(code)).hasRecord);

/** Counts a catch once the player has decided to sell or keep it, and tells the client what has changed. */
function settle(player: Player, fish: Catch): void {
  const angler = fishingOf(player);
  const [records, wanted] = [recordsOf(angler).length, angler.orders.map(({ caught }) => caught)];
  countCatch(angler, fish);
  const { level: fishingLevel, exp: fishingExp } = angler;
  player.push(new FishingLevelUpP_Fishing_S2C(), { fishingLevel, fishingExp });
  if (isRubbish(fish.code)) return;
  countDeed(player, TaskDeed.SucceedFish);
  if (recordsOf(angler).length > records) tellTasks(player, TaskType.FishingGearBreakthrough);
  if (angler.orders.some(({ caught }, i) => caught > wanted[i])) tellTasks(player, TaskType.FishingDaily);
}

function pay(player: Player, code: number): SClientReward_GameDef_S2C {
  return give(player, [[EntityType.EEntityTypeMoney, Currency.EPropertyTypeFishGold, fishPrice(code)]]);
}

/** Sells a new catch, or a fish from the tank. */
export function sell(player: Player, fish: Catch): SClientReward_GameDef_S2C {
  const angler = fishingOf(player);
  if (fish === angler.fish) settle(player, fish);
  else {
    angler.tank = angler.tank.filter((other) => other !== fish);
    heroesChanged(player);
  }
  const price = fishPrice(fish.code);
  angler.coins += price;
  countDeed(player, TaskDeed.SellGiveFishGold, price);
  return pay(player, fish.code);
}

export const hasPrice = ({ code }: Catch): boolean => Boolean(FishLO.get(code)?.basePrice?.length);

/** Puts the catch into the tank. A full tank sells its weakest fish; returns false if that is the new one. */
export function keep(player: Player, fish: Catch): boolean {
  settle(player, fish);
  const removed = moveIn(fishingOf(player), fish);
  if (removed) {
    pay(player, removed.code);
    tellMoney(player);
    if (removed !== fish) player.push(new FishListP_Fishing_S2C(), { removeUuids: [removed.uuid] });
  }
  if (removed !== fish) heroesChanged(player);
  return removed !== fish;
}
