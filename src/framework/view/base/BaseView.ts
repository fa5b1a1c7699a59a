import type { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Node } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { View } from './View';

const CLOSE_BUTTONS = ['btn_close', 'closeBtn'];

/** Closes a view at its own request. Implemented by the view manager. */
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
  /** Whether it covers all views below, which are then not drawn. */
  isOpaque = false;
  /** Whether the instance always stays in memory after closing. */
  alwaysCache = false;
  isPlayDefaultCloseSound = true;
  /**
   * Seconds after which the view closes by itself, not counting the time while another view covers it; 0 for never.
   * Moments (`MomentMgr`) wait for the end of such a view.
   */
  stays = 0;
  /** Whether touches are kept from the views below. Pages inside another view leave that to it. */
  isBlockInputEvents = true;
  /** Whether the parts at the top or bottom stay where they are on screens with notches. */
  ignoreWidgetTopAdjust = false;
  ignoreWidgetBottomAdjust = false;
  /** Whether `init` has run. Late callbacks check it. */
  isInit = false;
  /** Whether it is open and not covered. Handlers of late replies check it before they draw. */
  isFocus = false;
  host: ViewHost | undefined;
  /** The prefab of its nodes, which stays loaded as long as the instance lives. */
  private readonly prefab = new AssetSlot<PrefabAsset>();

  /** Takes over the nodes that were built from its prefab. */
  build(prefab: PrefabAsset, root = prefab.create()): void {
    this.setUp(root);
    this.prefab.hold(prefab);
  }

  /** Called before `init` with the node that was built from the prefab. */
  setUp(root: Node): void {
    this.bindParts(root, `in "${this.skinName}"`);
  }

  /** Called after `addEvents`: lets close buttons close the view, unless it listens to them itself. */
  serveCloseButton(): void {
    for (const name of CLOSE_BUTTONS) {
      const button = this.getComponent(name, GameButton);
      if (button && !button.hasListener(BtnEventType.OnTouchTap)) {
        button.addListener(BtnEventType.OnTouchTap, () => this.close());
      }
    }
  }

  /** Called once for each instance. `standsAlone` is false for a page inside another view. */
  init(_root: Node, _standsAlone = true): void {}

  /**
   * Path of the scene behind everything, if a hook sets it. It loads before the view opens for the first time, and before its
   * parts are set.
   */
  sceneFor(_data: NoInfer<D>): string | undefined {
    return undefined;
  }

  /** Called first at each opening. */
  initRunData(_data: D): void {}

  /** Called at each opening after `initRunData`, and later to redraw, usually without data. */
  updateView(_data?: D): void {}

  /** Called at each opening after `updateView`. */
  addEvents(): void {}

  removeEvents(): void {}

  /** Shows the view again without opening it. */
  show(): void {
    this.root.active = true;
  }

  /** Hides the view without closing it. */
  hide(): void {
    this.root.active = false;
  }

  onOpenAnimationCompleted(): void {}

  /** Called when an opaque view above has opened or closed; `visible` holds the new state. */
  onVisibleChange(): void {}

  onFocusUpdate(): void {}

  /** Closes the view: with animation and sound, or silently and at once if `flag` is false. */
  override close(flag = true): void {
    this.host?.close(this as unknown as BaseView<never>, flag);
  }

  /** Called when its `stays` seconds are over. */
  onTimeOver(): void {
    this.close();
  }

  /** Called at each closing. */
  onClose(): void {}

  /** Destroys the instance and its nodes. */
  destroy(): void {
    this.clearListeners();
    this.root?.destroy();
    this.prefab.clear();
    this.isInit = false;
  }

  /** Plays the opening animation, then calls `done`. A plain view has no animations. */
  animateOpening(done: () => void): void {
    if (this.isBlockInputEvents) this.endTypingBelow();
    done();
  }

  animateClosing(done: () => void): void {
    done();
  }

  /** Ends a running animation at once, for instance when the view closes during its opening. */
  stopAnimation(): void {}

  /** The field that the player types in lies above the whole game: its text would show across this view. */
  protected endTypingBelow(): void {
    const { typedIn } = EditBox;
    if (typedIn && !this.root.isAncestorOf(typedIn.node)) typedIn.endEditing();
  }
}
