import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ChampionDoubleFloorItemComp } from '#module/champion/items/ChampionDoubleFloorItemComp';
import { ChampionFloorItemComp } from '#module/champion/items/ChampionFloorItemComp';
import { STOREY_HEIGHT, TOWER_INTERVAL } from '#module/champion/towerPlan';
import { group, iconButton, lookButton, picture, skin, text } from '../component';

/** The tower's offset from the screen's centre, and its width. */
const [TOWER_X, TOWER_WIDTH] = [58, 560];
/** Height of a figure's feet above the storey's centre. */
const FEET_Y = 24 - STOREY_HEIGHT / 2;
const GRASS_COLORS = ['#8dd274', '#7bc85f'] as const;

const spark = (x: number, y: number, size: number) =>
  picture('spark', 'icon/sparkles', { x, y, size: [size, size] });

/** The roof with the tower's chest, which shines while it can be opened. */
const roof = group('topFloorImg', { x: TOWER_X, size: [TOWER_WIDTH, STOREY_HEIGHT] }, [
  group('boxEffect1', { y: 69, active: false }, [
    picture('rays', 'kit/rays', { size: [1500, 1500], color: '#ffe9a8', opacity: 140 }),
    picture('glow', 'kit/glow_gold', { size: [430, 430] }),
    spark(-146, 70, 62),
    spark(152, 110, 46),
  ]),
  picture('battlements', 'thing/tower_roof', { y: -6 }),
  {
    ...iconButton('rewardBox', 'kit/glow', { y: 69, size: [190, 190] }),
    parts: [use(GameButton)],
    children: [picture('rewardBoxImg', 'thing/chest', { size: [190, 190] })],
  },
]);

/** The tower's foot with its door, on a meadow wider than any window. */
const ground = group('bottomFloorImg', { x: TOWER_X }, [
  picture('meadowEdge', 'kit/veil', { y: -82, size: [6000, 16], color: GRASS_COLORS[0] }),
  picture('meadow', 'kit/veil', { y: -590, size: [6000, 1000], color: GRASS_COLORS[1] }),
  picture('foot', 'thing/tower_foot'),
]);

const storey = group('storey', { size: [720, STOREY_HEIGHT] }, [
  skin('floorIcon', 'room_next', { x: TOWER_X, size: [TOWER_WIDTH, STOREY_HEIGHT] }),
  picture('here', 'kit/glow', { x: TOWER_X, y: 6, size: [470, 230], opacity: 190 }),
  skin('namePlate', 'card_light', { x: TOWER_X - 160, y: 78, size: [140, 46] }),
  text('titleName', '', { x: TOWER_X - 160, y: 79, size: [120, 38], fontSize: 26 }),
  picture('passedMark', 'kit/tick', { x: TOWER_X - 92, y: 104, size: [32, 32] }),
  skin('powerPlate', 'pill', { x: TOWER_X + 18, y: 78, size: [196, 40] }),
  text('fightNum', '', { x: TOWER_X + 18, y: 78, size: [176, 34], fontSize: 22 }),
  lookButton('previewBtn', { x: 254, y: 74 }),
  { name: 'modelNode', x: 170, y: FEET_Y, parts: [use(HeroDynamicModel)] },
]);

const cell = (name: string, x = 0): NodeSpec => ({
  name,
  x,
  size: [720, STOREY_HEIGHT],
  parts: [use(ChampionFloorItemComp)],
  children: [ground, storey, roof],
});

/** A storey of the tower, and beside it the storey of the next tower at the same height. */
export const towerRow: NodeSpec = {
  name: 'towerRow',
  size: [720, STOREY_HEIGHT],
  parts: [use(ChampionDoubleFloorItemComp)],
  children: [cell('floor1'), cell('floor2', TOWER_INTERVAL)],
};
