import type { Point } from '#engine/math/geometry';
import { RouteType } from '../types/GuildWarType';
import type { Team } from './EntityVos';

const point = (x: number, y: number): Readonly<Point> => ({ x, y });

/** Each road from our camp to theirs: the two in the middle are where the sides meet. */
const ROADS: Readonly<Record<RouteType, readonly Readonly<Point>[]>> = {
  [RouteType.Top]: [point(-272, -120), point(-280, 240), point(-170, 255), point(109, 246)],
  [RouteType.Mid]: [point(-206, -169), point(-50, -35), point(35, 15), point(161, 158)],
  [RouteType.Bot]: [point(-161, -263), point(230, -275), point(290, -255), point(289, 113)],
};

/** A team's way along a road, from its own camp to the other one. */
export const SoldierPos = (route: RouteType, team: Team): readonly Readonly<Point>[] =>
  team === 0 ? ROADS[route] : ROADS[route].toReversed();

/** Off the field, behind each team's camp. */
export const FlyTargetPos: readonly [own: Readonly<Point>, theirs: Readonly<Point>] = [
  point(-500, -450),
  point(500, 450),
];

/** Around our crystal, where the troops rest in peace. */
export const RestPos: Readonly<Record<RouteType, Readonly<Point>>> = {
  [RouteType.Top]: point(-276, -104),
  [RouteType.Mid]: point(-206, -172),
  [RouteType.Bot]: point(-150, -270),
};

/** Degrees by which somebody has turned at that share of his flight: ever faster, on any device. */
export const spinAt = (progress: number): number => 1080 * progress ** 2;

/** Seconds of a flight. */
export const FlyTime = 0.8;
