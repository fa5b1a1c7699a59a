import { type NodeSpec, use } from '#engine/prefab/build';
import { DuelPlate } from '#module/guild_war/items/DuelPlate';
import { RouteButton } from '#module/guild_war/items/RouteButton';
import { GuildWarTowerPos, ROUTES, type RouteType } from '#module/guild_war/types/GuildWarType';
import {
  caption,
  group,
  iconButton,
  type Place,
  picture,
  playerHead,
  pressable,
  skin,
  text,
} from '../component';

type Point = readonly [x: number, y: number];

/** Place of each road's button, beside the tower of the player's guild. */
const BUTTON_PLACES: Readonly<Record<RouteType, Point>> = { 1: [-301, 6], 2: [-123, -142], 3: [105, -323] };
/** Place of each enemy tower, above which the estimated number of its teams shows. */
const ESTIMATE_PLACES: Readonly<Record<RouteType, Point>> = { 1: [-26, 272], 2: [90, 95], 3: [301, -37] };
/** Place of the plate with the heads and scores of each road's current fight. */
const DUEL_PLACES: Readonly<Record<RouteType, Point>> = { 1: [-217, 396], 2: [-58, 123], 3: [220, -134] };
const ROCKET_PLACE: Point = [291, -307];
const TOWER_HEIGHT = 86;

const point = ([x, y]: Point) => ({ x, y });
const blue = { color: '#a9dcff', fontSize: 30, size: [56, 36] } as const;
const red = { ...blue, color: '#ffb9ab' };

const roadButton = (route: RouteType): NodeSpec =>
  group(
    `format_btn_${route}`,
    {
      x: BUTTON_PLACES[route][0] + 10,
      y: BUTTON_PLACES[route][1],
      size: [112, 80],
      parts: pressable(RouteButton),
    },
    [
      skin('plate', 'btn_blue_small', { size: [112, 64] }),
      caption('num_lb', '', { size: [100, 26], y: 15, fontSize: 22 }),
      caption('words', '编辑队伍', { size: [100, 26], y: -10, fontSize: 20 }),
      picture('my_icon', 'guild_war/ui/ui_atlas/gj_icon_wode', { size: [72, 38], x: 88, opacity: 0 }),
    ],
  );

const head = (name: string, x: number) => playerHead(name, { size: [84, 84], scale: 58 / 84, x });
const star = (name: string, x: number) =>
  picture(name, 'icon/glowing-star', { size: [34, 34], x, y: 28, active: false });

const duelPlate = (route: RouteType): NodeSpec => {
  return skin(`fighting_score_info_${route}`, 'card_dark', {
    ...point(DUEL_PLACES[route]),
    size: [250, 80],
    opacity: 0,
    children: [
      head('head_l', -88),
      head('head_r', 88),
      star('res_icon_l', -64),
      star('res_icon_r', 112),
      caption('score_l', '', { ...blue, x: -30, y: 12 }),
      caption('score_r', '', { ...red, x: 30, y: 12 }),
      picture('jian_eff', 'icon/crossed-swords', { size: [32, 32], y: -20 }),
      picture('fighting_res', '', { size: [44, 30], y: -20, active: false }),
    ],
    parts: [use(DuelPlate)],
  });
};

const estimate = (route: RouteType): NodeSpec => {
  const [x, y] = ESTIMATE_PLACES[route];
  return skin(`lighting_about_${route}`, 'pill', {
    x,
    y: y + TOWER_HEIGHT,
    size: [132, 42],
    opacity: 0,
    children: [text('about_num_lb', '', { size: [112, 34], fontSize: 22, color: '#ffe9a8' })],
  });
};

const light = (route: RouteType): NodeSpec => {
  const [, [x, y]] = GuildWarTowerPos[route];
  return picture(`light_${route}`, 'kit/glow_gold', { size: [300, 240], x, y: y + 40, active: false });
};

/**
 * The island on which the guilds fight, for both screens that show it: its layers with the buttons, plates and lights
 * of the three roads. Places on it count from its middle.
 */
export const warField = (place: Place = { center: [0, 28] }): NodeSpec =>
  group('field', { ...place, size: [740, 840] }, [
    picture('ground', 'thing/war_field', { size: [740, 840] }),
    ...ROUTES.map(light),
    group('tower_layer', { size: [0, 0] }),
    group('model_layer', { size: [0, 0] }),
    group('open_member_node_2', { x: 278, y: 250, size: [140, 150], parts: pressable() }),
    group('format_btn_gp', { size: [0, 0] }, ROUTES.map(roadButton)),
    group('lighting_gp', { size: [0, 0] }, [
      group('light_about_gp', { size: [0, 0] }, ROUTES.map(estimate)),
      iconButton('use_lighting_btn', 'kit/entry', {
        ...point(ROCKET_PLACE),
        size: [104, 126],
        pictureSize: [72, 76],
        active: false,
        children: [
          picture('rocket', 'icon/rocket', { size: [50, 50], y: 2 }),
          skin('countPill', 'pill', {
            size: [64, 30],
            x: 20,
            y: 44,
            children: [text('lighting_num_lb', '', { size: [54, 26], fontSize: 20, color: '#ffe9a8' })],
          }),
          caption('words', '照明火箭', { size: [104, 28], y: -48, fontSize: 20 }),
        ],
      }),
    ]),
    group('fighting_info_gp', { size: [0, 0] }, ROUTES.map(duelPlate)),
  ]);
