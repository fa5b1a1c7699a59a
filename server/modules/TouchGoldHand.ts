import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import * as TouchGoldHandProto from '#proxy/proto/TouchGoldHandProto';
import { freeTouches, goldOfTouch, paidTouches, touchFactor, touchPrice } from '#rules/growth/goldTouches';
import { demand } from '../ErrorCode';
import { adventureOf } from '../game/adventure/state';
import { dayOf, renew } from '../game/days';
import { countDeed } from '../game/deeds';
import { type Amount, asRecords, give, sums, take } from '../game/entities';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { vipOf } from '../game/vipOf';

const own = part('TouchGoldHand', () => ({
  /** Day to which the counters belong. */
  day: 0,
  free: 0,
  bought: 0,
}));

function today(player: Player) {
  const state = own(player);
  renew(state, 'day', dayOf(player.world.now), { free: 0, bought: 0 });
  return state;
}

const freeLeft = (player: Player) => Math.max(0, freeTouches() - today(player).free);
const infoOf = (player: Player) => ({ freeTimes: freeLeft(player), hBuyTimes: today(player).bought });

/** Pays for exchanges. Free ones must be used first, and can't be combined with paid ones. */
function pay(player: Player, times: number) {
  const state = today(player);
  const free = freeLeft(player);
  demand(times >= 1 && times <= (free || paidTouches(vipOf(player)) - state.bought));
  if (free) {
    state.free += times;
    return undefined;
  }
  const price = touchPrice(state.bought, times);
  demand(price);
  const clientCost = take(player, [price]);
  state.bought += times;
  return clientCost;
}

export default handlers(TouchGoldHandProto, {
  GetTouchGoldHandInfo: (player) => ({ info: infoOf(player) }),

  TouchGold(player, { times }) {
    const clientCost = pay(player, times);
    const baseGold = goldOfTouch(adventureOf(player).section);
    const yields = Array.from({ length: times }, () => {
      const critTimes = touchFactor(player.world.random());
      const gold: Amount = [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold, baseGold * critTimes];
      return { critTimes, gold };
    });
    countDeed(player, TaskDeed.TouchGoldHand, times);
    return {
      clientCost,
      clientReward: give(player, sums(yields.map(({ gold }) => gold))),
      showList: JSON.stringify(
        yields.map(({ critTimes, gold }) => ({ critTimes, rewardShow: asRecords([gold]) })),
      ),
      info: infoOf(player),
    };
  },
});
