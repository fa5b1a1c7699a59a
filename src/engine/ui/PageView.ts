import { type EventTouch, TouchType } from '../input/EventTouch';
import type { Node } from '../scene/Node';
import { ScrollView } from './ScrollView';

export enum PageEvent {
  Turned = 'page-turned',
}

/** Shows one child of its content at a time; a swipe turns the page. */
export class PageView extends ScrollView {
  private page = 0;
  private swipe = 0;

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

  addPage(page: Node): void {
    this.content.addChild(page);
    this.arrange();
  }

  override onEnable(): void {
    super.onEnable();
    this.arrange();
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
    const next = Math.max(0, Math.min(page, this.pages.length - 1));
    this.scrollToOffset({ x: next * this.node.width, y: 0 }, seconds);
    if (next === this.page) return;
    this.page = next;
    this.node.emit(PageEvent.Turned, next);
  }

  override watch(touch: EventTouch): boolean {
    const taken = super.watch(touch);
    if (touch.type === TouchType.TOUCH_MOVE) this.swipe = touch.startLocation.x - touch.location.x;
    else if (touch.type !== TouchType.TOUCH_START && this.swipe) {
      const far = Math.abs(this.swipe) > this.node.width / 6;
      this.turnTo(this.page + (far ? Math.sign(this.swipe) : 0));
      this.swipe = 0;
    }
    return taken;
  }
}
