import { Layout } from '#engine/layout/Layout';
import { Widget } from '#engine/layout/Widget';
import { type Tween, tween } from '#engine/motion/Tween';
import { Mask } from '#engine/render/Mask';
import { Node } from '#engine/scene/Node';
import { ScrollEvent, ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import type { MainToolsButton } from '#module/main/MainToolsButton';
import { HomePart } from './HomePart';

/** Height below the buttons if the scroll view has no bottom margin. */
const DEFAULT_FOOT_HEIGHT = 70;
/** Seconds for unfolding, for each button. */
const UNFOLD_TIME_PER_BUTTON = 0.04;
/** Number of buttons below the first one that an open panel shows, besides half of the next. */
const VISIBLE_BUTTONS = 5;
/** Seconds between updates of the arrow's red dot. */
const DOT_INTERVAL = 1;

/** Column of buttons of which only the first is visible until the player unfolds it. */
export class FoldPanel extends HomePart {
  private readonly first: Node;
  private readonly panel: Node;
  private readonly ground: Node;
  private readonly view: Node;
  private readonly arrow: Node;
  private readonly button: Node;
  private readonly dot: Node;
  private isFolded = true;
  private motion: Tween<Node> | undefined;

  /** `shown` returns the buttons in order. Their nodes are children of `list`, except for the first. */
  constructor(
    root: Node,
    side: 'right' | 'left',
    private readonly list: Node,
    private readonly shown: () => readonly MainToolsButton[],
  ) {
    super();
    const part = (name: string) => root.find(name) ?? new Node(name);
    this.panel = part(`gp_${side}`);
    this.ground = part(`bg_${side}`);
    this.first = part(`gp_${side}_first_one`);
    this.view = part(`sl_${side}`);
    this.arrow = part(`arrow_${side}`);
    this.button = part(`btn_${side}`);
    this.dot = part(`gp_${side}Notice`);
  }

  override addEvents(): void {
    const button = this.button.getComponent(GameButton);
    if (button) this.onTap(button, this.onFold);
    this.hear(this.view, ScrollEvent.Scroll, this.updateDot);
    this.timers.every(DOT_INTERVAL, this.updateDot);
    this.resize(true);
  }

  override removeEvents(): void {
    // Ends a running animation at its final height.
    this.resize(true);
  }

  stop(): void {
    this.motion?.stop();
    this.motion = undefined;
  }

  /** Moves a button's node to its place in the column. */
  place({ root, rootHeight }: MainToolsButton, place: number): void {
    if (place > 0) {
      if (this.list.children[place - 1] !== root) this.list.addChild(root, place - 1);
      return;
    }
    if (root.parent !== this.first) this.first.addChild(root);
    this.first.y = -rootHeight / 2;
  }

  /** Adapts the panel's height to its buttons. */
  resize(isInstant = false): void {
    const { panel, list, view } = this;
    panel.active = this.first.childrenCount > 0;
    if (!panel.active) return;
    const more = list.childrenCount;
    const edges = view.getComponent(Widget);
    const top = -2 * this.first.y;
    if (edges) edges.top = top;
    this.button.active = this.ground.active = more > 0;
    this.stop();
    this.arrow.setScale(1, this.isFolded ? 1 : -1);
    const foot = typeof edges?.bottom === 'number' ? edges.bottom : DEFAULT_FOOT_HEIGHT;
    const padding = list.getComponent(Layout)?.paddingTop ?? 0;
    const height = top + padding + foot + (this.isFolded ? 0 : this.openHeight);
    if (height === panel.height || isInstant) {
      panel.height = height;
      this.onResized();
      return;
    }
    list.opacity = 255;
    this.clip(true);
    this.updateDot();
    this.motion = tween(panel)
      .to(UNFOLD_TIME_PER_BUTTON * more, { height })
      .call(() => this.onResized())
      .start();
  }

  private get openHeight(): number {
    const heights = this.shown().map(({ rootHeight }) => rootHeight);
    const whole = heights.slice(1, 1 + VISIBLE_BUTTONS).reduce((sum, height) => sum + height, 0);
    return whole + (heights[1 + VISIBLE_BUTTONS] ?? 0) / 2;
  }

  private onResized(): void {
    this.motion = undefined;
    this.view.getComponent(ScrollView)?.scrollToTop();
    this.list.opacity = this.isFolded ? 0 : 255;
    this.clip(!this.isFolded);
    this.updateDot();
  }

  /** Switches the mask, which costs time in each frame and is only needed for an open or moving panel. */
  private clip(isOn: boolean): void {
    this.view.active = isOn;
    const mask = this.view.getComponent(Mask);
    if (mask) mask.enabled = isOn;
  }

  private onFold(): void {
    this.isFolded = !this.isFolded;
    this.resize();
  }

  /** Shows a red dot on the arrow if a hidden button has one. */
  private updateDot(): void {
    const threshold = this.isFolded ? 0 : 1 + VISIBLE_BUTTONS;
    const top = this.isFolded ? 0 : (this.view.getComponent(ScrollView)?.getScrollOffset().y ?? 0);
    const bottom = this.isFolded ? 0 : top + this.view.height;
    const buttons = this.shown();
    let y = -(buttons[0]?.rootHeight ?? 0);
    this.dot.active = buttons.some((button, index) => {
      const start = y;
      y += button.rootHeight;
      const isHidden = start >= bottom || y <= top;
      const notice = button.get()?.noticeType;
      return isHidden && index > threshold && notice !== undefined && NoticeMgr.Ins.isNoticeShow(notice);
    });
  }
}
