import { randomKey, sameSecret } from '../accounts/passwords';
import { sessionKeyOf } from '../accounts/sessionKeyOf';
import { serverOf } from '../channel';
import { deliverOrders } from '../game/recharge/deliver';
import { isOfferOpen, isSoldOut, readOffer } from '../game/recharge/offers';
import { goodsFor, own } from '../game/recharge/shelf';
import { voucherSale } from '../game/recharge/voucherSale';
import type { World } from '../game/World';
import { type Action, SERVICE_PATH } from './Directory';
import type { Query } from './query';

/** Unpaid orders that are kept; older ones are forgotten. */
const MOST_OPEN = 20;
const REFUSED = { status: 'error' };
const PAID = { msg: 'success' };

/** The recharge service: what is for sale, orders, and payments that take no money. */
export function rechargeActions(world: World): Record<string, Action> {
  const find = (query: Query, name: string) => {
    const found = world.accounts.role(Number(query.get(name)));
    return found && { ...found, world, server: serverOf(found.account, found.role)?.id };
  };

  /** Only who has logged in as the player can order for him. */
  function order(query: Query): object | undefined {
    const found = find(query, 'player_id');
    const goods = goodsFor(found).find(({ id }) => id === Number(query.get('product_id')));
    if (!found || !goods) return undefined;
    if (!sameSecret(sessionKeyOf(found.account), query.get('session_key') ?? '')) return undefined;
    const offer = readOffer(query.get('modulePayExt') ?? '', query.get('code'));
    if (!isOfferOpen(found, goods.id, offer)) return undefined;
    const { orders } = own(found);
    const open = Object.keys(orders).filter((id) => !orders[id]?.isPaid);
    for (const id of open.slice(0, 1 - MOST_OPEN)) delete orders[id];
    // Nobody else can guess it, so whoever names it may pay it.
    const order_id = randomKey();
    orders[order_id] = { goods: goods.id, isPaid: false, offer: offer && { ...offer, dt: world.now } };
    found.account.file.touch();
    return { order_id, order_time: world.now, ext: '', prepare_id: '' };
  }

  /** Asked again for an order that is paid, it says so and changes nothing. */
  async function pay(
    query: Query,
    isRight: (price: number, goods: number, server: number) => boolean,
  ): Promise<object> {
    const id = query.get('order_id') ?? '';
    const found = find(query, 'playerID');
    if (!found) return { msg: 'no such player' };
    const { orders, delivered } = own(found);
    // Whoever hears that he has paid never loses it.
    const paid = () => found.account.file.save().then(() => PAID);
    if (delivered.includes(id)) return paid();
    const order = Object.hasOwn(orders, id) ? orders[id] : undefined;
    const goods = goodsFor(found).find((one) => one.id === order?.goods);
    if (!order || !goods || !isRight(goods.price, goods.id, found.server ?? 0))
      return { msg: 'no such order' };
    if (!order.isPaid && isSoldOut(found, goods.id, order.offer)) return { msg: 'sold out' };
    order.isPaid = true;
    // Whoever is away gets it when he is back.
    const player = world.players.get(found.account.record.name);
    if (player?.id === found.role.id) deliverOrders(player);
    return paid();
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
    /** An order with a link that pays it. */
    get_order_gp: {
      signed: true,
      answer(query, host) {
        const data = order(query) as { order_id: string } | undefined;
        if (!data) return REFUSED;
        const link = `action=pay_link&playerID=${query.get('player_id')}&order_id=${data.order_id}`;
        return { status: 'ok', data: { ...data, url: `http://${host}${SERVICE_PATH}?${link}` } };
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
    /** Players open it in a browser. */
    pay_link: {
      signed: false,
      answer: async (query) => ({
        ...(await pay(query, () => true)),
        note: '测试支付：没有扣款 / Test payment: no money was taken',
      }),
    },
  };
}
