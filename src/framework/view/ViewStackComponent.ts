import { BaseComponent } from '#extension/components/BaseComponent';
import { i18n } from '#runtime/i18n';
import type { BaseView } from './base/BaseView';
import { callHook } from './callHook';
import { loadView } from './loadView';
import { PopMgr } from './PopMgr';
import { tellIfSlow } from './tellIfSlow';
import { UIMgr } from './UIMgr';
import type { OpenData, ViewRef } from './viewRef';

type PageClass<V extends BaseView<never>> = new () => V;
/** A page by its reference, or by its class. */
type PageKey = ViewRef<unknown> | PageClass<BaseView<never>>;

interface Page {
  /** Undefined while it loads. */
  view: BaseView<never> | undefined;
  data: unknown;
  isListening: boolean;
}

/**
 * Shows one page at a time. A page is built on first use, and closes when another one or no screen shows. It has event
 * listeners only while it is shown.
 */
export class ViewStackComponent extends BaseComponent {
  private readonly pages = new Map<PageKey, Page>();
  private current: Page | undefined;

  open<D>(key: ViewRef<D>, ...data: undefined extends D ? [data?: D] : [data: D]): void;
  open<V extends BaseView<never>>(key: PageClass<V>, data?: OpenData<V>): void;
  open(key: PageKey, data?: unknown): void {
    let page = this.pages.get(key);
    if (!page) {
      page = { view: undefined, data, isListening: false };
      this.pages.set(key, page);
      void this.load(key, page);
    }
    page.data = data;
    if (this.current && this.current !== page) this.putAway(this.current);
    this.current = page;
    if (page.view) this.show(page, page.view);
  }

  /** Whether there is no page, or the last one couldn't load: then a second tap on its tab should open it again. */
  get isEmpty(): boolean {
    return this.current === undefined;
  }

  isOpen(key: PageKey): boolean {
    return this.current !== undefined && this.pages.get(key) === this.current;
  }

  getCurView(): BaseView<never> | undefined {
    return this.current?.view;
  }

  /** Destroys all pages. */
  dispose(): void {
    for (const page of this.pages.values()) {
      this.putAway(page);
      if (page.view) callHook(page.view, page.view.destroy);
    }
    this.pages.clear();
    this.current = undefined;
  }

  /** Shows the current page again with its screen, unless the screen opens a page itself first. */
  override onEnable(): void {
    super.onEnable();
    this.scheduleOnce(() => {
      const page = this.current;
      if (!page?.view || page.isListening) return;
      reveal(page.view);
      this.listen(page, page.view);
    });
  }

  override onDisable(): void {
    super.onDisable();
    if (this.current) this.putAway(this.current);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.dispose();
  }

  private async load(key: PageKey, page: Page): Promise<void> {
    const endWait = tellIfSlow(() => this.current === page && this.enabledInHierarchy);
    try {
      const [view, prefab] = await loadView(key);
      // The stack may have been disposed.
      if (this.pages.get(key) !== page) return;
      view.host = { close: (_, flag) => UIMgr.Ins.getViewAround(this.node)?.close(flag) };
      view.build(prefab);
      this.node.addChild(view.root);
      callHook(view, view.init, view.root, false);
      view.isInit = true;
      page.view = view;
      if (this.current === page) this.show(page, view);
      else view.root.active = false;
    } catch (error) {
      this.logError(`Page "${key.name}" cannot open`, error);
      if (this.pages.get(key) !== page) return;
      // The next attempt loads the page again.
      this.pages.delete(key);
      if (this.current === page) this.current = undefined;
      PopMgr.Ins.show(i18n('加载失败，请检查网络'));
    } finally {
      endWait();
    }
  }

  private show(page: Page, view: BaseView<never>): void {
    reveal(view);
    callHook(view, view.initRunData, page.data);
    callHook(view, view.updateView, page.data);
    // One of the two hooks may have opened another page.
    if (this.current === page) this.listen(page, view);
  }

  private listen(page: Page, view: BaseView<never>): void {
    if (page.isListening || !view.visible || !this.enabledInHierarchy) return;
    page.isListening = true;
    callHook(view, view.addEvents);
    view.serveCloseButton();
  }

  private putAway(page: Page): void {
    const { view } = page;
    if (!view?.visible) return;
    view.visible = false;
    view.isFocus = false;
    if (page.isListening) callHook(view, view.removeEvents);
    view.hearing.end();
    page.isListening = false;
    callHook(view, view.hide);
    callHook(view, view.onClose);
  }
}

function reveal(view: BaseView<never>): void {
  view.visible = true;
  view.isFocus = true;
  callHook(view, view.show);
}
