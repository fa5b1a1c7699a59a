import type { Node } from '#engine/scene/Node';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { Timers } from '#runtime/Timers';
import { fetchView } from './fetchView';
import { nodesOf } from './OpenViews';
import { UIEventType, UILayerType } from './UIEnums';
import { UIMgr } from './UIMgr';
import type { ViewRef } from './viewRef';

/** Order in which waiting moments show. */
export enum MomentRank {
  /** What happened while the player was away. */
  Welcome = 1,
  /** The result of a battle. */
  Result = 2,
  LevelUp = 3,
  Feature = 4,
  Story = 5,
  /**
   * Something that is available for a while. It waits until the player has opened a screen and some seconds have passed
   * without other moments.
   */
  Offer = 6,
}

/** A screen that opens without a request of the player: a victory, a new level, an offer. */
export interface Moment<D> {
  readonly rank: MomentRank;
  /** Returns the screen's data when its turn comes, or undefined if there is nothing to show any more. */
  readonly data?: () => D | undefined;
  readonly layer?: UILayerType;
  /** The main screen over which it shows; by default any. */
  readonly over?: ViewRef<unknown>;
  /** Shows a short message instead if the player is elsewhere. Without it, the moment waits for the player's return. */
  readonly tell?: () => void;
  /** Called when the screen has closed after the player has had the time to see it. */
  readonly onSeen?: () => void;
  /** Called when the screen can't be loaded, for callers that wait for its end. */
  readonly onLost?: () => void;
}

export enum MomentEvent {
  /** `isBusy` has changed. */
  Busy = 1,
}

interface Waiting extends Moment<unknown> {
  readonly view: ViewRef<unknown>;
  /** Whether its screen is loaded. */
  isReady: boolean;
}

/** Where the player is in relation to a moment. */
enum Place {
  Here,
  /** On the right screen, but occupied with something else. */
  Occupied,
  Elsewhere,
}

/** Seconds between two checks. Moments that come at the same time are put in order meanwhile. */
const CHECK_INTERVAL = 0.2;
/** Seconds without other moments before an offer shows, so that greetings come first. */
const OFFER_DELAY = 3;
/** Seconds in which taps pass through a new moment, because they were meant for the screen below. */
const TAP_THROUGH_TIME = 0.5;
/** Seconds until loading a moment's screen counts as failed. */
const LOAD_TIMEOUT = 10;

/**
 * Shows moments: screens that open by themselves. They show one at a time, ordered by rank, and only while no other
 * screen is open. A screen's `stays` says how long it shows. Screens that answer a tap, such as rewards, open at once
 * through `UIMgr`; moments wait for their end.
 */
export class MomentMgr extends Listener<{ [MomentEvent.Busy]: [] }> {
  static get Ins(): MomentMgr {
    return single(MomentMgr);
  }

  private waiting: readonly Waiting[] = [];
  private current: Waiting | undefined;
  /** Seconds for which the current moment has been visible. */
  private visibleTime = 0;
  /** Nodes of the current moment that let taps through. */
  private touchlessNodes: readonly Node[] = [];
  private wasBusy = false;
  private readonly timers = new Timers(this);
  /** Seconds for which only offers have been waiting. */
  private quietTime = 0;
  /** Whether the player has opened a screen since entering the game. */
  private hasActed = false;
  /** Whether the login screen has gone, and the news that open above it. */
  private hasArrived = false;
  private readonly holds: { screen: string; isHolding: () => boolean }[] = [];

  constructor() {
    super();
    UIMgr.Ins.addListener(UIEventType.Open, (_, [name, layer]) => {
      if (name === this.current?.view.name) this.passTouches();
      else if (layer === UILayerType.FullScreen) this.hasActed ||= this.hasArrived;
      else if (layer === UILayerType.View) {
        // Screens that close by themselves are results and greetings, which the player hasn't opened.
        if (!UIMgr.Ins.getView(name as string)?.stays) this.hasActed ||= this.hasArrived;
        else if (this.current) this.makeWay(this.current);
      }
      this.noteArrival();
    });
    UIMgr.Ins.addListener(UIEventType.Close, this.noteArrival, this);
  }

