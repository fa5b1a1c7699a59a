import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import {
  button,
  caption,
  checkBox,
  clip,
  group,
  look,
  model,
  picture,
  pressable,
  row,
  skin,
  text,
} from '../../component';
import { adviceCard } from './adviceCard';

const HEIGHT = 104;
/** Width of the four buttons that fit on the shelf. */
const BUTTONS_WIDTH = 448;
const BUTTONS_LEFT = 110;

/** The button with three gold points that opens the drawer. */
const more = (): NodeSpec =>
  skin('btn_left_bottom', 'card_light', {
    left: 12,
    bottom: 0,
    size: [92, HEIGHT],
    active: false,
    parts: pressable(),
    children: [
      row(
        'points',
        { size: [76, 20], y: 18, gap: 6 },
        [1, 2, 3].map((n) => skin(`point${n}`, 'btn_gold_small', { size: [18, 18] })),
      ),
      text('moreWords', '更多', { size: [84, 28], y: -29, fontSize: 21 }),
      picture('btn_left_bottom_red', 'kit/dot', { x: 32, y: 40, active: false }),
    ],
  });

/** The pot with the earnings of the adventure, which gather also while the player is away. */
const pot = (): NodeSpec =>
  group('btn_offline_reward', { bottom: -2, right: 16, size: [120, 132], parts: pressable() }, [
    group('img_icon_full', { y: 18, active: false }, [
      picture('potRays', 'kit/rays', { size: [260, 260], opacity: 150 }),
      picture('potGlow', 'kit/glow_gold', { size: [190, 190] }),
    ]),
    picture('pot', 'icon/honey-pot', { size: [84, 84], y: 16 }),
    model('sp_icon1', '', { y: 16 }),
    skin('potFull', 'tag_6', {
      size: [52, 36],
      x: 38,
      y: 54,
      angle: -8,
      active: false,
      children: [text('potFullWords', '满', { size: [46, 30], fontSize: 22, color: look.paper })],
    }),
    caption('lb_reward_cd', '', { size: [120, 30], y: -49, fontSize: 23 }),
  ]);

const record = (): NodeSpec => {
  const icon = picture('icon', 'hangup/ui/common_icon_luxiang', { size: [60, 60] });
  const time = caption('lb_recordTime', '', { size: [110, 28], y: -42, fontSize: 20 });
  return group(
    'btn_record',
    {
      bottom: 150,
      right: 36,
      size: [80, 80],
      active: false,
      parts: [use(CommonButtonComponent, { icon: link(icon, GameSprite), label: link(time, Label) })],
    },
    [icon, time],
  );
};

/** The buttons for daily use, at the foot of the home screen. */
export const shelf = (): NodeSpec =>
  group('shelf', { bottom: 140, center: [0, undefined], size: [720, HEIGHT] }, [
    // The chat's latest line. It comes first, so that the buttons' speech bubbles cover it.
    group('gp_chat', { left: 12, bottom: HEIGHT + 4, size: [472, 36] }),
    more(),
    skin('LEFT_BOTTOM_BG', 'card_light', {
      left: BUTTONS_LEFT,
      bottom: 0,
      size: [BUTTONS_WIDTH, HEIGHT],
      active: false,
      layout: { fitContent: true, paddingLeft: 4, paddingRight: 4 },
      children: [row('LEFT_BOTTOM', { size: [BUTTONS_WIDTH, HEIGHT], hugs: true, gap: 0 }, [])],
    }),
    clip(
      'drawer',
      { left: BUTTONS_LEFT, bottom: 0, size: [BUTTONS_WIDTH, HEIGHT], radius: 26, active: false },
      [
        skin('LEFT', 'card', {
          left: 0,
          size: [BUTTONS_WIDTH, HEIGHT],
          layout: { fitContent: true, paddingLeft: 4, paddingRight: 4 },
        }),
      ],
    ),
    adviceCard(HEIGHT + 4),
    pot(),
    record(),
    row('CENTER_BOTTOM', { bottom: 200, center: [0, undefined], size: [440, 100], hugs: true }, []),
    row('RIGHT_BOTTOM', { bottom: 200, right: 16, size: [110, 100], hugs: true }, []),
  ]);

/** Tools for testers. */
export const testers = (): NodeSpec =>
  group('gp_test', { bottom: 252, center: [96, undefined], size: [480, 80], active: false }, [
    button('btn_report', '打印战报', { small: true, x: -130, size: [180, 64] }),
    checkBox('btn_replay', '重复战斗', { x: 0, size: [220, 80] }),
  ]);
