import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { currentTouch } from '#engine/input/TouchDispatcher';
import type { Point } from '#engine/math/geometry';
import type { Component, ComponentClass } from '#engine/scene/Component';
import { frame } from '#engine/scene/frame';
import { Node, NodeEvent } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { ClassUtils } from '#runtime/ClassUtils';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import type { BaseView } from './base/BaseView';
import { CloudCurtain } from './CloudCurtain';
import { callHook } from './callHook';
import { DoubleTapGuard } from './DoubleTapGuard';
import { ExclusiveViews } from './ExclusiveViews';
import { LayerMgrBaseComponent, type LayerNews } from './layer/LayerMgrBaseComponent';
import { loadPictures } from './loadPictures';
import { loadView } from './loadView';
import { contains, maskOf, nodesOf, OpenView, OpenViews } from './OpenViews';
import { PopMgr } from './PopMgr';
import { ShortStays } from './ShortStays';
import { keepInSafeArea } from './safeArea';
import { tellIfSlow } from './tellIfSlow';
import { type ExclusiveGroup, layerOrder, type UIEvents, UIEventType, UILayerType } from './UIEnums';
import { findViewRef, type OpenData, type ViewClass, ViewRef } from './viewRef';

/** Maximum number of closed screens that stay in memory, which is scarce on small phones. */
const MAX_CLOSED_VIEWS = 20;

type AnyView = BaseView<never>;
/** A view by its reference, its class or its class name. */
export type ViewKey = ViewRef<unknown> | ViewClass | string;

type Hook = Extract<Exclude<keyof LayerMgrBaseComponent, keyof Component>, `on${string}`>;

/** Opens, stacks, covers and closes every screen. */
export class UIMgr extends Listener<UIEvents> {
  static get Ins(): UIMgr {
    return single(UIMgr);
  }

  /** Width (x) and height (y) in design units. */
  readonly canvasSize: Point = { x: 720, y: 1280 };
  private root: Node | undefined;
  private readonly layers = new Map<UILayerType, Node>();
  private readonly opened = new OpenViews();
  /** Closed views whose closing animation is still running. */
  private readonly closing = new Map<string, { finish: () => void }>();
  private readonly instances = new Map<string, AnyView>();
  /** Names of the views that `closeByLayerType` leaves open. */
  private readonly closeExcluded = new Set<string>();
  private readonly exclusive = new ExclusiveViews();
  private readonly shortStays = new ShortStays(this.opened);
  private doubleTaps: DoubleTapGuard | undefined;

  /** Called once at start with the parent node of the layers and the size of the screen in design units. */
  init(root: Node, _prefabFolder: string, width: number, height: number, _cacheSeconds = 60): void {
    this.root = root;
    this.canvasSize.x = width;
    this.canvasSize.y = height;
    for (const type of layerOrder) {
      const layer = new Node(`layer${type}`);
      this.layers.set(type, layer);
      root.addChild(layer);
    }
    this.doubleTaps = new DoubleTapGuard(root, this.layers.get(UILayerType.Menu));
    const resize = () => {
      this.canvasSize.x = root.width;
      this.canvasSize.y = root.height;
      for (const layer of this.layers.values()) layer.setSize(root.width, root.height);
    };
    root.on(NodeEvent.SizeChanged, resize, this);
    resize();
  }

