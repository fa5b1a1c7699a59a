/*
 * Lays out the page of the crystal tower as plain node data: a score card with the next reward at
 * the top, and below it a scrolling list whose rows are stamped from `crystal`. `page` builds the
 * normal content first; the default export then appends a dark scene for breaking a crystal, a
 * centred `drift_parent` and a full-size `block_panel`. The dark scene and `block_panel` start
 * inactive, so code has to switch them on. Texts and several pictures are empty here and wait for
 * code to fill them by node name.
 */
import { GrayEffect } from '#engine/effects/GrayEffect';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { CrystalTowerListItem } from '#module/crystal_tower/view/CrystalTowerListItem';
import {
  button,
  fill,
  group,
  INNER,
  look,
  model,
  page,
  picture,
  pressable,
  richText,
  rows,
  scroll,
  skin,
  text,
  valueBar,
} from '../../../component';

/**
 * Shared by the row and its ground, so that the card fills exactly the area that the list
 * reserves.
 */
const ROW_SIZE = [INNER, 136] as const;
/**
 * Positions count from the row's centre, so `148 - INNER / 2` means 148 from its left edge. The
 * picture is 108 wide around 76 and ends at 130, which leaves 18 before the text.
 */
const TEXT_LEFT = 148 - INNER / 2;

/**
 * Name and number share a line: the name takes 148 to 334 from the left edge, and the number,
 * aligned right at 148 + 270 = 418, starts at 338. A wider name would run into the number.
 */
const crystal: NodeSpec = {
  name: 'crystal',
  size: ROW_SIZE,
  parts: [use(CrystalTowerListItem)],
  children: [
    skin('crystalGround', 'card', { ...fill(), size: ROW_SIZE }),
    picture('crystalLight', 'kit/glow', { size: [170, 170], x: 76 - INNER / 2, opacity: 170 }),
    picture('crystalPicture', '', { size: [108, 108], x: 76 - INNER / 2, parts: [use(GrayEffect)] }),
    text('crystalName', '', {
      size: [186, 36],
      x: TEXT_LEFT,
      y: 30,
      align: 'left',
      fontSize: 26,
    }),
    text('crystalNum', '', {
      size: [80, 34],
      x: TEXT_LEFT + 270,
      y: 30,
      align: 'right',
      fontSize: 26,
    }),
    text('crystalDesc', '', {
      size: [270, 56],
      x: TEXT_LEFT,
      y: -22,
      align: 'left',
      fontSize: 20,
      color: look.quiet,
    }),
    button('open_btn', '', {
      kind: 'green',
      size: [160, 84],
      right: 16,
      center: [undefined, 0],
      fontSize: 26,
    }),
  ],
};

/** The next reward for the score. It shakes while it can be claimed. */
const gift = (): NodeSpec => {
  // Kept in a constant because the same node object serves twice, as a child of the face and as
  // the target of `link`. A second `picture` call would make a node that is not in the tree.
  const icon = picture('icon', '', { size: [76, 76], y: 2 });
  // The button part comes first in the list, and its `settings` are replaced below to hold the
  // link to the icon. The remaining parts pass through unchanged.
  const [press, ...others] = pressable(CommonButtonComponent);
  return group(
    'exchange_btn',
    {
      size: [108, 112],
      x: 236,
      parts: [{ ...press, settings: { icon: link(icon, GameSprite) } }, ...others],
    },
    [
      group('exchange_face', {}, [skin('giftGround', 'entry', { size: [100, 104] }), icon]),
      picture('bouns_red_point', 'kit/dot', { x: 44, y: 44, active: false }),
    ],
  );
};

/**
 * Starts at 72 and is 148 high, so it ends at 220, 8 above the top of the scroll area at 228.
 * Change these numbers together.
 */
const score = skin('scoreCard', 'card', {
  color: '#6b4a30',
  top: 72,
  center: [0, undefined],
  size: [INNER, 148],
  children: [
    model('collectEffect', 'resources/spine/newui/ui_tujian_01/ui_tujian_01', { x: -245, active: false }),
    picture('dirft_obj', 'icon/crystal-ball', { size: [84, 84], x: -245 }),
    valueBar('bonus_points_pro_bar', { kind: 'gold', size: [340, 36], x: -12, y: 22 }),
    richText('difference_count_lb', '', { x: -12, y: -28, fontSize: 22, maxWidth: 350, align: 'center' }),
    gift(),
  ],
});

/**
 * The list is 16 wider than its rows, 8 on either side. It starts with height 0, hugs its rows and
 * is anchored at its top, so that it grows downwards as rows are added.
 */
const made = page('crystal_tower_main_view', '水 晶', { scene: 'night' }, [
  score,
  scroll(
    'crystal_scroll',
    { top: 228, bottom: 24, center: [0, undefined], size: [INNER + 16, 760] },
    rows('crystal_list', {
      cell: crystal,
      anchor: [0.5, 1],
      size: [INNER + 16, 0],
      gap: 12,
      padding: [8, 0, 8, 0],
      hugs: true,
    }),
  ),
]);

/** Distance by which the dark ground reaches beyond the page on either side, for wide windows. */
const OVERHANG = 1600;

/** The dark ground on which a miner breaks a crystal. */
const dark = skin('beat_crystal_panel', 'veil', {
  ...fill([0, -OVERHANG, 0, -OVERHANG]),
  color: '#0e1422',
  active: false,
  parts: [use(BlockInputEvents)],
  children: [
    group('rock', { center: [0, 40] }, [
      picture('rays', 'kit/rays', { size: [1300, 1300], color: '#ffe9a8', opacity: 70 }),
      picture('glow', 'kit/glow_gold', { size: [620, 620] }),
      model('beat_crystal_model', '', { y: -170, x: -70 }),
      model('beat_miner_model', 'crystal_tower/spine/kuanggong_01/kuanggong_01', { x: 180, y: -176 }),
    ]),
  ],
});

/**
 * The layers come after the page's own children, so that they lie over score and list, with
 * `block_panel` last. They are added outside of `page`, as direct children of the root.
 */
export default {
  ...made,
  children: [
    ...(made.children ?? []),
    dark,
    group('drift_parent', { center: [0, 0] }),
    group('block_panel', { ...fill(), active: false, parts: [use(BlockInputEvents)] }),
  ],
};
