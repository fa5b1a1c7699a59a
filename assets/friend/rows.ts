import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type ComponentSpec, link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { FriendCanItemComponent } from '#module/friend/items/FriendCanItemComponent';
import { FriendViewItemComponent } from '#module/friend/items/FriendViewItemComponent';
import { button, group, look, nameTag, picture, playerHead, richText, row, skin, text } from '../component';

/** Width of the rows, beside the panel's bookmarks. */
export const WIDTH = 576;
const HALF_WIDTH = WIDTH / 2;
const [ROW_HEIGHT, CAN_ROW_HEIGHT] = [120, 136];

/** A button with a heart and a word on a pale plate. */
function heartButton(name: string, place: { x: number; size: readonly [number, number] }): NodeSpec {
  const { size } = place;
  const ground = skin('heartGround', 'entry', { size });
  const arrow = picture('img_jiantou', 'kit/arrow_up', { size: [20, 20], x: 10, y: -16 });
  const icon = picture('icon', '', { size: [40, 40], children: [arrow] });
  const label = text('label', '', { fontSize: 24, outline: 2.5 });
  const settings = {
    spriteBg: link(ground, GameSprite),
    icon: link(icon, GameSprite),
    label: link(label, Label),
  };
  const parts: ComponentSpec[] = [
    use(CommonButtonComponent, settings as Partial<CommonButtonComponent>),
    use(BlockInputEvents),
  ];
  // The row centres the heart when the label is hidden.
  return { name, ...place, parts, children: [ground, row('gift', { size, y: 2, gap: 8 }, [icon, label])] };
}

/** A friend, with the button that sends a gift, a player who asks to become one, or a recommended player. */
export const friendRow = (): NodeSpec => ({
  name: 'friendRow',
  size: [WIDTH, ROW_HEIGHT],
  parts: [use(FriendViewItemComponent)],
  children: [
    skin('img_bg', 'card', { size: [WIDTH, ROW_HEIGHT] }),
    playerHead('playerHeadNode', { size: [88, 88], x: 60 - HALF_WIDTH }),
    nameTag('lb_name', { x: 114 - HALF_WIDTH, y: 34 }),
    row(
      'state',
      { x: 116 - HALF_WIDTH, y: 1, anchor: [0, 0.5], size: [240, 30], gap: 14, justify: 'start' },
      [text('lb_online', '', { fontSize: 20 }), text('lb_risk', '', { fontSize: 20, color: look.quiet })],
    ),
    text('lb_fightCap', '', {
      align: 'left',
      x: 116 - HALF_WIDTH,
      y: -31,
      size: [236, 28],
      fontSize: 20,
      color: look.quiet,
    }),
    group('gp_friend', {}, [heartButton('btn_gift', { size: [132, 80], x: HALF_WIDTH - 82 })]),
    group('gp_apply', {}, [
      button('btn_refuse', '忽略', { size: [96, 80], x: HALF_WIDTH - 168, kind: 'coral', fontSize: 24 }),
      button('btn_agree', '同意', { size: [96, 80], x: HALF_WIDTH - 64, kind: 'green', fontSize: 24 }),
    ]),
    group('gp_recomend', {}, [
      button('btn_apply', '加好友', { size: [136, 80], x: HALF_WIDTH - 84, kind: 'blue', fontSize: 24 }),
    ]),
  ],
});

/** A can, and the player who holds it. */
export const canRow = (): NodeSpec => ({
  name: 'canRow',
  size: [WIDTH, CAN_ROW_HEIGHT],
  parts: [use(FriendCanItemComponent)],
  children: [
    skin('img_bg', 'card', { size: [WIDTH, CAN_ROW_HEIGHT] }),
    skin('can_bg', 'cell_2', { size: [100, 100], x: 64 - HALF_WIDTH }),
    picture('can_img', '', { size: [69, 80], x: 64 - HALF_WIDTH, y: 1 }),
    nameTag('lb_name', { x: 128 - HALF_WIDTH, y: 40 }),
    picture('img_keeper', '', { size: [26, 26], x: 142 - HALF_WIDTH, y: 1 }),
    text('can_playerName', '', { align: 'left', x: 160 - HALF_WIDTH, y: 1, size: [244, 30], fontSize: 22 }),
    text('lb_fightCap', '', {
      align: 'right',
      x: HALF_WIDTH - 158,
      y: 40,
      size: [138, 28],
      fontSize: 18,
      color: look.quiet,
    }),
    richText('lb_canTime', '', { align: 'left', x: 128 - HALF_WIDTH, y: -38, fontSize: 22 }),
    button('btn_capture', '', {
      size: [136, 80],
      x: HALF_WIDTH - 82,
      kind: 'gold',
      small: true,
      fontSize: 26,
    }),
  ],
});
