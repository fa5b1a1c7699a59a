import { puff } from '#component/effect/motions';
import type { EventTouch } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { SubView } from '#framework/view/base/SubView';
import { ListView } from '#framework/view/list/ListView';
import {
  getPosByIndex,
  getSnowManIndexByPos,
  PLACE_HEIGHT,
  PLACE_WIDTH,
  STEP_X,
  STEP_Y,
} from '../fieldPlaces';
import { type SnowCell, SnowManComp } from '../items/SnowManComp';
import { SnowManPileComp } from '../items/SnowManPileComp';

/** Offset from the upper left corner of a place to its centre. */
const CENTER_OFFSET = { x: PLACE_WIDTH / 2, y: -PLACE_HEIGHT / 2 };
/** Rows and upper edge of the largest field. Smaller ones have the same centre. */
const [MAX_ROWS, MAX_TOP] = [6, 239];
/** Seconds. */
const BURST_TIME = 0.4;

/** The snow field with its snowmen, one of which can be dragged. Places count from 0. */
export class SnowLand extends SubView {
  private readonly ui = this.parts({ gp_snowMan_pile: ListView, gp_snowMan: ListView });
  private columns = 1;
  private rows = 0;
  private levels: readonly number[] = [];
  /** Place of the dragged snowman; -1: none. */
  lifted = -1;

  draw(rows: number, columns: number, levels: readonly number[]): void {
    this.putBack();
    Object.assign(this, { rows, columns, levels });
    this.root.setPosition((-STEP_X * columns) / 2, MAX_TOP - ((MAX_ROWS - rows) * STEP_Y) / 2);
    const cells = levels.map((level, index): SnowCell => ({ index, level, lastTime: 0 }));
    for (const layer of [this.ui.gp_snowMan_pile, this.ui.gp_snowMan]) {
      layer.node.setSize(columns * STEP_X, (rows - 1) * STEP_Y + PLACE_HEIGHT);
      layer.setData(cells);
      for (const { index } of cells) layer.getItemByIndex(index)?.setPosition(...this.cornerOf(index));
    }
  }

  get touched(): Node {
    return this.ui.gp_snowMan.node;
  }

  placeUnder(touch: EventTouch): number {
    return getSnowManIndexByPos(touch.locationIn(this.touched), this.rows, this.columns);
  }

  levelAt(place: number): number {
    return this.levels[place] ?? 0;
  }

  middleOf(place: number): Point {
    const [x, y] = this.cornerOf(place);
    return { x: x + CENTER_OFFSET.x, y: y + CENTER_OFFSET.y };
  }

  // --- dragging ---

  /** Starts to drag a snowman. `hasPartners`: marks all snowmen with which it can merge. */
  lift(place: number, touch: EventTouch, hasPartners: boolean): void {
    this.lifted = place;
    const man = this.manAt(place);
    if (man) man.isLifted = true;
    this.follow(touch);
    for (const [other, level] of this.levels.entries()) {
      if (hasPartners && other !== place && level === this.levels[place]) this.markPartner(other, true);
    }
  }

  follow(touch: EventTouch): void {
    const { x, y } = touch.locationIn(this.touched);
    this.manAt(this.lifted)?.node.setPosition(x - CENTER_OFFSET.x, y - CENTER_OFFSET.y);
  }

  /** Ends the drag. The snowman moves to `place`, by default its own. */
  putBack(place = this.lifted): void {
    const man = this.manAt(this.lifted);
    this.lifted = -1;
    if (!man) return;
    man.isLifted = false;
    man.node.setPosition(...this.cornerOf(place));
    for (const other of this.levels.keys()) this.markPartner(other, false);
  }

  // --- effects ---

  burst(place: number): void {
    this.ui.gp_snowMan_pile.getItemByIndex(place)?.getComponent(SnowManPileComp)?.burst(BURST_TIME);
  }

  /** Plays the animation of a new snowman, with the points for it. */
  welcome(place: number, points: number): void {
    const man = this.manAt(place);
    man?.arrive();
    man?.showPoints(points);
    this.puff(place);
  }

  /** Moves a snowman to its partner. */
  slide(from: number, to: number, seconds: number): Tween | undefined {
    const node = this.manAt(from)?.node;
    const [x, y] = this.cornerOf(to);
    return node && tween(node).to(seconds, { x, y }, { easing: 'InOutSine' }).start();
  }

  /** Removes the snowman of the highest level, and returns its place. */
  dismissBest(): number {
    const place = this.levels.indexOf(Math.max(...this.levels));
    const man = this.manAt(place);
    if (man) man.data = { ...man.data, level: 0 };
    this.burst(place);
    this.puff(place);
    return place;
  }

  private puff(place: number): void {
    puff(this.touched, this.middleOf(place), 'icon/snowflake');
  }

  private markPartner(place: number, isOn: boolean): void {
    this.ui.gp_snowMan_pile.setItemSelect(place, isOn);
    const man = this.manAt(place);
    if (man) man.isPartner = isOn;
  }

  private cornerOf(place: number): [x: number, y: number] {
    const { x, y } = getPosByIndex(place, this.columns);
    return [x, y];
  }

  private manAt(place: number): SnowManComp | undefined {
    return this.ui.gp_snowMan.getItemByIndex(place)?.getComponent(SnowManComp);
  }
}
