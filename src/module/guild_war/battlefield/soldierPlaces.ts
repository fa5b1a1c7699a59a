import type { Point } from '#engine/math/geometry';
import { RouteType } from '../types/GuildWarType';
import type { Team } from './EntityVos';

const point = (x: number, y: number): Readonly<Point> => ({ x, y });

/** Points of each road from our camp to the opponent's; the sides meet at the two in the middle. */
const ROADS: Readonly<Record<RouteType, readonly Readonly<Point>[]>> = {
  [RouteType.Top]: [point(-272, -120), point(-280, 240), point(-170, 255), point(109, 246)],
  [RouteType.Mid]: [point(-206, -169), point(-50, -35), point(35, 15), point(161, 158)],
  [RouteType.Bot]: [point(-161, -263), point(230, -275), point(290, -255), point(289, 113)],
};

/** A team's way along a road, from its own camp to the other one. */
export const SoldierPos = (route: RouteType, team: Team): readonly Readonly<Point>[] =>
  team === 0 ? ROADS[route] : ROADS[route].toReversed();

/** Where each team's losers land: off the field, behind their camp. */
export const FlyTargetPos: readonly [own: Readonly<Point>, theirs: Readonly<Point>] = [
  point(-500, -450),
  point(500, 450),
];

/** Where our troops rest outside the battle: around our crystal. */
export const RestPos: Readonly<Record<RouteType, Readonly<Point>>> = {
  [RouteType.Top]: point(-276, -104),
  [RouteType.Mid]: point(-206, -172),
  [RouteType.Bot]: point(-150, -270),
};

/** Degrees by which a troop has turned at this share of its flight; it turns faster and faster. */
export const spinAt = (progress: number): number => 1080 * progress ** 2;

/** Seconds of a flight. */
export const FlyTime = 0.8;
