import { Mathf } from '#runtime/Mathf';
import type { EventTouch } from '../input/EventTouch';
import { type Node, NodeEvent } from '../scene/Node';
import { ScrollView } from './ScrollView';

export enum PageEvent {
  Turned = 'page-turned',
}

declare module '../scene/NodeEvents' {
  interface NodeEventMap {
    [PageEvent.Turned]: [page: number];
  }
}

/** Distance that a finger must swipe to turn a page, as a share of its width. */
const MIN_SWIPE = 1 / 6;
/** Minimum seconds between the wheel events of two swipes on a trackpad. */
const SWIPE_PAUSE = 0.15;

/** Shows one child of its content at a time; a swipe turns the page. */
export class PageView extends ScrollView {
  private page = 0;
  /** Time of the last wheel event in seconds. */
  private wheelTime = Number.NEGATIVE_INFINITY;

  constructor() {
    super();
    this.horizontal = true;
    this.vertical = false;
  }

  get pages(): readonly Node[] {
    return this.content?.children ?? [];
  }

  get currentPage(): number {
    return this.page;
  }

  override onEnable(): void {
    super.onEnable();
    this.node.on(NodeEvent.SizeChanged, this.arrange, this);
    this.arrange();
  }

  override onDisable(): void {
    this.node.off(NodeEvent.SizeChanged, this.arrange, this);
    super.onDisable();
  }

  /** Puts the pages side by side, each as wide as the view. */
  arrange(): void {
    const { node, content, pages } = this;
    if (!content) return;
    content.setAnchor(0, 0.5);
    content.setSize(node.width * pages.length, node.height);
    pages.forEach((page, index) => {
      page.setPosition((index + page.anchorX) * node.width, (page.anchorY - 0.5) * node.height);
    });
    this.turnTo(this.page, 0);
  }

  turnTo(page: number, seconds = 0.3): void {
    const next = Mathf.clamp(page, 0, this.pages.length - 1);
    this.scrollToOffset({ x: next * this.node.width, y: 0 }, seconds);
    if (next === this.page) return;
    this.page = next;
    this.node.emit(PageEvent.Turned, next);
  }

  /** Turns one page with each notch of a mouse wheel, and with each swipe on a trackpad, which causes many events. */
  override wheel(dx: number, dy: number): boolean {
    const now = performance.now() / 1000;
    const isNewSwipe = now - this.wheelTime > SWIPE_PAUSE;
    this.wheelTime = now;
    const page = this.page + Math.sign(Math.abs(dx) > Math.abs(dy) ? dx : dy);
    if (!this.pages[page]) return false;
    if (isNewSwipe) this.turnTo(page);
    return true;
  }

  protected override get isAstray(): boolean {
    return this.at.x !== this.page * this.node.width;
  }

  protected override release(touch: EventTouch): void {
    const { node, isDragging } = this;
    const distance = node.toLocal(touch.startLocation).x - node.toLocal(touch.location).x;
    // A finger that only stopped a turning page lets it go on.
    const swiped = isDragging ? distance / node.width : 0;
    super.release(touch);
    this.turnTo(this.page + (Math.abs(swiped) > MIN_SWIPE ? Math.sign(swiped) : 0));
  }
}
