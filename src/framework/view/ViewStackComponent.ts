import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { BaseComponent } from '#extension/components/BaseComponent';
import { ResourceManager } from '#extension/resources/ResourceManager';
import type { BaseView } from './base/BaseView';
import { callHook } from './callHook';
import type { OpenData } from './viewRef';

type PageClass<V extends BaseView<never>> = new () => V;

interface Page {
  view: BaseView<never>;
  data: unknown;
  loading: number;
  listening: boolean;
  prefab: PrefabAsset | undefined;
}

/** Shows one page at a time. A page is built on first use and listens only while it is shown. */
export class ViewStackComponent extends BaseComponent {
  private readonly pages = new Map<PageClass<BaseView<never>>, Page>();
  private current: Page | undefined;

  open<V extends BaseView<never>>(type: PageClass<V>, data?: OpenData<V>): void {
    let page = this.pages.get(type);
    if (!page) {
      page = { view: new type(), data, loading: 0, listening: false, prefab: undefined };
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
      callHook(page.view, page.view.onClose);
      callHook(page.view, page.view.destroy);
      if (page.prefab) ResourceManager.sInstance.uncacheAsset(page.prefab);
    }
    this.pages.clear();
    this.current = undefined;
  }

  /** The page is shown again with its screen. */
  override onEnable(): void {
    super.onEnable();
    if (this.current?.view.isInit) this.listen(this.current);
  }

  override onDisable(): void {
    super.onDisable();
    if (this.current) this.rest(this.current);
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
      else view.hide();
    }) as number;
  }

  private show(page: Page): void {
    const { view } = page;
    view.show();
    view.visible = true;
    view.isFocus = true;
    callHook(view, view.initRunData, page.data);
    callHook(view, view.updateView, page.data);
    // One of the two may have opened another page.
    if (this.current === page) this.listen(page);
  }

  private putAway(page: Page): void {
    if (!page.view.isInit) return;
    this.rest(page);
    page.view.hide();
  }

  private listen(page: Page): void {
    page.view.visible = true;
    page.view.isFocus = true;
    if (page.listening || !this.enabledInHierarchy) return;
    page.listening = true;
    callHook(page.view, page.view.addEvents);
  }

  private rest(page: Page): void {
    page.view.visible = false;
    page.view.isFocus = false;
    if (!page.listening) return;
    page.listening = false;
    callHook(page.view, page.view.removeEvents);
  }
}
