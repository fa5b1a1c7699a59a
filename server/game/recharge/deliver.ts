import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import {
  PlayerVip_PlayerInfo_S2C,
  PushRechargeP_PlayerInfo_S2C,
  PushRechargeSuccessP_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { bonusOf, type GoodsInfo, thingOf } from '#rules/recharge/goods';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { countDeed } from '../deeds';
import { type Amount, give } from '../entities';
import { beforeLogin } from '../loginInfo';
import type { Player } from '../Player';
import { bringOffer, type Offer } from './offers';
import { goodsFor, own } from './shelf';
import { vipRecord } from './vip';

/** VIP experience for each unit of money. */
const VIP_RATE = 10;
/** Whoever has lost the answer of a payment asks again within moments. */
const MOST_REMEMBERED = 20;

/** The first thing comes with its bonus, the others as they are. */
function contentOf(goods: GoodsInfo): readonly Amount[] {
  const [, ...others] = readJson<Amount[]>(goods.rewards);
  const first: Amount = [...thingOf(goods), goods.diamond + bonusOf(goods)];
  return [first, ...others].filter(([, , num]) => num > 0);
}

/** Brings the goods, or the offer that they were bought for, however they were paid for. */
export function deliverGoods(player: Player, goods: GoodsInfo, offer?: Offer): void {
  const { bought } = own(player);
  const clientReward = give(player, bringOffer(player, goods.id, offer) ?? contentOf(goods));
  bought[goods.id] = goods.buy_num + 1;
  player.account.file.touch();
  const playerVipInfo = Object.assign(new PlayerVip_PlayerInfo_S2C(), vipRecord(player));
  player.push(new PushRechargeP_PlayerInfo_S2C(), { playerVipInfo, clientReward });
}

/** Brings what is paid for, each order once. */
export function deliverOrders(player: Player): void {
  // On a line that has just ended nobody would hear of it: the next login brings it.
  if (player.connection.player !== player) return;
  const state = own(player);
  for (const [orderId, order] of Object.entries(state.orders)) {
    const goods = goodsFor(player).find(({ id }) => id === order.goods);
    if (!order.isPaid || !goods) continue;
    delete state.orders[orderId];
    state.delivered = [...state.delivered, orderId].slice(-MOST_REMEMBERED);
    state.money += goods.price;
    state.payments++;
    // Vouchers were paid for once already. The VIP record, which comes with the goods, tells of this.
    give(player, [[EntityType.EEntityTypeExp, Experience.EExpTypeVip, Math.round(goods.price * VIP_RATE)]]);
    deliverGoods(player, goods, order.offer);
    countDeed(player, TaskDeed.RechargeTimes);
    countDeed(player, TaskDeed.RechargeMoney, goods.price);
    player.push(new PushRechargeSuccessP_PlayerInfo_S2C(), { orderId });
  }
}

// What was paid for while the player was away comes right behind the news of what he has.
beforeLogin((player) =>
  clock.defer(() => {
    if (player.world.players.get(player.account.record.name) === player) deliverOrders(player);
  }),
);
