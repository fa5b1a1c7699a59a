import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Point } from '#engine/math/geometry';
import type { Component, ComponentClass } from '#engine/scene/Component';
import { Node, NodeEvent } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { ClassUtils } from '#framework/runtime/ClassUtils';
import { Listener } from '#framework/runtime/Listener';
import { single } from '#framework/runtime/single';
import { TimeMgr } from '#framework/runtime/TimeMgr';
import { BasePanel } from './base/BasePanel';
import type { BaseView } from './base/BaseView';
import { CloudCurtain } from './CloudCurtain';
import { ExclusiveViews } from './ExclusiveViews';
import { LayerMgrBaseComponent, type LayerNews } from './layer/LayerMgrBaseComponent';
import { keepInSafeArea } from './safeArea';
import { type ExclusiveGroup, layerOrder, UIEventType, type UILayerType } from './UIEnums';
import { findViewRef, type OpenData, type ViewClass, ViewRef } from './viewRef';

type AnyView = BaseView<never>;
/** A view by its reference, its class or its class name. */
export type ViewKey = ViewRef<unknown> | ViewClass | string;

/** One view on the screen, from the call of `open` to the end of its closing. */
interface Opened {
  readonly name: string;
  layer: UILayerType;
  data: unknown;
  view: AnyView | undefined;
  closed: boolean;
}

type Hook = Exclude<keyof LayerMgrBaseComponent, keyof Component | 'log' | 'logWarning' | 'logError'>;

/** Opens, stacks, covers and closes every screen. */
export class UIMgr extends Listener {
  static get Ins(): UIMgr {
    return single(UIMgr);
  }

  /** Design units: x is the width, y the height. */
  readonly canvasSize: Point = { x: 720, y: 1280 };
  private root: Node | undefined;
  private readonly layers = new Map<UILayerType, Node>();
  /** In the order of their opening. */
  private opened: Opened[] = [];
  private readonly closing = new Map<string, { view: AnyView; finish: () => void }>();
  private readonly instances = new Map<string, AnyView>();
  private readonly kept = new Set<string>();
  private readonly exclusive = new ExclusiveViews();

  /** Once, at start: the node that carries the layers, and the size of the screen in design units. */
  init(root: Node, _prefabFolder: string, width: number, height: number, _cacheSeconds = 60): void {
    this.root = root;
    this.canvasSize.x = width;
    this.canvasSize.y = height;
    for (const type of layerOrder) {
      const layer = new Node(`layer${type}`);
      this.layers.set(type, layer);
      root.addChild(layer);
    }
    const resize = () => {
      this.canvasSize.x = root.width;
      this.canvasSize.y = root.height;
      for (const layer of this.layers.values()) layer.setSize(root.width, root.height);
    };
    root.on(NodeEvent.SizeChanged, resize, this);
    resize();
  }

  /** Puts a component on a layer's node that hears of every view. */
  addLayerComponent<T extends LayerMgrBaseComponent>(
    layer: UILayerType,
    type: ComponentClass<T>,
  ): T | undefined {
    return this.layers.get(layer)?.addComponent(type);
  }

  open<D>(key: ViewRef<D>, layer: UILayerType, ...data: undefined extends D ? [data?: D] : [data: D]): void;
  open<V extends AnyView>(key: new () => V, layer: UILayerType, data?: OpenData<V>): void;
  open(key: string, layer: UILayerType, data?: unknown): void;
  open(key: ViewKey, layer: UILayerType, data?: unknown): void {
    const name = nameOf(key);
    if (this.exclusive.mustWait(name, { key, layer, data }, (other) => this.isOpen(other))) return;
    const there = this.find(name);
    if (there) {
      this.reopen(there, layer, data);
      return;
    }
    this.closing.get(name)?.finish();
    const entry: Opened = { name, layer, data, view: undefined, closed: false };
    this.opened.push(entry);
    this.tellLayers('onViewOpen', [name, layer]);
    const view = this.instances.get(name);
    if (view) this.show(entry, view);
    else this.build(entry, key);
  }

  /** Nothing happens when the view is not open. True plays its closing animation and sound. */
  close(key: ViewKey, flag = true): void {
    const name = nameOf(key);
    this.exclusive.forget(name);
    const entry = this.find(name);
    if (!entry) return;
    this.opened = this.opened.filter((other) => other !== entry);
    entry.closed = true;
    const { view, layer } = entry;
    if (!view) {
      this.announceClose(name, layer);
      return;
    }
    this.guard(view, view.removeEvents);
    this.dispatchEvent(UIEventType.StartCloseAnimation, name);
    this.tellLayers('onViewCloseAnimationStart', [name, layer]);
    const finish = () => {
      if (this.closing.get(name)?.finish !== finish) return;
      this.closing.delete(name);
      view.stopAnimation();
      this.guard(view, view.onClose);
      view.root.touchless = false;
      view.root.removeFromParent();
      if (view instanceof BasePanel) view.masker.removeFromParent();
      this.updateCovering(view);
      this.announceClose(name, layer);
    };
    this.closing.set(name, { view, finish });
    this.updateCovering(view);
    view.root.touchless = true;
    if (flag && view.isPlayDefaultCloseSound) AudioMgr.Ins.playSound(AudioConfig.Close_View);
    if (flag) view.animateClosing(finish);
    else finish();
  }

