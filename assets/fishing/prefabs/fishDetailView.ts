/*
 * Presents one fish in a panel: a window of water with the moving fish, its head line and a ruler,
 * then type, size, description and what the fish brings. Children of the glass are placed from the
 * centre of the glass, the others from the centre of the panel. The node for taps is separate from
 * the model, so its area of 260 by 250 does not depend on the model loaded.
 */
import { use } from '#engine/prefab/build';
import { FishModelComponent } from '#module/fishing/component/FishModelComponent';
import {
  button,
  caption,
  group,
  look,
  model,
  panel,
  picture,
  pressable,
  row,
  skin,
  text,
} from '../../component';
import { lengthRuler } from '../kit/lengthRuler';
import { waterGlass } from '../kit/waterGlass';

/**
 * Style of the secondary words, shared by the type line and the price label.
 */
const quiet = { fontSize: 24, color: look.quiet } as const;
/** The place that both buttons share, as each catch can either be sold or go into the tank. */
const action = { kind: 'gold', size: [400, 104], fontSize: 36, y: -331 } as const;

/**
 * Sell and place buttons overlap completely, as do the price row and `tankGift` at y -214, so code
 * must show one of each pair. The ruler at -170 is 53 high and stays inside the glass, whose lower
 * edge is at -215.
 */
export default panel('fishDetailView', { size: [600, 836], at: [0, -60] }, [
  waterGlass('fishGlass', { y: 176, size: [544, 430] }, [
    picture('img_guang', 'kit/glow', { size: [440, 440], y: -16, opacity: 170 }),
    model('boxImg', '', { y: -16, scale: 0.62, opacity: 150 }),
    // A tap on the fish opens its description.
    group('fishTouch', { y: -14, size: [260, 250], parts: pressable() }, []),
    model('fishModel', '', { y: -14, parts: [use(FishModelComponent)] }),
    lengthRuler('ruler', { y: -170 }),
    row('fishHead', { y: 175, size: [520, 60], gap: 12 }, [
      picture('fishRateImg', '', { scale: 0.93 }),
      caption('fishName', '', { fontSize: 38, outline: 3 }),
    ]),
    model('fishNewImg', '', { x: -180, y: 112, angle: 7 }),
    skin('node_newRecord', 'tag_5', {
      x: 196,
      y: 112,
      size: [124, 52],
      angle: -6,
      children: [caption('recordWords', '新纪录', { size: [112, 40], fontSize: 28 })],
    }),
  ]),
  row('sizeLine', { y: -79, size: [544, 52], gap: 12 }, [
    text('lb_fish_type', '', quiet),
    text('lb_tag_desc', '', quiet),
    text('lb_size', '', { fontSize: 38 }),
  ]),
  text('fishDesc', '', { y: -146, size: [528, 64], fontSize: 25 }),
  row('node_sell_item', { y: -214, size: [400, 44], gap: 10 }, [
    text('priceWords', '价格:', quiet),
    picture('sellRewardIcon', '', { size: [38, 38] }),
    text('sellRewardNum', '', { fontSize: 32 }),
  ]),
  // Stands in the price's place for a fish that goes into the tank.
  text('tankGift', '', { y: -214, size: [528, 44], fontSize: 30, color: look.gain }),
  button('sellBtn', '出 售', action),
  button('placeBtn', '放入鱼缸', action),
]);
