import { type NodeSpec, use } from '#engine/prefab/build';
import { MasterCard } from '#module/player/items/MasterCard';
import { button, card, group, INNER, look, picture, playerHead, row, skin, text } from '../component';

const MASTER_WIDTH = 400;

/** The master of a player who is a pet, and a button named by `words`. */
export function masterCard(words: string): NodeSpec {
  return card('masterCard', { size: [INNER, 128], parts: [use(MasterCard)] }, [
    group('gp_master', { size: [MASTER_WIDTH, 108], left: 16 }, [
      playerHead('playerHead_master', { size: [92, 92], left: 0 }),
      skin('img_petBg', 'tag_5', {
        size: [76, 34],
        left: 106,
        top: 12,
        children: [text('lb_petType', '主人', { size: [66, 28], fontSize: 20, color: look.paper })],
      }),
      text('lb_masterName', '', { size: [206, 34], left: 192, top: 12, align: 'left' }),
      row('gp_devote', { size: [290, 36], left: 106, bottom: 12, justify: 'start', gap: 6 }, [
        text('lb_devoteDesc', '已上缴：', { fontSize: 22, color: look.quiet }),
        picture('img_devoteIcon', '', { size: [32, 32] }),
        text('lb_devote', '0', { fontSize: 22 }),
      ]),
    ]),
    text('lb_noMaster', '该玩家尚未拥有主人！', {
      size: [MASTER_WIDTH, 40],
      left: 20,
      align: 'left',
      color: look.quiet,
      active: false,
    }),
    button('btn_conquer', words, { size: [150, 80], right: 16, fontSize: 26 }),
  ]);
}
