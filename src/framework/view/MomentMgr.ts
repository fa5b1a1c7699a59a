import type { Node } from '#engine/scene/Node';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { fetchView } from './fetchView';
import { nodesOf } from './OpenViews';
import { UIEventType, UILayerType } from './UIEnums';
import { UIMgr } from './UIMgr';
import type { ViewRef } from './viewRef';

/** Who comes first among the moments that wait, so that together they tell a story. */
export enum MomentRank {
  /** What happened while the player was away. */
  Welcome = 1,
  /** How a fight has ended. */
  Result = 2,
  LevelUp = 3,
  Feature = 4,
  Story = 5,
  /**
   * Something that is on for a while: it waits until the player has opened something himself, and nothing else has come
   * for some seconds.
   */
  Offer = 6,
}

/** A screen that comes without being asked for. */
export interface Moment<D> {
  readonly rank: MomentRank;
  /** What it is told; asked for when its turn comes. Nothing: there is nothing left to tell. */
  readonly data?: () => D | undefined;
  readonly layer?: UILayerType;
  /** The main screen that it belongs to. Without one it shows over any. */
  readonly over?: ViewRef<unknown>;
  /** Tells a player who is elsewhere in a word. Without this it waits until he is back. */
  readonly tell?: () => void;
  /** Its screen can't be had: whoever waits for its end goes on. */
  readonly onLost?: () => void;
}

export enum MomentEvent {
  /** `isBusy` has changed. */
  Busy = 1,
}

interface Waiting extends Moment<unknown> {
  readonly view: ViewRef<unknown>;
  /** Its screen is at hand. */
  isReady: boolean;
}

/** Where the player is, as a moment sees it. */
enum Place {
  Here,
  /** Here, but something else has his attention. */
  Occupied,
  Elsewhere,
}

/** Seconds between two looks. So long moments wait that come together, and find their order. */
const LOOK = 0.2;
/** Seconds without anything else before an offer shows: who comes back is greeted first. */
const CALM = 3;
/** Seconds in which a tap was meant for what lies below, and reaches it. Until then nobody has seen the moment. */
const GUARD = 0.5;
/** Seconds until a screen that hasn't come is given up. */
const PATIENCE = 10;

/**
 * Shows what nobody has asked for: one moment at a time, in the order of their ranks, and only to a player who has
 * nothing else before him. How long one lasts its screen says (`stays`). What answers a tap, as rewards do, opens at
 * once by `UIMgr`, and the others wait for its end.
 */
export class MomentMgr extends Listener<{ [MomentEvent.Busy]: [] }> {
  static get Ins(): MomentMgr {
    return single(MomentMgr);
  }

  private waiting: readonly Waiting[] = [];
  private current: Waiting | undefined;
  /** Seconds for which it shows. */
  private seen = 0;
  /** What of it lets taps through. */
  private open: readonly Node[] = [];
  private wasBusy = false;
  private timer = 0;
  /** Seconds in which only offers have waited. */
  private calm = 0;
  /** The player has opened something himself since he came into the game. */
  private hasActed = false;
  private readonly holds: { screen: string; isHolding: () => boolean }[] = [];

  constructor() {
    super();
    UIMgr.Ins.addListener(UIEventType.Open, (_, [name, layer]) => {
      if (name === this.current?.view.name) this.letThrough();
      // What stays for some seconds answers him, or greets him.
      else if (layer === UILayerType.View && !UIMgr.Ins.getView(name as string)?.stays) this.hasActed = true;
    });
  }

  get isShowing(): boolean {
    return this.current !== undefined;
  }

  /** Whether one shows that goes by itself: what may wait for it doesn't wait for the player's tap. */
  get isPassing(): boolean {
    const view = this.current && UIMgr.Ins.getView(this.current.view);
    // A story goes on by itself from line to line.
    return this.isShowing && (!view || view.stays > 0 || this.current?.rank === MomentRank.Story);
  }

  /**
   * Whether a moment shows or is just about to, or the player watches what none may disturb. Others who want his
   * attention come later.
   */
  get isBusy(): boolean {
    if (this.current || this.waiting.some((moment) => this.placeOf(moment) === Place.Here)) return true;
    return this.isHeld && !UIMgr.Ins.place.covers.length;
  }

  /** Each screen waits once: whoever asks again has more to tell. */
  show<D>(view: ViewRef<D>, moment: Moment<D>): void {
    const others = this.waiting.filter((other) => other.view !== view || other.over !== moment.over);
    const waiting: Waiting = { ...moment, view, isReady: false };
    this.waiting = [...others, waiting].sort((a, b) => a.rank - b.rank);
    this.timer ||= TimeMgr.callInterval(LOOK, this.look, this);
    // Should it load at its turn, it might come up somewhere else.
    const take = (isThere: boolean) => {
      waiting.isReady ||= isThere;
      if (waiting.isReady || !this.waiting.includes(waiting)) return;
      this.tellInPassing([waiting]);
      waiting.onLost?.();
    };
    fetchView(view).then(take);
    TimeMgr.callLater(PATIENCE, () => take(false));
    this.tellBusy();
  }

