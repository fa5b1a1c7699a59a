import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { RedPacket } from '#module/welfare/items/RedPacket';
import {
  caption,
  EVENT_BODY,
  eventPage,
  group,
  INNER,
  look,
  model,
  picture,
  pressable,
  row,
  skin,
  text,
} from '../../../../component';

const [WIDTH, HEIGHT] = [136, 176];
/** Number of days of the longest festival. */
const PACKET_COUNT = 7;
const STAGE_HEIGHT = 248;

const packet = (place: number): NodeSpec => ({
  name: `packet${place}`,
  size: [WIDTH, HEIGHT],
  parts: [use(RedPacket), ...pressable()],
  children: [
    model('packetEffect', '', { size: [WIDTH + 60, HEIGHT + 60] }),
    picture('packetBg', '', { size: [WIDTH, HEIGHT] }),
    text('packetDay', '', { size: [WIDTH - 20, 34], y: 62, fontSize: 24 }),
    picture('packetIcon', '', { size: [64, 64], y: -12 }),
    text('packetNum', '', { size: [WIDTH - 20, 34], y: -60, fontSize: 26 }),
    group('packetWishes', { size: [WIDTH, 40], y: -58, active: false }, [
      text('packetWish', '好运连连', { size: [WIDTH - 20, 34], fontSize: 22, color: '#c9713a' }),
    ]),
    picture('packetOpened', 'kit/tick', { size: [64, 64], y: -6, active: false }),
  ],
});

const words = { fontSize: 28, outline: 3 } as const;

export default eventPage(
  'ActView350',
  [
    skin('packetStage', 'stage', {
      size: [INNER, STAGE_HEIGHT],
      top: EVENT_BODY,
      center: [0, undefined],
      children: [
        picture('platform', 'kit/platform', { size: [240, 60], x: -180, y: -84 }),
        { name: 'heroDynamicModel', x: -180, y: -76, scale: 0.5, parts: [use(HeroDynamicModel)] },
        caption('packetWords1', '新春好礼@banner', {
          ...words,
          size: [300, 52],
          x: 140,
          y: 66,
          fontSize: 40,
        }),
        caption('packetWords2', '领不停', { ...words, size: [300, 44], x: 140, y: 18, color: look.gold }),
        caption('packetWords3', '每日额外发放红包', {
          ...words,
          size: [330, 40],
          x: 140,
          y: -32,
          fontSize: 26,
        }),
        row('packetWords', { size: [330, 40], x: 140, y: -70, gap: 4 }, [
          caption('packetWords4', '内含', { fontSize: 24 }),
          caption('packetWords5', '点券@packet', { fontSize: 24, color: look.gold }),
          caption('packetWords6', '奖励 ', { fontSize: 24 }),
        ]),
      ],
    }),
    group(
      'gp_content',
      {
        size: [3 * WIDTH + 80, 3 * HEIGHT + 48],
        top: EVENT_BODY + STAGE_HEIGHT + 24,
        center: [0, undefined],
        layout: { type: 3, spacingX: 40, spacingY: 16, justify: 2 },
      },
      Array.from({ length: PACKET_COUNT }, (_, i) => packet(i + 1)),
    ),
  ],
  undefined,
  '剩余时间:',
);
