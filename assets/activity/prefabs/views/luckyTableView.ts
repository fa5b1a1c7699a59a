import { type NodeSpec, use } from '#engine/prefab/build';
import { LuckyTableItemComp } from '#module/boards/items/LuckyTableItemComp';
import { TrackArrow } from '#module/boards/items/TrackArrow';
import {
  BOARD_FOOT,
  boardPage,
  caption,
  clockPill,
  drawButtons,
  group,
  itemCell,
  layer,
  picture,
  skin,
  skipSwitch,
  text,
} from '../../../component';

const cell: NodeSpec = {
  name: 'prizeCell',
  size: [148, 150],
  parts: [use(LuckyTableItemComp)],
  children: [
    skin('prizeGround', 'card_light', { size: [148, 150] }),
    skin('prizeGold', 'card_gold', { size: [148, 150], active: false }),
    itemCell('prize', { side: 108, tappable: true }),
  ],
};

const arrow: NodeSpec = {
  name: 'trackArrow',
  parts: [use(TrackArrow)],
  children: [picture('arrowPicture', '', { size: [30, 26] })],
};

const TRACK_Y = 84;

export default boardPage('luckyTableView', 'autumn', [
  group('raceBoard', { y: -56 }, [
    picture('track', 'thing/race_track', { size: [396, 416], y: TRACK_Y }),
    layer('arrowParent', arrow),
    layer('reward_parent', cell),
    group('costClickNode', { size: [190, 210], y: TRACK_Y }, [
      text('costCaption', '当前燃料', { size: [180, 32], y: 66, fontSize: 24 }),
      picture('costIcon', '', { size: [64, 64], y: 10 }),
      text('costHasNum', '0', { size: [180, 50], y: -54, fontSize: 42 }),
    ]),
    picture('car', 'thing/race_car', { size: [60, 98] }),
  ]),
  caption('fuelNote', '活动期间挂机会获得燃料', { size: [680, 32], bottom: BOARD_FOOT + 112, fontSize: 22 }),
  clockPill('lb_time', '活动倒计时：', { size: [360, 44], left: 16, bottom: BOARD_FOOT + 168 }),
  skipSwitch('toggle_skip', { right: 16, bottom: BOARD_FOOT + 150 }),
  drawButtons(['btnRun1', '跑一次'], ['btnRun10', '跑十次']),
]);
