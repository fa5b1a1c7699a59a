import { FishLO } from '#config/table/fishing';
import { EntityType } from '#proxy/proto/CommonProto';
import { FishingLevelUpP_Fishing_S2C, FishListP_Fishing_S2C } from '#proxy/proto/FishingProto';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { fishPrice } from '#rules/fishing/tank';
import { countDeed } from '../deeds';
import { give } from '../entities';
import { heroesChanged } from '../heroes/strength';
import type { Player } from '../Player';
import { tellMoney } from '../tellMoney';
import { type Angler, type Catch, isRubbish, own, pieceOf } from './angler';
import { tellTasks } from './errands';
import { countCatch } from './growth';
import { moveIn } from './tank';

const recordsOf = (angler: Angler) =>
  Object.keys(angler.gear).filter((code) => pieceOf(angler, Number(code)).hasRecord);

/** The catch leaves the hook, and now everything may know of it. */
function settle(player: Player, fish: Catch): void {
  const angler = own(player);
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

export function sell(player: Player, fish: Catch): SClientReward_GameDef_S2C {
  const angler = own(player);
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

/** The catch moves into the tank. Answers whether it has found room there. */
export function keep(player: Player, fish: Catch): boolean {
  settle(player, fish);
  const gone = moveIn(own(player), fish);
  if (gone) {
    pay(player, gone.code);
    tellMoney(player);
    if (gone !== fish) player.push(new FishListP_Fishing_S2C(), { removeUuids: [gone.uuid] });
  }
  if (gone !== fish) heroesChanged(player);
  return gone !== fish;
}
