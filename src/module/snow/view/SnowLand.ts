import { puff } from '#component/ui/board/motions';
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

/** From the upper left corner of a place to its middle. */
const MIDDLE = { x: PLACE_WIDTH / 2, y: -PLACE_HEIGHT / 2 };
/** The upper edge of the field with most rows. Those with fewer keep its middle. */
const [ROWS, TOP] = [6, 239];
const BURST = 0.4;

/** The places in the snow and who stands there. Places count from 0; the one under the finger comes along. */
export class SnowLand extends SubView {
  private readonly ui = this.parts({ gp_snowMan_pile: ListView, gp_snowMan: ListView });
  private columns = 1;
  private rows = 0;
  private levels: readonly number[] = [];
  /** Who is under the finger; -1: nobody. */
  lifted = -1;

  draw(rows: number, columns: number, levels: readonly number[]): void {
    this.putBack();
    Object.assign(this, { rows, columns, levels });
    this.root.setPosition((-STEP_X * columns) / 2, TOP - ((ROWS - rows) * STEP_Y) / 2);
    const cells = levels.map((level, index): SnowCell => ({ index, level, lastTime: 0 }));
    for (const layer of [this.ui.gp_snowMan_pile, this.ui.gp_snowMan]) {
      layer.node.setSize(columns * STEP_X, (rows - 1) * STEP_Y + PLACE_HEIGHT);
      layer.replaceAll(cells);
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
    return { x: x + MIDDLE.x, y: y + MIDDLE.y };
  }

  // --- under the finger ---

  /** All whom he may join call him. */
  lift(place: number, touch: EventTouch, hasPartners: boolean): void {
    this.lifted = place;
    const man = this.manAt(place);
    if (man) man.isLifted = true;
    this.follow(touch);
    for (const [other, level] of this.levels.entries()) {
      if (hasPartners && other !== place && level === this.levels[place]) this.call(other, true);
    }
  }

  follow(touch: EventTouch): void {
    const { x, y } = touch.locationIn(this.touched);
    this.manAt(this.lifted)?.node.setPosition(x - MIDDLE.x, y - MIDDLE.y);
  }

  /** Lets go: he goes home, or to somebody like him. */
  putBack(place = this.lifted): void {
    const man = this.manAt(this.lifted);
    this.lifted = -1;
    if (!man) return;
    man.isLifted = false;
    man.node.setPosition(...this.cornerOf(place));
    for (const other of this.levels.keys()) this.call(other, false);
  }

  // --- what happens there ---

  burst(place: number): void {
    this.ui.gp_snowMan_pile.getItemByIndex(place)?.getComponent(SnowManPileComp)?.burst(BURST);
  }

  /** Somebody new stands there, and brings points. */
  welcome(place: number, points: number): void {
    const man = this.manAt(place);
    man?.arrive();
    man?.showPoints(points);
    this.puff(place);
  }

  /** On his way to a partner. */
  slide(from: number, to: number, seconds: number): Tween | undefined {
    const node = this.manAt(from)?.node;
    const [x, y] = this.cornerOf(to);
    return node && tween(node).to(seconds, { x, y }, { easing: 'InOutSine' }).start();
  }

  /** The highest of all is gone; answers where he stood. */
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

  private call(place: number, isOn: boolean): void {
    this.ui.gp_snowMan_pile.setItemSelect(place, isOn);
    const man = this.manAt(place);
    if (man) man.isWanted = isOn;
  }

  private cornerOf(place: number): [x: number, y: number] {
    const { x, y } = getPosByIndex(place, this.columns);
    return [x, y];
  }

  private manAt(place: number): SnowManComp | undefined {
    return this.ui.gp_snowMan.getItemByIndex(place)?.getComponent(SnowManComp);
  }
}
