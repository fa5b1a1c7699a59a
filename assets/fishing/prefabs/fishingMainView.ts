import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { CoverWindow } from '#engine/layout/CoverWindow';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { AnglerComponent } from '#module/fishing/component/AnglerComponent';
import { AnglerLevel } from '#module/fishing/component/AnglerLevel';
import { BaitTin } from '#module/fishing/component/BaitTin';
import { DebugLineItem } from '#module/fishing/component/DebugLineItem';
import { FishItemTweenComponent } from '#module/fishing/component/FishItemTweenComponent';
import { FishingDebugPanel } from '#module/fishing/component/FishingDebugPanel';
import { FishingPower } from '#module/fishing/component/FishingPower';
import { FishModelComponent } from '#module/fishing/component/FishModelComponent';
import {
  button,
  caption,
  closeButton,
  entrance,
  group,
  helpButton,
  iconButton,
  look,
  model,
  picture,
  pressable,
  resourceBar,
  richText,
  screen,
  skin,
  text,
  valueBar,
  wideList,
} from '../../component';
import { gearSlot } from '../kit/gearSlot';

const light = '#ffffff';

/** The picture of the lake, which covers any window. */
const ground = picture('groundBg', '', {
  size: [1280, 1600],
  parts: [use(CoverWindow, { width: 1280, height: 1600 }), use(BlockInputEvents)],
});

/** The area of the water, from the far bank to the shore, as wide as the widest windows. */
const WATER = { y: -130, size: [2600, 740] } as const;

/** A button that doesn't shrink while it is pressed. */
const stillButton = use(GameButton, { Scale: 1 });

const water = group('fishingNode', { ...WATER, parts: [stillButton, use(BlockInputEvents)] }, [
  group('angler', { y: -WATER.y, size: [0, 0], parts: [use(AnglerComponent)] }, [
    model('rodSpine', 'fishing/spine/common_diaoyu_01/common_diaoyu_01', {
      animation: 'daiji',
      children: [model('attached_fish', '', { y: -58, scale: 0.46, parts: [use(FishModelComponent)] })],
    }),
    richText(
      'lbl_toast',
      '<outline color=black width=3>点击<color=#ffe698>"空白水域"</color>开始钓鱼</outline>',
      { y: -404, fontSize: 26, color: light },
    ),
  ]),
]);

const level = skin('btn_fishlevel', 'pill', {
  top: 20,
  center: [0, undefined],
  size: [380, 68],
  parts: [...pressable(), use(AnglerLevel)],
  children: [
    picture('levelMedal', 'icon/sports-medal', { size: [52, 52], x: -158 }),
    text('lb_level', '', { x: -64, size: [124, 60], fontSize: 21, lineHeight: 27, color: light }),
    valueBar('expBar', { kind: 'gold', x: 92, size: [172, 28] }),
    model('sp_huode', '', { x: 92, active: false }),
  ],
});

const power = group('power', { x: -260, y: 414, size: [150, 42], parts: [use(FishingPower)] }, [
  skin('powerPill', 'pill', { size: [150, 42] }),
  picture('powerIcon', '', { size: [44, 44], x: -69 }),
  text('lb_power', '', { x: -3, size: [88, 32], color: light }),
  iconButton('buttonAddPower', 'kit/plus', { x: 69 }),
  group('powerTime', { y: -40, size: [150, 34], active: false }, [
    caption('lb_power_count', '', { size: [150, 32], fontSize: 22 }),
  ]),
]);

const coin = picture('coin', '', { size: [80, 80], active: false });
const gain = caption('gainNum', '', { fontSize: 30, color: look.gold, outline: 3 });
const badge = group('gainBadge', { x: -136, y: 470, scale: 0 }, [gain]);
const coins = group('coins', { size: [0, 0] }, [coin]);

