import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { EExpType_Exp_Enum as Experience } from '#proxy/proto/ExpProto';
import {
  PlayerVip_PlayerInfo_S2C,
  PushRechargeP_PlayerInfo_S2C,
  PushRechargeSuccessP_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
import { vipLevelOf } from '#rules/growth/vipLevels';
import { entityKinds, give } from '../game/entities';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import type { World } from '../game/World';
import type { Action } from './Directory';
import type { Query } from './query';

interface Order {
  goods: number;
  isPaid: boolean;
}

const own = part('Recharge', () => ({
  /** Orders made so far: numbers them. */
  made: 0,
  /** By their ids, until they are delivered. */
  orders: {} as Record<string, Order>,
  /** Ids of those that were delivered. */
  done: {} as Record<string, 1>,
  /** How often each of the goods was bought. */
  bought: {} as Record<number, number>,
}));

/** Unpaid orders that are kept; older ones are forgotten. */
const MOST_OPEN = 20;
const POINTS_MARKET = 1010;
/** Diamonds, and VIP experience, for each unit of money. */
const RATE = 10;
const prices = [6, 30, 68, 128, 198, 328, 648];

const goodsList = prices.map((price, place) => ({
  id: 1001 + place,
  product_id: `diamonds_${price * RATE}`,
  product_name: '钻石',
  price,
  diamond: price * RATE,
  give: 0,
  rewards: '',
  module_id: POINTS_MARKET,
  is_show: 1,
  code_id: place + 1,
}));

/** The recharge service: what is for sale, orders, and a payment that takes no money. */
export function rechargeActions(world: World): Record<string, Action> {
  const find = (query: Query, name: string) => world.accounts.role(Number(query.get(name)));
  const deliver = (id: number) => {
    const found = world.accounts.role(id);
    const player = found && world.players.get(found.account.record.name);
    if (player?.id === id) deliverTo(player);
  };
  return {
    pay_goods_list: {
      signed: true,
      answer(query) {
        const found = find(query, 'playerId');
        if (found) deliver(found.role.id);
        const bought = found ? own(found).bought : {};
        return { data: goodsList.map((goods) => ({ ...goods, buy_num: bought[goods.id] ?? 0 })) };
      },
    },
    getOrder: {
      signed: true,
      answer(query) {
        const found = find(query, 'player_id');
        const goods = goodsList.find(({ id }) => id === Number(query.get('product_id')));
        if (!found || !goods || found.account.record.name !== query.get('udid')) return { status: 'error' };
        const state = own(found);
        const order_id = `${found.role.id}-${++state.made}`;
        const open = Object.keys(state.orders).filter((id) => !state.orders[id]?.isPaid);
        for (const id of open.slice(0, -MOST_OPEN)) delete state.orders[id];
        state.orders[order_id] = { goods: goods.id, isPaid: false };
        found.account.file.touch();
        return { status: 'ok', data: { order_id, order_time: world.now, ext: '', prepare_id: '' } };
      },
    },
    test_pay: {
      signed: true,
      /** Asked again for an order that is paid, it says so and changes nothing. */
      answer(query) {
        const found = find(query, 'playerID');
        const id = query.get('order_id') ?? '';
        if (!found) return { msg: 'no such player' };
        const { orders, done } = own(found);
        if (Object.hasOwn(done, id)) return { msg: 'success' };
        const order = Object.hasOwn(orders, id) ? orders[id] : undefined;
        if (!order || order.goods !== Number(query.get('product_id'))) return { msg: 'no such order' };
        order.isPaid = true;
        found.account.file.touch();
        deliver(found.role.id);
        return { msg: 'success' };
      },
    },
  };
}

/** Whoever is away gets it when he is back and asks for the goods. */
function deliverTo(player: Player): void {
  const { orders, done, bought } = own(player);
  for (const [orderId, order] of Object.entries(orders)) {
    const goods = goodsList.find(({ id }) => id === order.goods);
    if (!order.isPaid || !goods) continue;
    delete orders[orderId];
    done[orderId] = 1;
    const times = bought[goods.id] ?? 0;
    bought[goods.id] = times + 1;
    // The first purchase brings its diamonds twice.
    const diamonds = times ? goods.diamond : goods.diamond * 2;
    const clientReward = give(player, [
      [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, diamonds],
    ]);
    // The VIP record tells of this.
    give(player, [[EntityType.EEntityTypeExp, Experience.EExpTypeVip, goods.price * RATE]]);
    const exp = entityKinds[EntityType.EEntityTypeExp]?.count?.(player, Experience.EExpTypeVip) ?? 0;
    const vip = Object.assign(new PlayerVip_PlayerInfo_S2C(), { exp, vipLevel: vipLevelOf(exp) });
    player.account.file.touch();
    player.push(new PushRechargeP_PlayerInfo_S2C(), { playerVipInfo: vip, clientReward });
    player.push(new PushRechargeSuccessP_PlayerInfo_S2C(), { orderId });
  }
}