  get isShowing(): boolean {
    return this.current !== undefined;
  }

  /**
   * Whether a moment shows that ends without a tap of the player, so that others can wait for its end. Below another screen,
   * such as the one that saves power, it doesn't end, as its time stands still.
   */
  get isPassing(): boolean {
    const view = this.current && UIMgr.Ins.getView(this.current.view);
    return this.closesByItself && (!view?.stays || UIMgr.Ins.place.front?.view === view);
  }

  /** Whether a moment is about to show. An offer isn't, as it first waits for some quiet seconds. */
  get isDue(): boolean {
    return this.waiting.some(
      (moment) => moment.rank !== MomentRank.Offer && this.placeOf(moment) === Place.Here,
    );
  }

  /** Whether a moment shows, or news wait that come only once. Features and stories may wait for days elsewhere. */
  get hasNews(): boolean {
    return this.isShowing || this.waiting.some(({ rank }) => rank < MomentRank.Feature);
  }

  /**
   * Whether a moment shows or is about to, or `holdWhile` holds moments back. Anything else that needs the player's
   * attention should wait.
   */
  get isBusy(): boolean {
    if (this.current || this.waiting.some((moment) => this.placeOf(moment) === Place.Here)) return true;
    return this.isHeld && !UIMgr.Ins.place.covers.length;
  }

  /** Queues a moment. It replaces a waiting one with the same screen, because its data are newer. */
  show<D>(view: ViewRef<D>, moment: Moment<D>): void {
    const others = this.waiting.filter((other) => other.view !== view || other.over !== moment.over);
    const waiting: Waiting = { ...moment, view, isReady: false };
    this.waiting = [...others, waiting].sort((a, b) => a.rank - b.rank);
    if (!this.timers.has(this.check)) this.timers.every(CHECK_INTERVAL, this.check);
    // Loads ahead, because the player may go elsewhere while a screen loads.
    const finishLoading = (isLoaded: boolean) => {
      waiting.isReady ||= isLoaded;
      if (waiting.isReady || !this.waiting.includes(waiting)) return;
      this.replaceByMessage([waiting]);
      waiting.onLost?.();
    };
    fetchView(view).then(finishLoading);
    TimeMgr.callLater(LOAD_TIMEOUT, () => finishLoading(false));
    this.updateBusy();
  }

  /** Holds moments back on a main screen while the callback returns true. Ends when the player leaves the game. */
  holdWhile(screen: ViewRef<unknown>, isHolding: () => boolean): void {
    this.holds.push({ screen: screen.name, isHolding });
  }

  /** Called when the player leaves the game. */
  clear(): void {
    this.waiting = [];
    this.holds.length = 0;
    this.end();
    this.stopChecks();
    this.wasBusy = false;
    this.hasActed = false;
    this.hasArrived = false;
  }

  private get closesByItself(): boolean {
    const view = this.current && UIMgr.Ins.getView(this.current.view);
    // A story continues by itself from line to line.
    return this.isShowing && (!view || view.stays > 0 || this.current?.rank === MomentRank.Story);
  }

  private noteArrival(): void {
    const { mainScreen, covers } = UIMgr.Ins.place;
    this.hasArrived ||= mainScreen !== undefined && covers.every(({ layer }) => layer !== UILayerType.View);
  }

  private get isHeld(): boolean {
    const { mainScreen } = UIMgr.Ins.place;
    return this.holds.some(({ screen, isHolding }) => screen === mainScreen && isHolding());
  }

  private check(): void {
    if (this.current) this.follow(this.current);
    if (!this.current) {
      this.replaceByMessage(
        this.waiting.filter((moment) => moment.tell && this.placeOf(moment) === Place.Elsewhere),
      );
      const next = this.waiting.find((moment) => this.placeOf(moment) === Place.Here);
      this.quietTime = next?.rank === MomentRank.Offer ? this.quietTime + CHECK_INTERVAL : 0;
      if (next?.isReady && (next.rank !== MomentRank.Offer || this.quietTime > OFFER_DELAY)) this.begin(next);
      else if (!this.waiting.length) this.stopChecks();
    }
    this.updateBusy();
  }