/** The coins that fly from a catch into their counter, and the amount that they add. */
const top = group(
  'top',
  {
    size: [0, 0],
    parts: [
      use(FishItemTweenComponent, {
        layer: link(coins),
        item: link(coin),
        iconAdd: link(badge),
        iconAdd_label: link(gain, Label),
      }),
    ],
  },
  [coins, badge],
);

const slot = (name: string, place: number) => gearSlot(name, { x: -186 + 92 * place, parts: pressable() });

const tackle = group('equipPanel', { x: 86, y: 635, size: [482, 114] }, [
  skin('node_equip_content', 'card_dark', {
    size: [482, 114],
    parts: [use(BlockInputEvents)],
    children: [
      slot('fishingEquip_rod', 0),
      slot('fishingEquip_hook', 1),
      slot('fishingEquip_line', 2),
      slot('fishingEquip_float', 3),
      group('btn_all_attr', { x: 188, size: [92, 100], parts: pressable() }, [
        picture('attrIcon', 'icon/clipboard', { size: [48, 48], y: 14 }),
        caption('attrWords', '总属性', { size: [92, 32], y: -28, fontSize: 21 }),
      ]),
    ],
  }),
  group('btn_open_equip', { x: -86, y: -112, size: [116, 80], parts: pressable() }, [
    skin('equipTab', 'pill', { size: [104, 46] }),
    picture('equipTabIcon', 'icon/fishing-pole', { size: [32, 32], x: -22 }),
    picture('equipArrow', 'kit/arrow_left', { size: [17, 25], x: 24, angle: -270 }),
  ]),
]);

const orders = group('node_task', { x: 246, y: 268, size: [228, 96] }, [
  group('btn_open_task', { x: -130, size: [80, 96], parts: pressable() }, [
    skin('taskTab', 'card_dark', { x: 12, size: [76, 64] }),
    picture('taskArrow', 'kit/arrow_right', { size: [17, 25], x: -6 }),
  ]),
  skin('node_task_content', 'card_light', {
    size: [228, 96],
    parts: pressable(),
    children: [
      picture('taskIcon', 'icon/clipboard', { size: [54, 54], x: -66 }),
      text('taskWords', '订单', { x: 34, size: [110, 44], fontSize: 28 }),
      picture('taskDot', 'kit/dot', { x: 74, y: 36 }),
    ],
  }),
]);

const way = (name: string, words: string, icon: string, place: number): NodeSpec => {
  const made = entrance(name, words, icon, { form: 'shelf', x: -278 + 109 * place });
  // Code adds red dots to this node.
  const corner = group('rp_parent', { size: [0, 0] });
  return { ...made, children: [...(made.children ?? []), corner] };
};

/** The bait tin with the tip on its left. The anchor is the tin's centre. */
const BAIT = { x: 252, y: 30, size: [220, 176], anchor: [0.7, 0.5] } as const;

const tank = way('fishingBox', '鱼缸', 'thing/fish_bowl', 0);

const shelf = skin('shelf', 'card', {
  bottom: 20,
  center: [0, undefined],
  size: [688, 108],
  parts: [use(BlockInputEvents)],
  children: [
    { ...tank, children: [...(tank.children ?? []), picture('boxDot', 'kit/dot', { x: 30, y: 38 })] },
    way('btn_handbook', '图鉴', 'icon/open-book', 1),
    way('btn_group', '海岛', 'icon/desert-island', 2),
    way('btn_shop', '商店', 'icon/shopping-cart', 3),
    group('fishingBait', { ...BAIT, parts: [...pressable(), use(BaitTin)] }, [
      text('baitTip', '点击更换鱼饵', {
        x: -110,
        y: -30,
        size: [88, 84],
        fontSize: 20,
        lineHeight: 25,
        color: look.quiet,
      }),
      picture('baitTin', 'thing/bait_tin', { size: [118, 118], y: 18 }),
      picture('baitFrame', '', { size: [46, 46], y: -6 }),
      picture('baitIcon', '', { size: [34, 34], y: -6 }),
      skin('baitPill', 'pill', {
        y: -58,
        size: [112, 38],
        children: [text('lb_bait', '', { size: [92, 30], fontSize: 24, color: light })],
      }),
    ]),
  ],
});