  /** Adds a component to a layer's node. It is told of every view that opens or closes. */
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
    // Finishes a running closing animation first. Its listeners may open the same view.
    this.closing.get(name)?.finish();
    if (this.exclusive.mustWait(name, { key, layer, data }, this.isOnScreen)) return;
    findViewRef(name)?.onAsked?.(data);
    const openEntry = this.opened.find(name);
    if (openEntry) {
      this.reopen(openEntry, layer, data);
      return;
    }
    const entry = new OpenView(name, layer, data);
    this.opened.add(entry);
    this.tellLayers('onViewOpen', [name, layer]);
    if (entry.closed) return;
    const view = this.instances.get(name);
    if (view) this.show(entry, view);
    else this.build(entry, key);
  }

  /** Closes a view if it is open. With `flag`, its closing animation and sound are played. */
  close(key: ViewKey, flag = true): void {
    const name = nameOf(key);
    this.exclusive.forget(name);
    const entry = this.opened.find(name);
    if (!entry) return;
    this.opened.remove(entry);
    entry.closed = true;
    const { view, layer } = entry;
    if (!view) {
      this.announceClose(name, layer);
      return;
    }
    this.doubleTaps?.onClose(view);
    // After a tap that closes a panel, the next one is meant for what lies below, although the mask still fades. If the panel
    // closes by itself, the mask catches the taps that were meant for it.
    const leaving = currentTouch() ? nodesOf(view) : [view.root];
    const before = leaving.map(({ touchless }) => touchless);
    const finish = () => {
      if (this.closing.get(name) !== closing) return;
      this.closing.delete(name);
      view.stopAnimation();
      // Late replies may have started new timers during the closing animation.
      view.hearing.end();
      for (const [i, node] of leaving.entries()) node.touchless = before[i];
      callHook(view, view.onClose);
      // A hook may have opened it again.
      if (this.opened.find(name)?.view === view) return;
      for (const node of nodesOf(view)) node.removeFromParent();
      this.dropOldest(name, view);
      this.announceClose(name, layer);
    };
    const closing = { finish };
    this.closing.set(name, closing);
    for (const node of leaving) node.touchless = true;
    const steps = [
      () => callHook(view, view.removeEvents),
      () => this.dropAskedIn(view),
      () => view.hearing.end(),
      () => this.dispatchEvent(UIEventType.StartCloseAnimation, name),
      () => this.tellLayers('onViewCloseAnimationStart', [name, layer]),
      () => this.opened.updateCovering(),
      () => entry.show(false),
    ];
    for (const step of steps) {
      step();
      if (this.closing.get(name) !== closing) return;
    }
    if (flag && view.isPlayDefaultCloseSound) AudioMgr.Ins.playSound(AudioConfig.Close_View);
    if (flag) view.animateClosing(finish);
    else finish();
  }

  /** Closes the views of a layer except the excluded ones. With `drop`, their instances are destroyed too. */
  closeByLayerType(layer: UILayerType, drop = false, flag = false): void {
    // Views that wait for the end of a closed one must not open in its place.
    this.exclusive.forgetWhere((name, request) => request.layer === layer && !this.closeExcluded.has(name));
    for (const entry of [...this.opened.all]) {
      if (entry.layer !== layer || this.closeExcluded.has(entry.name)) continue;
      this.close(entry.name, flag);
      if (drop) this.drop(entry.name);
    }
  }

  closeAllViewAndPanel(): void {
    this.exclusive.forgetWhere(() => true);
    for (const entry of [...this.opened.all]) this.close(entry.name, false);
  }

  /** Closes the views that were opened with such data. */
  closeWhere(test: (data: unknown) => boolean): void {
    for (const { name, data } of [...this.opened.all]) if (test(data)) this.close(name);
  }

  /** Excludes a view from `closeByLayerType`. */
  addCloseExclude(key: ViewKey): void {
    this.closeExcluded.add(nameOf(key));
  }

  removeCloseExclude(key: ViewKey): void {
    this.closeExcluded.delete(nameOf(key));
  }

  removeCloseExcude(key: ViewKey): void {
    this.removeCloseExclude(key);
  }

  /** Destroys the instances of closed views; with `evenCached` also those with `alwaysCache`. */
  clearInstanceCacheStore(evenCached = true): void {
    for (const name of [...this.instances.keys()]) if (!this.opened.find(name)) this.drop(name, evenCached);
  }

  isOpen(key: ViewKey): boolean {
    return this.opened.find(nameOf(key)) !== undefined;
  }

  /** To be called when a tap has shown a menu, which may lie under the finger. Blocks the second half of a double tap. */
  ignoreSecondTap(): void {
    this.doubleTaps?.onChange();
  }

  /** Whether a view is closing, or the second half of a tap that has closed or opened one is still blocked. */
  get isClosing(): boolean {
    return this.closing.size > 0 || this.doubleTaps?.isOn === true;
  }

  /** Whether the view is open and not covered by an opaque one. */
  isOpenAndShowed(key: ViewKey): boolean {
    return this.opened.find(nameOf(key))?.view?.visible ?? false;
  }

  getView<V extends AnyView>(key: new () => V): V | undefined;
  getView(key: ViewKey): AnyView | undefined;
  getView(key: ViewKey): AnyView | undefined {
    return this.opened.find(nameOf(key))?.view;
  }

  getLayerOf(key: ViewKey): UILayerType | undefined {
    return this.opened.find(nameOf(key))?.layer;
  }

  /** The view that was opened last on a layer. */
  getTopView(layer: UILayerType): AnyView | undefined {
    return this.opened.top(layer);
  }

  getLayer(layer: UILayerType): Node | undefined {
    return this.layers.get(layer);
  }

  /** Where the player is: the main screen, and the views that cover it. */
  get place(): Readonly<Pick<OpenViews, 'covers' | 'front' | 'mainScreen'>> {
    return this.opened;
  }

  /** The open view that contains a node. */
  getViewAround(node: Node): AnyView | undefined {
    return this.opened.all.find(({ view }) => view?.root === node || view?.root.isAncestorOf(node))?.view;
  }

  /** Whether the node belongs to an open view that isn't covered. */
  isInStage(node: Node): boolean {
    return this.getViewAround(node)?.visible ?? false;
  }

  /**
   * Whether the node belongs to an open view above which no other screen was opened, not even one that is still
   * loading. Ask this before a late reply opens a screen. Banners that leave the view below usable don't count.
   */
  isInFront(node: Node): boolean {
    return this.isFrontBut(node, []);
  }

  /**
   * To be called at a tap whose reply opens a screen. The returned function tells whether to open it. Unlike `isInFront`, it
   * doesn't count screens that were still loading at the tap: the player has asked for them earlier.
   */
  followTap(node: Node): () => boolean {
    const earlier = this.opened.covers.filter(({ view }) => !view);
    return () => this.isFrontBut(node, earlier);
  }

  /** Refreshes an open view, without data. */
  updateView(key: ViewKey): void {
    const view = this.getView(key);
    if (view) callHook(view, view.updateView);
  }

  addMutuallyExclusive(group: ExclusiveGroup, views: ViewKey[], order: number): void {
    this.exclusive.add(group, views.map(nameOf), order);
  }

  removeMutuallyExclusive(views: ViewKey[]): void {
    this.exclusive.remove(views.map(nameOf));
  }

  /** Covers the screen with clouds, which then part by themselves. Resolves once the screen is covered. */
  showCloud(): Promise<void> {
    return this.root ? new CloudCurtain(this.root).cover() : Promise.resolve();
  }

  /** Tells the layer components that the game returns to the login. */
  beforeRestart(): void {
    for (const component of this.layerComponents()) component.onBeforeRestart();
  }

  /** Whether a node's view is open, and no screen above it except ignored ones and banners. */
  private isFrontBut(node: Node, ignored: readonly OpenView[]): boolean {
    const view = this.getViewAround(node);
    const isBanner = (other?: AnyView) =>
      other?.isBlockInputEvents === false && !maskOf(other) && other !== view;
    const top = this.opened.covers.findLast(
      (cover) => cover.layer === UILayerType.View && !isBanner(cover.view) && !ignored.includes(cover),
    );
    return (view?.visible && (!top || top.view === view)) ?? false;
  }

  private readonly isOnScreen = (name: string) => this.isOpen(name) || this.closing.has(name);

  /** Gives an open view new data and brings it to the front. */
  private reopen(entry: OpenView, layer: UILayerType, data: unknown): void {
    const { view } = entry;
    entry.data = view ? data : (findViewRef(entry.name)?.join?.(entry.data, data) ?? data);
    entry.layer = layer;
    this.opened.add(entry);
    if (!view) {
      // It is still loading, and the layer may have turned to another view since.
      this.tellLayers('onViewOpen', [entry.name, layer]);
      return;
    }
    this.attach(entry);
    callHook(view, view.initRunData, data);
    if (!entry.closed) callHook(view, view.updateView, data);
    if (entry.closed) return;
    this.opened.updateCovering();
    this.dispatchEvent(UIEventType.Open, entry.name, layer);
    TimeMgr.Ins.callFew(() => this.announceDone(entry, view));
  }

  private async build(entry: OpenView, key: ViewKey): Promise<void> {
    const source = typeof key === 'string' ? (findViewRef(key) ?? ClassUtils.getClassByName(key)) : key;
    const endWait = tellIfSlow(() => !entry.closed);
    try {
      if (!source) throw new Error('no screen has this name');
      const [view, prefab] = await loadView(source as ViewRef | ViewClass);
      if (entry.closed) return;
      const root = prefab.create();
      await loadPictures(root, view.sceneFor(entry.data as never));
      // The view may have been closed, and even opened again, while it loaded.
      if (entry.closed) {
        root.destroy();
        return;
      }
      view.host = { close: (which, flag) => this.close(which.name, flag) };
      view.build(prefab, root);
      this.instances.set(entry.name, view);
      this.show(entry, view);
    } catch (error) {
      this.logError(`View "${entry.name}" cannot open`, error);
      if (entry.closed) return;
      PopMgr.Ins.show(source ? i18n('加载失败，请检查网络') : i18n('暂未开启'));
      this.opened.remove(entry);
      entry.closed = true;
      this.announceClose(entry.name, entry.layer);
      this.dispatchEvent(UIEventType.OpenFailed, entry.name);
    } finally {
      endWait();
    }
  }

  /** Runs the steps of an opening. They stop if the view is closed in one of them. */
  private show(entry: OpenView, view: AnyView): void {
    const { name } = entry;
    entry.view = view;
    // The view may have been hidden when it closed.
    for (const node of nodesOf(view)) node.active = true;
    const steps = [
      () => this.attach(entry),
      () => this.prepare(entry, view),
      () => this.tellLayers('onViewLoadDone', [name, entry.layer]),
      () => callHook(view, view.initRunData, entry.data),
      () => callHook(view, view.updateView, entry.data),
      () => callHook(view, view.addEvents),
      () => view.serveCloseButton(),
      () => this.opened.updateCovering(),
      () => this.dispatchEvent(UIEventType.Open, name, entry.layer),
    ];
    for (const step of steps) {
      step();
      if (entry.closed) return;
    }
    this.doubleTaps?.onOpen(view, entry.touch);
    // The end of the opening is never announced inside the call of `open`, whose caller isn't ready for it.
    let inside = true;
    view.animateOpening(() => {
      if (inside) TimeMgr.Ins.callFew(() => this.announceDone(entry, view));
      else this.announceDone(entry, view);
    });
    inside = false;
  }

  /** Initialises the view at its first opening, and runs the layouts, so that its hooks can read all sizes. */
  private prepare(entry: OpenView, view: AnyView): void {
    if (!view.isInit) {
      if (view.isBlockInputEvents) view.root.addComponent(BlockInputEvents);
      callHook(view, view.init, view.root);
      view.isInit = true;
      keepInSafeArea(view.root, view.ignoreWidgetTopAdjust, view.ignoreWidgetBottomAdjust);
    }
    frame.layouts.run();
    // Set before the hooks run, because callbacks inside them may check it.
    view.visible = !this.opened.isCovered(entry);
    view.isFocus = view.visible;
  }

  private attach(entry: OpenView): void {
    const layer = this.layers.get(entry.layer);
    if (!layer) throw new Error('The view manager has no layers before init');
    this.opened.attach(entry, layer);
  }

  private announceDone(entry: OpenView, view: AnyView): void {
    if (entry.closed) return;
    callHook(view, view.onOpenAnimationCompleted);
    if (entry.closed) return;
    this.shortStays.begin(entry);
    this.dispatchEvent(UIEventType.OpenAnimationDone, entry.name);
    this.tellLayers('onViewOpenDone', [entry.name, entry.layer]);
  }

  private announceClose(name: string, layer: UILayerType): void {
    this.tellLayers('onViewCloseDone', [name, layer]);
    this.dispatchEvent(UIEventType.Close, name);
    const next = this.exclusive.next(this.isOnScreen);
    if (next) this.open(next.key as string, next.layer, next.data);
  }

  /**
   * Drops panels that the player has asked for in a view and that still load, if the player now leaves that view: they would
   * open above another one. Those with data stay, as they may be results, rewards or questions.
   */
  private dropAskedIn(view: AnyView): void {
    const closing = currentTouch();
    if (!closing || !contains(view, closing.target)) return;
    const isDropped = ({ view: loaded, layer, data, touch }: OpenView) =>
      !loaded &&
      layer === UILayerType.View &&
      data === undefined &&
      touch &&
      touch !== closing &&
      contains(view, touch.target);
    for (const { name } of this.opened.all.filter(isDropped)) this.close(name);
  }

  private drop(name: string, evenCached = false): void {
    const view = this.instances.get(name);
    if (!view || (view.alwaysCache && !evenCached)) return;
    this.closing.get(name)?.finish();
    if (this.opened.find(name)) return;
    this.instances.delete(name);
    callHook(view, view.destroy);
  }

  /** Keeps the instance of a closed view, and destroys the ones that were closed earliest if there are too many. */
  private dropOldest(latest: string, view: AnyView): void {
    if (this.instances.delete(latest)) this.instances.set(latest, view);
    const closed = [...this.instances].filter(
      ([name, { alwaysCache }]) => !alwaysCache && !this.isOnScreen(name),
    );
    for (const [name] of closed.slice(0, -MAX_CLOSED_VIEWS)) this.drop(name);
  }

  private layerComponents(): LayerMgrBaseComponent[] {
    return [...this.layers.values()].flatMap((layer) =>
      layer.components.filter((c): c is LayerMgrBaseComponent => c instanceof LayerMgrBaseComponent),
    );
  }

  private tellLayers(hook: Exclude<Hook, 'onBeforeRestart'>, news: LayerNews): void {
    for (const component of this.layerComponents()) component[hook](this, news);
  }
}

function nameOf(key: ViewKey): string {
  if (typeof key === 'string') return key;
  return key instanceof ViewRef ? key.name : ClassUtils.getClassName(key);
}