  /** While it answers true, no moment begins over this main screen. Until the player leaves the game. */
  holdWhile(screen: ViewRef<unknown>, isHolding: () => boolean): void {
    this.holds.push({ screen: screen.name, isHolding });
  }

  /** The player leaves the game. */
  clear(): void {
    this.waiting = [];
    this.holds.length = 0;
    this.end();
    this.rest();
    this.wasBusy = false;
    this.hasActed = false;
  }

  private get isHeld(): boolean {
    const { mainScreen } = UIMgr.Ins.place;
    return this.holds.some(({ screen, isHolding }) => screen === mainScreen && isHolding());
  }

  private look(): void {
    if (this.current) this.follow(this.current);
    if (!this.current) {
      this.hasActed ||= this.waiting.some((moment) => this.placeOf(moment) === Place.Elsewhere);
      this.tellInPassing(
        this.waiting.filter((moment) => moment.tell && this.placeOf(moment) === Place.Elsewhere),
      );
      const next = this.waiting.find((moment) => this.placeOf(moment) === Place.Here);
      this.calm = next?.rank === MomentRank.Offer ? this.calm + LOOK : 0;
      if (next?.isReady && (next.rank !== MomentRank.Offer || this.calm > CALM)) this.begin(next);
      else if (!this.waiting.length) this.rest();
    }
    this.tellBusy();
  }

  private tellInPassing(moments: readonly Waiting[]): void {
    this.waiting = this.waiting.filter((moment) => !moments.includes(moment));
    for (const { tell } of moments) tell?.();
  }

  private begin(moment: Waiting): void {
    this.calm = 0;
    this.waiting = this.waiting.filter((other) => other !== moment);
    const data = moment.data?.();
    if (moment.data && data === undefined) return;
    // Should it come again, it has the same to tell.
    this.current = { ...moment, data: moment.data && (() => data) };
    this.seen = 0;
    UIMgr.Ins.open(moment.view, moment.layer ?? UILayerType.View, data);
  }

  private follow(moment: Waiting): void {
    const { view } = moment;
    const ui = UIMgr.Ins;
    const isOpen = ui.isOpen(view);
    // The next one comes when this one has left the screen.
    if (!isOpen && ui.isClosing) return;
    // The last taps went through it, and may have led away. The bottom menu closes it besides.
    const isUnseen = this.seen <= GUARD;
    // What he has asked for may still load.
    if (ui.place.covers.every((cover) => cover.view)) this.seen += LOOK;
    if (this.seen > GUARD) this.takeTouches();
    const isLeft = this.hasLeft(moment, isUnseen);
    if (isOpen && !isLeft) return;
    // A view comes back as it was when it closed.
    this.takeTouches();
    ui.close(view);
    this.end();
    if (isLeft && isUnseen) this.show(view, moment);
  }

  /** One that waits for the player's tap stays below what he opens from it, such as the details of a reward. */
  private hasLeft(moment: Waiting, isUnseen: boolean): boolean {
    const { over } = moment;
    if (!over || this.placeOf(moment) !== Place.Elsewhere) return false;
    return isUnseen || this.isPassing || UIMgr.Ins.place.mainScreen !== over.name;
  }

  private end(): void {
    this.takeTouches();
    this.current = undefined;
  }

  private rest(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
  }

  private letThrough(): void {
    const { view, over } = this.current ?? {};
    const screen = over && view && UIMgr.Ins.getView(view);
    this.open = screen ? nodesOf(screen) : [];
    for (const node of this.open) node.touchless = true;
  }

  private takeTouches(): void {
    for (const node of this.open) node.touchless = false;
    this.open = [];
  }

  private tellBusy(): void {
    const { isBusy } = this;
    if (isBusy === this.wasBusy) return;
    this.wasBusy = isBusy;
    this.dispatchEvent(MomentEvent.Busy);
  }

  private placeOf(moment: Waiting): Place {
    const { over } = moment;
    const { covers, mainScreen } = UIMgr.Ins.place;
    // The player may have opened the same screen himself: one that waits leaves that alone.
    const own = moment === this.current ? moment.view.name : undefined;
    const others = covers.filter(({ name }) => name !== own);
    const hasPanel = others.some(({ layer, view }) => layer === UILayerType.View && view && !view.stays);
    if (hasPanel || (over && mainScreen && mainScreen !== over.name)) return Place.Elsewhere;
    // Nobody is interrupted in a lesson, or on arrival, for something that is on for a while.
    const isEarly =
      moment.rank === MomentRank.Offer &&
      (!this.hasActed || UIMgr.Ins.getTopView(UILayerType.Guide) !== undefined);
    const isReady = !isEarly && (!over || mainScreen !== undefined);
    return isReady && !others.length && !UIMgr.Ins.isClosing && !this.isHeld ? Place.Here : Place.Occupied;
  }
}
