import { randomKey, sameSecret } from '../accounts/passwords';
import { sessionKeyOf } from '../accounts/sessionKeyOf';
import { serverOf } from '../channel';
import { DAY, dayOf } from '../game/days';
import { deliverOrders } from '../game/recharge/deliver';
import { isOfferOpen, isSoldOut, readOffer } from '../game/recharge/offers';
import { goodsFor, rechargeOf } from '../game/recharge/shelf';
import { voucherSale } from '../game/recharge/voucherSale';
import type { World } from '../game/World';
import { type Action, SERVICE_PATH } from './Directory';
import type { Query } from './query';

/** Maximum number of a player's unpaid orders. The oldest are dropped. */
const MAX_UNPAID = 20;
/** Number of days with payments that are remembered for each player. */
const MAX_PAID_DAYS = 28;
const REFUSED = { status: 'error' };
const PAID = { msg: 'success' };

/** The recharge service: goods, orders, and test payments that take no money. */
export function rechargeActions(world: World): Record<string, Action> {
  const find = (query: Query, name: string) => {
    const found = world.accounts.role(Number(query.get(name)));
    return found && { ...found, world, server: serverOf(found.account, found.role)?.id };
  };

  /** Creates an order. Refused without the session key of the player's account. */
  function order(query: Query): object | undefined {
    const found = find(query, 'player_id');
    const goods = goodsFor(found).find(({ id }) => id === Number(query.get('product_id')));
    if (!found || !goods) return undefined;
    if (!sameSecret(sessionKeyOf(found.account), query.get('session_key') ?? '')) return undefined;
    const offer = readOffer(query.get('modulePayExt') ?? '');
    if (!isOfferOpen(found, goods.id, offer)) return undefined;
    const { orders } = rechargeOf(found);
    const open = Object.keys(orders).filter((id) => !orders[id]?.isPaid);
    for (const id of open.slice(0, 1 - MAX_UNPAID)) delete orders[id];
    // The id can't be guessed, so it is sufficient proof for a payment.
    const order_id = randomKey();
    orders[order_id] = { goods: goods.id, isPaid: false, offer: offer && { ...offer, dt: world.now } };
    found.account.file.touch();
    return { order_id, order_time: world.now, ext: '', prepare_id: '' };
  }

  /** Pays an order and delivers it if the player is online. Repeated payments succeed without any effect. */
  async function pay(
    query: Query,
    isRight: (price: number, goods: number, server: number) => boolean,
  ): Promise<object> {
    const id = query.get('order_id') ?? '';
    const found = find(query, 'playerID');
    if (!found) return { msg: 'no such player' };
    const { orders, delivered, paidDays } = rechargeOf(found);
    // Saved before the answer, so that a confirmed payment can't be lost.
    const confirm = () => found.account.file.save().then(() => PAID);
    if (delivered.includes(id)) return confirm();
    const order = Object.hasOwn(orders, id) ? orders[id] : undefined;
    const goods = goodsFor(found).find((each) => each.id === order?.goods);
    if (!order || !goods || !isRight(goods.price, goods.id, found.server ?? 0))
      return { msg: 'no such order' };
    if (!order.isPaid) {
      const { now } = world;
      // Payments count for the day of the order, at the earliest for yesterday.
      const offer = order.offer && { ...order.offer, dt: Math.max(order.offer.dt ?? now, now - DAY) };
      if (isSoldOut(found, goods.id, offer)) return { msg: 'sold out' };
      Object.assign(order, { isPaid: true, price: goods.price, paidDt: now, offer });
      if (!paidDays.includes(dayOf(now))) paidDays.push(dayOf(now));
      paidDays.splice(0, paidDays.length - MAX_PAID_DAYS);
    }
    // Offline players get it at their next login.
    const player = world.playerOf(found.role.id);
    if (player) deliverOrders(player);
    return confirm();
  }

  return {
    pay_goods_list: {
      signed: true,
      answer: (query) => ({
        data: goodsFor(find(query, 'playerId')),
        vouchers: voucherSale.dates(world.now),
      }),
    },
    getOrder: {
      signed: true,
      answer(query) {
        const data = order(query);
        return data ? { status: 'ok', data } : REFUSED;
      },
    },
    /** Creates an order and returns a link that pays it. */
    get_order_gp: {
      signed: true,
      answer(query, address) {
        const data = order(query) as { order_id: string } | undefined;
        if (!data) return REFUSED;
        const link = `action=pay_link&playerID=${query.get('player_id')}&order_id=${data.order_id}`;
        return { status: 'ok', data: { ...data, url: new URL(`${SERVICE_PATH}?${link}`, address).href } };
      },
    },
    test_pay: {
      signed: true,
      answer: (query) =>
        pay(
          query,
          (price, goods, server) =>
            price === Number(query.get('money')) &&
            goods === Number(query.get('product_id')) &&
            server === Number(query.get('server_id')),
        ),
    },
    /** The link that players open in a browser. */
    pay_link: {
      signed: false,
      answer: async (query) => ({
        ...(await pay(query, () => true)),
        note: '测试支付：没有扣款 / Test payment: no money was taken',
      }),
    },
  };
}