  private replaceByMessage(moments: readonly Waiting[]): void {
    this.waiting = this.waiting.filter((moment) => !moments.includes(moment));
    for (const { tell } of moments) tell?.();
  }

  private begin(moment: Waiting): void {
    this.quietTime = 0;
    this.waiting = this.waiting.filter((other) => other !== moment);
    const data = moment.data?.();
    if (moment.data && data === undefined) return;
    // Keeps the data in case the moment is shown again.
    this.current = { ...moment, data: moment.data && (() => data) };
    this.visibleTime = 0;
    UIMgr.Ins.open(moment.view, moment.layer ?? UILayerType.View, data);
  }

  private follow(moment: Waiting): void {
    const { view } = moment;
    const ui = UIMgr.Ins;
    const isOpen = ui.isOpen(view);
    // The next moment waits until this one has disappeared.
    if (!isOpen && ui.isClosing) return;
    // Taps that passed through may have opened another screen before the player saw the moment, or the menu closed it.
    const isUnseen = this.visibleTime <= TAP_THROUGH_TIME;
    // Doesn't count the time while a screen loads that the player has opened.
    if (ui.place.covers.every((cover) => cover.view)) this.visibleTime += CHECK_INTERVAL;
    if (this.visibleTime > TAP_THROUGH_TIME) this.takeTouches();
    const isLeft = this.hasLeft(moment, isUnseen);
    if (isOpen && !isLeft) return;
    this.close(moment);
    if (isLeft && isUnseen) this.show(view, moment);
    else if (!isUnseen) moment.onSeen?.();
  }

  private close({ view }: Waiting): void {
    // Restores the touches first, because the view is reused as it was closed.
    this.takeTouches();
    UIMgr.Ins.close(view);
    this.end();
  }

  /**
   * Shows a moment that has just begun again later. A tap that passed through it may have claimed a reward, and that
   * screen shows first.
   */
  private makeWay(moment: Waiting): void {
    if (!moment.over || this.visibleTime > TAP_THROUGH_TIME) return;
    this.close(moment);
    this.show(moment.view, moment);
  }

  /** Whether the player has left. A moment that waits for a tap stays below screens opened from it, such as details. */
  private hasLeft(moment: Waiting, isUnseen: boolean): boolean {
    const { over } = moment;
    if (!over || this.placeOf(moment) !== Place.Elsewhere) return false;
    return isUnseen || this.closesByItself || UIMgr.Ins.place.mainScreen !== over.name;
  }

  private end(): void {
    this.takeTouches();
    this.current = undefined;
  }

  private stopChecks(): void {
    this.timers.stop(this.check);
  }

  private passTouches(): void {
    const { view, over } = this.current ?? {};
    const screen = over && view && UIMgr.Ins.getView(view);
    this.touchlessNodes = screen ? nodesOf(screen) : [];
    for (const node of this.touchlessNodes) node.touchless = true;
  }

  private takeTouches(): void {
    for (const node of this.touchlessNodes) node.touchless = false;
    this.touchlessNodes = [];
  }

  private updateBusy(): void {
    const { isBusy } = this;
    if (isBusy === this.wasBusy) return;
    this.wasBusy = isBusy;
    this.dispatchEvent(MomentEvent.Busy);
  }

  private placeOf(moment: Waiting): Place {
    const { over } = moment;
    const { covers, mainScreen } = UIMgr.Ins.place;
    // Only the current moment ignores its own screen: for a waiting one, the player has opened that screen.
    const ownName = moment === this.current ? moment.view.name : undefined;
    const others = covers.filter(({ name }) => name !== ownName);
    const hasPanel = others.some(({ layer, view }) => layer === UILayerType.View && view && !view.stays);
    if (hasPanel || (over && mainScreen && mainScreen !== over.name)) return Place.Elsewhere;
    // An offer doesn't interrupt the tutorial, or a player who has just entered the game.
    const isEarly =
      moment.rank === MomentRank.Offer &&
      (!this.hasActed || UIMgr.Ins.getTopView(UILayerType.Guide) !== undefined);
    const isReady = !isEarly && (!over || mainScreen !== undefined);
    return isReady && !others.length && !UIMgr.Ins.isClosing && !this.isHeld ? Place.Here : Place.Occupied;
  }
}
