import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import * as TouchGoldHandProto from '#proxy/proto/TouchGoldHandProto';
import { freeTouches, goldOfTouch, paidTouches, touchFactor } from '#rules/growth/goldTouches';
import { demand } from '../ErrorCode';
import { adventureOf } from '../game/adventure/state';
import { type Amount, asRecords, give, sums } from '../game/entities';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { vipOf } from '../game/recharge/vipOf';
import { countDeed } from '../game/tasks/deeds';
import { DailyTries } from '../game/tries/DailyTries';

const touches = new DailyTries('TouchGoldHand', freeTouches, {
  feature: Feature.TouchGoldHand,
  most: (player) => paidTouches(vipOf(player)),
});

const infoOf = (player: Player) => ({
  freeTimes: touches.left(player),
  hBuyTimes: touches.of(player).bought,
});

/** Pays for exchanges. Free ones must be used first, and can't be combined with paid ones. */
function pay(player: Player, times: number) {
  const free = touches.left(player);
  demand(times >= 1 && (!free || times <= free));
  const clientCost = free ? undefined : touches.buy(player, times);
  touches.use(player, times);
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