/** The buttons of automatic fishing, beside the raft and above the shelf. */
const auto = group('autoPlace', { bottom: 206, center: [286, undefined], size: [110, 124] }, [
  group('btn_host', { size: [110, 124], parts: pressable() }, [
    picture('hostRound', 'kit/round', { size: [84, 88], y: 16 }),
    picture('hostFace', 'icon/otter', { size: [56, 56], y: 19 }),
    caption('hostWords', '托管', { size: [110, 34], y: -42, fontSize: 24, outline: 3 }),
  ]),
  iconButton('btn_host_set', 'kit/round', {
    y: 104,
    pictureSize: [54, 56],
    children: [picture('hostGear', 'icon/gear', { size: [32, 32], y: 2 })],
  }),
]);

const debugButton = (name: string, words: string, place: number) =>
  button(name, words, {
    small: true,
    size: [176, 60],
    fontSize: 20,
    x: [-190, 0, 190][place % 3],
    y: -200 - 84 * Math.floor(place / 3),
  });

/** Tools for testers. */
const debug = skin('debug_panel', 'card_dark', {
  y: 40,
  size: [620, 660],
  active: false,
  parts: [use(BlockInputEvents), use(FishingDebugPanel)],
  children: [
    picture('debugGround', 'kit/veil', { size: [600, 640], color: '#17202c', opacity: 225 }),
    text('debugTitle', '调试面板', { y: 292, fontSize: 28, color: light }),
    wideList('debugList', {
      cell: {
        name: 'debugLine',
        size: [560, 44],
        parts: [use(DebugLineItem)],
        children: [text('debugText', '', { left: 0, size: [560, 40], fontSize: 18, align: 'left' })],
      },
      top: 66,
      bottom: 220,
    }),
    debugButton('btn_debug_model', 'debug模式', 0),
    debugButton('btn_debug_quick_fish', '快速10连钓', 1),
    debugButton('btn_debug_clean', '清屏', 2),
    debugButton('btn_debug_add', '加升级道具', 3),
    debugButton('btn_debug_tujian', '鱼类图鉴', 4),
  ],
});

export default screen(
  'fishingMainView',
  [ground, water],
  [
    skin('gp_host_work', 'bubble', {
      x: -262,
      y: -60,
      size: [150, 66],
      active: false,
      children: [text('workWords', '工作中', { y: 5, size: [120, 34] })],
    }),
    // Tied to the window's upper edge like `sky2`, so that coins hit their counter in every window.
    group('sky', { top: 0, center: [0, undefined], size: [720, 1280] }, [
      tackle,
      resourceBar('resourceBar', { x: -260, y: 470, size: [150, 52], justify: 'center' }),
      power,
      group('actTime', { x: -230, y: 334, size: [250, 34], active: false }, [
        caption('actTimeWords', '活动倒计时：', { x: -46, size: [130, 30], fontSize: 20 }),
        caption('lb_time', '', { x: 80, size: [120, 30], fontSize: 20 }),
      ]),
    ]),
    orders,
    auto,
    shelf,
    level,
    helpButton('btn_help', { top: 18, left: 20 }),
    closeButton('backBtn', { top: 16, right: 16 }),
    iconButton('btn_debug', 'kit/round', {
      top: 440,
      right: 18,
      pictureSize: [54, 56],
      children: [picture('debugIcon', 'icon/beetle', { size: [32, 32] })],
    }),
    group('sky2', { top: 0, center: [0, undefined], size: [720, 1280] }, [top]),
    model('sp_levelup', '', { y: 60, opacity: 0 }),
    debug,
  ],
);
