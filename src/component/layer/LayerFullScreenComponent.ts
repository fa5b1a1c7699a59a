import { Widget } from '#engine/layout/Widget';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { LayerMgrBaseComponent, type LayerNews } from '#framework/view/layer/LayerMgrBaseComponent';
import { mainScreens } from '#framework/view/layer/mainScreens';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';

/** Width of a screen, and so the distance between two of them. */
const SCREEN_WIDTH = 720;
const SLIDE_TIME = 0.2;

interface Slot {
  readonly name: string;
  readonly x: number;
  /** Whether the screen has loaded but hasn't reported yet that it is open. */
  isOpening: boolean;
}

/**
 * Slides between the main screens. Each new one gets a slot beside the others, the whole layer moves there, and
 * screens that are out of sight then are closed.
 */
export class LayerFullScreenComponent extends LayerMgrBaseComponent {
  /** The screen that was slid to last, or is being slid to. */
  private current = '';
  /** The screen that the next slide starts from; undefined when none is due. */
  private leaving: string | undefined;
  private slots: Slot[] = [];
  private slide: Tween<Node> | undefined;

  /** Whether another screen slides in, or loads before its slide. */
  override get isSwitching(): boolean {
    return this.slide !== undefined || this.leaving !== undefined;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(UIMgr.Ins, UIEventType.Open, this.onOpened);
  }

  override onViewOpen(_sender: unknown, [name, layer]: LayerNews): void {
    if (!isOurs(name, layer) || name === this.current) return;
    if (this.current) this.leaving = this.current;
    this.place(name);
    this.current = name;
  }

  /** Starts the slide once the new screen has loaded. */
  override onViewLoadDone(_sender: unknown, [name, layer]: LayerNews): void {
    if (!isOurs(name, layer)) return;
    const root = UIMgr.Ins.getView(name)?.root;
    if (!root) return;
    const slot = this.place(name);
    slot.isOpening = true;
    moveTo(root, slot.x);
    if (name === this.current && this.leaving !== undefined) this.slideFrom(this.leaving);
  }

  override onViewCloseDone(_sender: unknown, [name]: LayerNews): void {
    this.slots = this.slots.filter((slot) => slot.name !== name);
    if (name !== this.current) return;
    // The current screen was closed without a slide, or can't load: the one that was opened last before it takes its place.
    this.stopSlide();
    const { mainScreen } = UIMgr.Ins.place;
    const next = this.slots.find((slot) => slot.name === mainScreen) ?? this.slots.at(-1);
    this.current = next?.name ?? '';
    this.node.x = next ? 0 - next.x : 0;
  }

  override onBeforeRestart(): void {
    this.stopSlide();
    this.current = '';
    this.node.x = 0;
  }

  /** Slides back to a screen that is opened again while it still exists, such as one that is sliding away. */
  private onOpened(...news: LayerNews): void {
    const slot = this.slots.find(({ name }) => name === news[0]);
    if (slot && !slot.isOpening && slot.name !== this.current) {
      this.onViewOpen(UIMgr.Ins, news);
      this.onViewLoadDone(UIMgr.Ins, news);
    }
    if (slot) slot.isOpening = false;
  }

  /** The slot of a screen. A new one is added at the left or right end, by the order of the main screens. */
  private place(name: string): Slot {
    const known = this.slots.find((slot) => slot.name === name);
    if (known) return known;
    const { slots, current } = this;
    const isRight = mainScreens.indexOf(current) < mainScreens.indexOf(name);
    const beside = current ? slots.at(isRight ? -1 : 0) : undefined;
    const slot: Slot = {
      name,
      x: beside ? beside.x + (isRight ? SCREEN_WIDTH : -SCREEN_WIDTH) : 0,
      isOpening: false,
    };
    this.slots = isRight ? [...slots, slot] : [slot, ...slots];
    return slot;
  }

  private slideFrom(from: string): void {
    this.stopSlide();
    const to = this.place(this.current).x;
    this.slide = tween(this.node)
      .to(SLIDE_TIME, { x: 0 - to })
      .call(() => this.arrive(from))
      .start();
  }

  private arrive(from: string): void {
    this.slide = undefined;
    const isGone = ({ name, x }: Slot) => name !== this.current && Math.abs(x + this.node.x) >= SCREEN_WIDTH;
    const gone = this.slots.filter(isGone);
    this.slots = this.slots.filter((slot) => !gone.includes(slot));
    for (const { name } of gone) UIMgr.Ins.close(name, false);
    UIMgr.Ins.dispatchEvent(UIEventType.TweenPlayDone, from);
  }

  private stopSlide(): void {
    this.slide?.stop();
    this.slide = undefined;
    this.leaving = undefined;
  }
}

const isOurs = (name: string, layer: UILayerType) =>
  layer === UILayerType.FullScreen && mainScreens.includes(name);

/** Moves a screen's root. A widget on it has to be adjusted, or it would move the root back. */
function moveTo(root: Node, x: number): void {
  root.x = x;
  const widget = root.getComponent(Widget);
  if (!widget) return;
  if (typeof widget.horizontalCenter === 'number') widget.horizontalCenter = x;
  if (typeof widget.left === 'number' && typeof widget.right === 'number') {
    widget.left = x;
    widget.right = -x;
  }
}
