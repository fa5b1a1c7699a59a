import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import type { Node } from '#engine/scene/Node';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { View } from './View';

const CLOSE_BUTTONS = ['btn_close', 'closeBtn'];

/** The view manager's side of a view: how it closes itself. */
export interface ViewHost {
  close(view: BaseView<never>, flag: boolean): void;
}

/**
 * A screen. The view manager builds it once from the prefab at `skinName` and calls its hooks; instances are
 * reused, so what a hook doesn't reset keeps its value from one opening to the next.
 */
export class BaseView<D = undefined> extends View {
  /** Path of the prefab. */
  skinName = '';
  /** Covers all views below, which are then not drawn. */
  isOpaque = false;
  /** Whether the instance outlives closing in every case. */
  alwaysCache = false;
  isPlayDefaultCloseSound = true;
  /**
   * Seconds after which it goes by itself; they count while nothing lies over it. Whatever goes by itself is a moment:
   * the next one waits for its end. 0: it stays.
   */
  stays = 0;
  /** Whether touches stop here instead of reaching what lies below. */
  isBlockInputEvents = true;
  /** Whether the parts at the top or bottom stay where they are on screens with notches. */
  ignoreWidgetTopAdjust = false;
  ignoreWidgetBottomAdjust = false;
  /** The parts are set up. Late callbacks test it. */
  isInit = false;
  /** Open and in front. Late replies test it before they draw. */
  isFocus = false;
  host: ViewHost | undefined;

  /** Called by whoever builds the view, before `init`. */
  setUp(root: Node): void {
    this.bindParts(root, `in "${this.skinName}"`);
  }

  /** Called after `addEvents`: a close button needs no word of a screen that does nothing else with it. */
  serveCloseButton(): void {
    for (const name of CLOSE_BUTTONS) {
      const button = this.getComponent(name, GameButton);
      const isServed =
        button?.hasListener(BtnEventType.OnTouchTap) || button?.hasListener(BtnEventType.OnTouchEnd);
      if (button && !isServed) button.addListener(BtnEventType.OnTouchTap, () => this.close());
    }
  }

  /** Once for each instance. False as second argument: a page inside another view, which leaves touches to it. */
  init(_root: Node, standsAlone = true): void {
    if (standsAlone && this.isBlockInputEvents) this.root.addComponent(BlockInputEvents);
  }

  /** At each opening, first. */
  initRunData(_data: D): void {}

  /** At each opening after `initRunData`, and again to redraw, mostly without data. */
  updateView(_data?: D): void {}

  /** Once the view is drawn. */
  addEvents(): void {}

  removeEvents(): void {}

  /** Shows it again without opening it. */
  show(): void {
    this.root.active = true;
  }

  /** Puts it out of sight without closing it. */
  hide(): void {
    this.root.active = false;
  }

  onOpenAnimationCompleted(): void {}

  /** An opaque view has covered it, or has gone; `visible` holds the new state. */
  onVisibleChange(): void {}

  onFocusUpdate(): void {}

  /** Closes itself. True plays the closing animation and sound, false closes silently and at once. */
  override close(flag = true): void {
    this.host?.close(this as unknown as BaseView<never>, flag);
  }

  /** Nobody has touched it for as long as it stays. */
  onTimeOver(): void {
    this.close();
  }

  /** At each closing. */
  onClose(): void {}

  /** The instance is dropped. */
  destroy(): void {
    this.clearListeners();
    this.root?.destroy();
    this.isInit = false;
  }

  /** The animations of opening and closing; each calls back when it is over. A plain view has none. */
  animateOpening(done: () => void): void {
    done();
  }

  animateClosing(done: () => void): void {
    done();
  }

  /** Ends a running animation at once, as when the view closes in the middle of it. */
  stopAnimation(): void {}
}