  /** Closes the views of a layer but for the exempt ones; `drop` forgets their instances too. */
  closeByLayerType(layer: UILayerType, drop = false, flag = false): void {
    for (const entry of [...this.opened]) {
      if (entry.layer !== layer || this.kept.has(entry.name)) continue;
      this.close(entry.name, flag);
      if (drop) this.drop(entry.name);
    }
  }

  closeAllViewAndPanel(): void {
    for (const entry of [...this.opened]) this.close(entry.name, false);
  }

  /** Exempts a view from bulk closing. */
  addCloseExclude(key: ViewKey): void {
    this.kept.add(nameOf(key));
  }

  removeCloseExclude(key: ViewKey): void {
    this.kept.delete(nameOf(key));
  }

  removeCloseExcude(key: ViewKey): void {
    this.removeCloseExclude(key);
  }

  /** Drops the instances that are kept after closing. */
  clearInstanceCacheStore(): void {
    for (const name of [...this.instances.keys()]) if (!this.find(name)) this.drop(name, true);
  }

  isOpen(key: ViewKey): boolean {
    return this.find(nameOf(key)) !== undefined;
  }

  /** Open, and not covered by an opaque view. */
  isOpenAndShowed(key: ViewKey): boolean {
    return this.find(nameOf(key))?.view?.visible ?? false;
  }

  getView<V extends AnyView>(key: new () => V): V | undefined;
  getView(key: ViewKey): AnyView | undefined;
  getView(key: ViewKey): AnyView | undefined {
    return this.find(nameOf(key))?.view;
  }

  /** The view that was opened last on a layer. */
  getTopView(layer: UILayerType): AnyView | undefined {
    return this.opened.filter((entry) => entry.layer === layer && entry.view).at(-1)?.view;
  }

  getLayer(layer: UILayerType): Node | undefined {
    return this.layers.get(layer);
  }

  /** Whether the node stands in an open view that is shown. */
  isInStage(node: Node): boolean {
    return this.opened.some(
      ({ view }) => view?.visible && (view.root === node || view.root.isAncestorOf(node)),
    );
  }

  /** Refreshes an open view, without data. */
  updateView(key: ViewKey): void {
    const view = this.getView(key);
    if (view) this.guard(view, view.updateView);
  }

  addMutuallyExclusive(group: ExclusiveGroup, views: ViewKey[], order: number): void {
    this.exclusive.add(group, views.map(nameOf), order);
  }

  removeMutuallyExclusive(views: ViewKey[]): void {
    this.exclusive.remove(views.map(nameOf));
  }

  /** Draws clouds over the screen; fulfilled once they cover it. They leave by themselves. */
  showCloud(): Promise<void> {
    return this.root ? new CloudCurtain(this.root).cover() : Promise.resolve();
  }

  /** Tells the layers that the game returns to the login. */
  beforeRestart(): void {
    for (const component of this.layerComponents()) component.onBeforeRestart();
  }

  private find(name: string): Opened | undefined {
    return this.opened.find((entry) => entry.name === name);
  }

  /** New data for a view that is open: no second instance, and it comes to the front. */
  private reopen(entry: Opened, layer: UILayerType, data: unknown): void {
    entry.data = data;
    entry.layer = layer;
    const { view } = entry;
    if (!view) return;
    this.opened = [...this.opened.filter((other) => other !== entry), entry];
    this.hang(entry, view);
    this.guard(view, view.initRunData, data);
    if (!entry.closed) this.guard(view, view.updateView, data);
    if (entry.closed) return;
    this.updateCovering(view);
    this.dispatchEvent(UIEventType.Open, entry.name, layer);
    TimeMgr.Ins.callFew(() => this.announceDone(entry, view));
  }

  private async build(entry: Opened, key: ViewKey): Promise<void> {
    const source = typeof key === 'string' ? (findViewRef(key) ?? ClassUtils.getClassByName(key)) : key;
    try {
      if (!source) throw new Error('no screen has this name');
      const type = source instanceof ViewRef ? await source.load() : (source as ViewClass);
      if (entry.closed) return;
      const view = new type();
      const prefab = await loadPrefab(view.skinName);
      // Somebody may have closed it, and opened it again, while it loaded.
      if (entry.closed) return;
      view.host = { close: (which, flag) => this.close(which.name, flag) };
      this.instances.set(entry.name, view);
      ResourceManager.sInstance.cacheAsset(prefab);
      this.prefabs.set(entry.name, prefab);
      view.setUp(prefab.create());
      this.show(entry, view);
    } catch (error) {
      this.logError(`View "${entry.name}" cannot open`, error);
      if (entry.closed) return;
      this.opened = this.opened.filter((other) => other !== entry);
      entry.closed = true;
      this.announceClose(entry.name, entry.layer);
    }
  }
  private readonly prefabs = new Map<string, PrefabAsset>();

