import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { BaseComponent } from '#extension/components/BaseComponent';
import { ResourceManager } from '#extension/resources/ResourceManager';
import type { BaseView } from './base/BaseView';
import { callHook } from './callHook';
import { UIMgr } from './UIMgr';
import type { OpenData } from './viewRef';

type PageClass<V extends BaseView<never>> = new () => V;

interface Page {
  view: BaseView<never>;
  data: unknown;
  loading: number;
  isShown: boolean;
  isListening: boolean;
  prefab: PrefabAsset | undefined;
}

/**
 * Shows one page at a time. A page is built on first use. It closes when another takes its place or its screen goes,
 * and listens only while it is shown.
 */
export class ViewStackComponent extends BaseComponent {
  private readonly pages = new Map<PageClass<BaseView<never>>, Page>();
  private current: Page | undefined;

  open<V extends BaseView<never>>(type: PageClass<V>, data?: OpenData<V>): void {
    let page = this.pages.get(type);
    if (!page) {
      const view = new type();
      view.host = { close: (_, flag) => UIMgr.Ins.getViewAround(this.node)?.close(flag) };
      page = { view, data, loading: 0, isShown: false, isListening: false, prefab: undefined };
      this.pages.set(type, page);
    }
    page.data = data;
    if (this.current && this.current !== page) this.putAway(this.current);
    this.current = page;
    if (page.view.isInit) this.show(page);
    else if (!page.loading) this.load(page);
  }

  isOpen(type: PageClass<BaseView<never>>): boolean {
    return this.current !== undefined && this.pages.get(type) === this.current;
  }

  getCurView(): BaseView<never> | undefined {
    return this.current?.view;
  }

  /** Destroys all pages. */
  dispose(): void {
    for (const page of this.pages.values()) {
      ResourceManager.sInstance.stopLoad(page.loading);
      if (!page.view.isInit) continue;
      this.putAway(page);
      callHook(page.view, page.view.destroy);
      if (page.prefab) ResourceManager.sInstance.uncacheAsset(page.prefab);
    }
    this.pages.clear();
    this.current = undefined;
  }

  /** The page is shown again with its screen, unless this opens one by itself, as screens do when they open. */
  override onEnable(): void {
    super.onEnable();
    this.scheduleOnce(() => {
      const page = this.current;
      if (!page?.view.isInit || page.isListening) return;
      this.reveal(page);
      this.listen(page);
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

  private load(page: Page): void {
    const { view } = page;
    page.loading = ResourceManager.sInstance.load(view.skinName, PrefabAsset, (error, asset) => {
      page.loading = 0;
      if (!asset) {
        this.logError(`Page "${view.name}" cannot open`, error);
        return;
      }
      page.prefab = asset as PrefabAsset;
      ResourceManager.sInstance.cacheAsset(page.prefab);
      view.setUp(page.prefab.create());
      this.node.addChild(view.root);
      callHook(view, view.init, view.root, false);
      view.isInit = true;
      if (this.current === page) this.show(page);
      else view.root.active = false;
    }) as number;
  }

  private show(page: Page): void {
    const { view } = page;
    this.reveal(page);
    callHook(view, view.initRunData, page.data);
    callHook(view, view.updateView, page.data);
    // One of the two may have opened another page.
    if (this.current === page) this.listen(page);
  }

  private reveal(page: Page): void {
    const { view } = page;
    page.isShown = true;
    view.visible = true;
    view.isFocus = true;
    callHook(view, view.show);
  }

  private listen(page: Page): void {
    const { view } = page;
    if (page.isListening || !page.isShown || !this.enabledInHierarchy) return;
    page.isListening = true;
    callHook(view, view.addEvents);
    view.serveCloseButton();
  }

  private putAway(page: Page): void {
    const { view } = page;
    if (!page.isShown) return;
    page.isShown = false;
    view.visible = false;
    view.isFocus = false;
    if (page.isListening) callHook(view, view.removeEvents);
    view.hearing.end();
    page.isListening = false;
    callHook(view, view.hide);
    callHook(view, view.onClose);
  }
}
