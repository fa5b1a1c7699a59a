import { type NodeSpec, use } from '#engine/prefab/build';
import { GameSpine } from '#extension/game/GameSpine';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { ActViewLiveStreamComp } from '#module/exchange/items/ActViewLiveStreamComp';
import { LiveStreamRecordBubbleMgr } from '#module/exchange/items/LiveStreamRecordBubbleMgr';
import {
  button,
  caption,
  card,
  EVENT_BODY,
  eventPage,
  group,
  INNER,
  itemCell,
  look,
  picture,
  playerHead,
  resourceItem,
  row,
  rows,
  share,
  skin,
  text,
} from '../../../component';

const [ROOM_HEIGHT, GOODS_HEIGHT, DETAIL_HEIGHT] = [330, 116, 252];
/** Tops of the cart's caption, of the goods in it, and of the chosen one's details. */
const CART_TOP = EVENT_BODY + ROOM_HEIGHT + 8;
const GOODS_TOP = CART_TOP + 28;
const DETAIL_TOP = GOODS_TOP + GOODS_HEIGHT;
const half = INNER / 2;
const SIDE = share(6, INNER, 8);

const goods: NodeSpec = {
  name: 'liveGoods',
  size: [SIDE, GOODS_HEIGHT],
  parts: [use(ActViewLiveStreamComp)],
  children: [
    group('goodsFace', { size: [SIDE, SIDE] }, [
      picture('goodsGlow', 'kit/glow_gold', { size: [150, 150], active: false }),
      itemCell('goodsItem', { side: SIDE }),
      skin('goodsTag', 'tag_6', {
        size: [64, 32],
        x: 32 - SIDE / 2,
        y: SIDE / 2 - 4,
        active: false,
        children: [
          caption('goodsDiscount', '', {
            size: [58, 28],
            fontSize: 20,
            outline: false,
            color: look.paper,
          }),
        ],
      }),
      picture('img_get', 'kit/tick', { size: [54, 54], active: false }),
    ]),
  ],
};

const tag = (name: string, words: string, y: number): NodeSpec =>
  skin(name, 'pill', {
    size: [128, 34],
    x: 78 - half,
    y,
    children: [text(`${name}Words`, words, { size: [114, 28], fontSize: 20, color: '#ffe9a8' })],
  });

/** One of the two bubbles in which purchases of other players rise. */
const bubble = (side: 0 | 1, x: number): NodeSpec =>
  skin(`bubble${side}`, 'pill', {
    size: [380, 36],
    x,
    opacity: 0,
    children: [text(`bubbleWords${side}`, '', { size: [362, 30], fontSize: 20, color: '#ffffff' })],
  });

export default eventPage('ActViewLiveStream', [
  skin('liveRoom', 'stage', {
    size: [INNER, ROOM_HEIGHT],
    top: EVENT_BODY,
    center: [0, undefined],
    children: [
      picture('platform', 'kit/platform', { size: [230, 58], x: -70, y: -96 }),
      { name: 'streamer', x: -70, y: -88, scale: 0.42, parts: [use(RoleSpine)] },
      tag('tagStar', '带货达人', 120),
      tag('tagExpert', '技术主播', 78),
      skin('introBubble', 'speech', {
        size: [270, 92],
        x: half - 150,
        y: 104,
        children: [text('introLine', '', { size: [246, 74], fontSize: 22, lineHeight: 28 })],
      }),
      card('featuredCard', { size: [164, 176], x: half - 96, y: -42 }, [
        text('featuredWords', '讲解中', { size: [130, 30], y: 68, fontSize: 22, color: look.lack }),
        picture('redPoint', 'kit/dot', { size: [18, 18], x: -64, y: 68 }),
        itemCell('featuredItem', { side: 84, y: 6, tappable: true }),
        resourceItem('featuredPrice', { x: 6, y: -62, size: [124, 38] }),
      ]),
      rows('playerHeadList', {
        size: [290, 52],
        x: 158 - half,
        y: 30 - ROOM_HEIGHT / 2,
        horizontal: true,
        gap: 6,
        cell: playerHead('viewerHead', { size: [50, 50] }),
      }),
      group('gp_pop', { size: [INNER, 40], y: -90, parts: [use(LiveStreamRecordBubbleMgr)] }, [
        bubble(0, 200 - half),
        bubble(1, 212 - half),
      ]),
      { name: 'gp_spine', y: 10, scale: 1.6, parts: [use(GameSpine)] },
    ],
  }),
  row('cart', { size: [INNER, 30], top: CART_TOP, center: [0, undefined], gap: 6 }, [
    picture('cartIcon', 'icon/shopping-cart', { size: [28, 28] }),
    text('cartWords', '小黄车', { fontSize: 22, color: look.quiet }),
  ]),
  rows('goodsList', {
    cell: goods,
    size: [INNER, GOODS_HEIGHT],
    top: GOODS_TOP,
    center: [0, undefined],
    horizontal: true,
    gap: 8,
  }),
  card(
    'goodsDetail',
    {
      size: [INNER, DETAIL_HEIGHT],
      top: DETAIL_TOP,
      center: [0, undefined],
    },
    [
      itemCell('chosenItem', { side: 112, x: 76 - half, y: 52, tappable: true }),
      text('lb_name', '', {
        size: [300, 42],
        x: 150 - half,
        y: 90,
        align: 'left',
        fontSize: 30,
      }),
      text('genuineWords', '【官方正品保证】', {
        size: [300, 32],
        x: 150 - half,
        y: 52,
        align: 'left',
        fontSize: 22,
        color: look.gain,
      }),
      text('lb_limit', '', {
        size: [300, 32],
        x: 150 - half,
        y: 16,
        align: 'left',
        fontSize: 22,
        color: look.quiet,
      }),
      text('priceWords', '特惠价：', {
        size: [130, 32],
        x: half - 88,
        y: 92,
        fontSize: 22,
        color: look.quiet,
      }),
      resourceItem('resourceBar', { x: half - 96, y: 48, size: [160, 46] }),
      button('btn_refresh', '礼物', {
        size: [180, 92],
        x: 108 - half,
        y: -66,
        icon: 'icon/wrapped-gift',
        fontSize: 28,
      }),
      button('btn_ope', '购 买', {
        kind: 'gold',
        size: [370, 92],
        x: 104,
        y: -66,
        fontSize: 36,
      }),
    ],
  ),
  text('liveNotice', '欢迎来到直播间，本直播间经官方授权，所卖物品均为正品，品质保证，价格实惠，值得入手。', {
    size: [INNER - 16, 56],
    top: DETAIL_TOP + DETAIL_HEIGHT + 12,
    center: [0, undefined],
    fontSize: 20,
    lineHeight: 26,
    color: look.quiet,
  }),
]);