  /** The steps of an opening. A view that closes itself in one of them ends the sequence. */
  private show(entry: Opened, view: AnyView): void {
    const { name } = entry;
    entry.view = view;
    this.hang(entry, view);
    if (!view.isInit) {
      this.guard(view, view.init, view.root);
      view.isInit = true;
      keepInSafeArea(view.root, view.ignoreWidgetTopAdjust, view.ignoreWidgetBottomAdjust);
    }
    const steps = [
      () => this.tellLayers('onViewLoadDone', [name, entry.layer]),
      () => this.guard(view, view.initRunData, entry.data),
      () => this.guard(view, view.updateView, entry.data),
      () => this.guard(view, view.addEvents),
      () => this.updateCovering(view),
      () => this.dispatchEvent(UIEventType.Open, name, entry.layer),
    ];
    for (const step of steps) {
      step();
      if (entry.closed) return;
    }
    // Callers of `open` still run: the end of the opening is never told inside their call.
    let inside = true;
    view.animateOpening(() => {
      if (inside) TimeMgr.Ins.callFew(() => this.announceDone(entry, view));
      else this.announceDone(entry, view);
    });
    inside = false;
  }

  private hang(entry: Opened, view: AnyView): void {
    const layer = this.layers.get(entry.layer);
    if (!layer) throw new Error('The view manager has no layers before init');
    if (view instanceof BasePanel) {
      view.masker.setSize(layer.width, layer.height);
      layer.addChild(view.masker);
    }
    layer.addChild(view.root);
  }

  private announceDone(entry: Opened, view: AnyView): void {
    if (entry.closed) return;
    this.guard(view, view.onOpenAnimationCompleted);
    if (entry.closed) return;
    this.dispatchEvent(UIEventType.OpenAnimationDone, entry.name);
    this.tellLayers('onViewOpenDone', [entry.name, entry.layer]);
  }

  private announceClose(name: string, layer: UILayerType): void {
    this.tellLayers('onViewCloseDone', [name, layer]);
    this.dispatchEvent(UIEventType.Close, name);
    const next = this.exclusive.next((other) => this.isOpen(other));
    if (next) this.open(next.key as string, next.layer, next.data);
  }

  private drop(name: string, evenCached = false): void {
    const view = this.instances.get(name);
    if (!view || (view.alwaysCache && !evenCached)) return;
    this.closing.get(name)?.finish();
    this.instances.delete(name);
    this.guard(view, view.destroy);
    const prefab = this.prefabs.get(name);
    this.prefabs.delete(name);
    if (prefab) ResourceManager.sInstance.uncacheAsset(prefab);
  }

  /** What stands below an opaque view is not drawn and not in focus. */
  private updateCovering(changed: AnyView): void {
    const shown = layerOrder.flatMap((type) =>
      this.opened.filter((entry) => entry.layer === type && entry.view),
    );
    let covered = false;
    for (const { view } of shown.reverse()) {
      if (!view) continue;
      this.setVisible(view, !covered);
      covered ||= view.isOpaque;
    }
    if (!shown.some((entry) => entry.view === changed)) this.setVisible(changed, false, true);
  }

  private setVisible(view: AnyView, visible: boolean, closing = false): void {
    if (!closing) {
      view.root.drawn = visible;
      if (view instanceof BasePanel) view.masker.drawn = visible;
    }
    if (view.visible !== visible) {
      view.visible = visible;
      this.guard(view, view.onVisibleChange);
    }
    if (view.isFocus !== visible) {
      view.isFocus = visible;
      this.guard(view, view.onFocusUpdate);
    }
  }

  private layerComponents(): LayerMgrBaseComponent[] {
    return [...this.layers.values()].flatMap((layer) =>
      layer.components.filter((c): c is LayerMgrBaseComponent => c instanceof LayerMgrBaseComponent),
    );
  }

  private tellLayers(hook: Exclude<Hook, 'onBeforeRestart'>, news: LayerNews): void {
    for (const component of this.layerComponents()) component[hook](this, news);
  }

  /** A fault in one screen must not keep the others from opening and closing. */
  private guard<A extends unknown[]>(view: AnyView, hook: (...args: A) => void, ...args: unknown[]): void {
    try {
      hook.apply(view, args as A);
    } catch (error) {
      this.logError(`${view.name} failed in ${hook.name}`, error);
    }
  }
}

function nameOf(key: ViewKey): string {
  if (typeof key === 'string') return key;
  return key instanceof ViewRef ? key.name : ClassUtils.getClassName(key);
}

function loadPrefab(path: string): Promise<PrefabAsset> {
  return new Promise((resolve, reject) => {
    ResourceManager.sInstance.load(path, PrefabAsset, (error, asset) => {
      if (asset) resolve(asset as PrefabAsset);
      else reject(error ?? new Error(`no prefab at "${path}"`));
    });
  });
}
