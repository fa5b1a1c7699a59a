import { group, model, panel, picture, pressable, text } from '../../../../component';

const PACKET_SIZE = [300, 388] as const;

export default panel('ActView350RewardView', { title: '新春红包', size: [600, 800] }, [
  text('wish1', '恭喜您获得', { size: [500, 40], y: 296, fontSize: 30 }),
  picture('rays', 'kit/glow_gold', { size: [560, 560], y: 46 }),
  group('packetLocked', { size: PACKET_SIZE, y: 56 }, [
    picture('packetFace', 'kit/packet', { size: PACKET_SIZE }),
    picture('packetLock', 'kit/lock', { size: [72, 72], y: 118 }),
    {
      name: 'btn_open',
      size: [132, 140],
      y: -30,
      parts: pressable(),
      children: [
        picture('openDisc', 'kit/round_gold', { size: [128, 134] }),
        // The trailing space gives this word a translation of its own: on a switch it means "on".
        text('openWord', '开 ', { size: [92, 76], y: 4, fontSize: 56 }),
      ],
    },
  ]),
  model('openingEffect', '', { size: [420, 420], y: 56, active: false }),
  text('wish2', '祝您', { size: [400, 40], y: -206, fontSize: 28 }),
  text('wish3', '好运连连', { size: [460, 72], y: -260, fontSize: 52 }),
]);
