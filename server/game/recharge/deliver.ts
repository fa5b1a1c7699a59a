import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import {
  PushRechargeP_PlayerInfo_S2C,
  PushRechargeSuccessP_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { bonusOf, type GoodsInfo, thingOf } from '#rules/recharge/goods';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { type Amount, give } from '../entities';
import type { Player } from '../Player';
import { beforeLogin } from '../player/loginInfo';
import { countDeed } from '../tasks/deeds';
import { bringOffer, type Offer } from './offers';
import { goodsFor, rechargeOf, replacementOf } from './shelf';
import { vipRecord } from './vip';

/** VIP experience for each unit of money. */
const VIP_RATE = 10;
/** Number of delivered orders remembered, to answer a payment that is repeated after a lost answer. */
const REMEMBERED_ORDERS = 20;

/** The content of goods. Their bonus is added to the first item. */
function contentOf(goods: GoodsInfo): readonly Amount[] {
  const [, ...others] = readJson<Amount[]>(goods.rewards);
  const first: Amount = [...thingOf(goods), goods.diamond + bonusOf(goods)];
  return [first, ...others].filter(([, , num]) => num > 0);
}

/** Gives the content of bought goods, or of the offer that they were bought for. */
export function deliverGoods(player: Player, goods: GoodsInfo, offer?: Offer): void {
  const { bought } = rechargeOf(player);
  const clientReward = give(player, bringOffer(player, goods.id, offer) ?? contentOf(goods));
  bought[goods.id] = goods.buy_num + 1;
  player.account.file.touch();
  player.push(new PushRechargeP_PlayerInfo_S2C(), { playerVipInfo: vipRecord(player), clientReward });
}

/** Functions that are called before a payment is counted, such as for the events that count from now on. */
export const beforeCounting: ((player: Player) => void)[] = [];

/** Delivers all paid orders of an online player, each once. */
export function deliverOrders(player: Player): void {
  // The connection has just ended: the next login delivers the orders.
  if (player.connection.player !== player) return;
  const state = rechargeOf(player);
  for (const [orderId, order] of Object.entries(state.orders)) {
    if (!order.isPaid) continue;
    const known = goodsFor(player).find(({ id }) => id === order.goods);
    // Orders of older versions don't tell their price. They wait until the game has the goods again.
    if (!known && !order.price) continue;
    const goods = known ?? replacementOf(order);
    delete state.orders[orderId];
    state.delivered = [...state.delivered, orderId].slice(-REMEMBERED_ORDERS);
    state.money += goods.price;
    state.payments++;
    // Only for real money: paying with vouchers doesn't pass here. The goods' message includes the new VIP level.
    give(player, [[EntityType.EEntityTypeExp, Experience.EExpTypeVip, Math.round(goods.price * VIP_RATE)]]);
    deliverGoods(player, goods, known && order.offer);
    for (const prepare of beforeCounting) prepare(player);
    countDeed(player, TaskDeed.RechargeTimes);
    countDeed(player, TaskDeed.RechargeMoney, goods.price);
    player.push(new PushRechargeSuccessP_PlayerInfo_S2C(), { orderId });
  }
}

// Orders paid while the player was offline are delivered right after the login reply.
beforeLogin((player) =>
  clock.after(0, () => {
    if (player.isOnline) deliverOrders(player);
  }),
);
