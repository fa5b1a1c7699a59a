import { currentTouch } from '#engine/input/TouchDispatcher';
import type { Node } from '#engine/scene/Node';
import { BasePanel } from './base/BasePanel';
import type { BaseView } from './base/BaseView';
import { callHook } from './callHook';
import { mainScreens } from './layer/mainScreens';
import { layerOrder, UILayerType } from './UIEnums';
import { StepsAside } from './widget/StepsAside';
import { TakesStage } from './widget/TakesStage';

const { View, ExtGame, Tooltip, Story, Loading, Post } = UILayerType;
/** Views on these layers cover the main screens and take their touches. */
const coveringLayers = [View, ExtGame, Tooltip, Story, Loading, Post];

/** Seconds in which panels fade out for a moment, and in again after it. */
const FADE_TIME = 0.2;

/** A view between the calls that open and close it. */
export class OpenView {
  /** Undefined while the view loads. */
  view: BaseView<never> | undefined;
  closed = false;
  /** The touch that has opened it, if any. */
  readonly touch = currentTouch();
  /** Seconds for which it has been in front, for views that close by themselves. */
  frontTime = 0;
  /** The state for which its hooks were called last. */
  private isShown = false;

  constructor(
    readonly name: string,
    public layer: UILayerType,
    public data: unknown,
  ) {}

  /** Sets whether the view is drawn, and calls its hooks when that changes. */
  show(on: boolean): void {
    const { view } = this;
    if (!view) return;
    view.visible = on;
    view.isFocus = on;
    if (this.isShown === on) return;
    this.isShown = on;
    callHook(view, view.onVisibleChange);
    callHook(view, view.onFocusUpdate);
  }
}

/** The open views in the order of their opening. Views below an opaque one are neither drawn nor in focus. */
export class OpenViews {
  private entries: OpenView[] = [];

  get all(): readonly OpenView[] {
    return this.entries;
  }

  /** Adds an entry at the end, or moves it there. */
  add(entry: OpenView): void {
    this.entries = [...this.entries.filter((other) => other !== entry), entry];
  }

  remove(entry: OpenView): void {
    this.entries = this.entries.filter((other) => other !== entry);
  }

  find(name: string): OpenView | undefined {
    return this.entries.find((entry) => entry.name === name);
  }

  top(layer: UILayerType): BaseView<never> | undefined {
    return this.loaded(layer).at(-1)?.view;
  }

  /** Adds a view's nodes to its layer, above the views that were opened before it, whichever has loaded first. */
  attach(entry: OpenView, layer: Node): void {
    const { view } = entry;
    if (!view) return;
    const others = this.loaded(entry.layer);
    const above = others[others.indexOf(entry) + 1]?.view;
    for (const node of nodesOf(view))
      layer.addChild(node, above ? nodesOf(above)[0].siblingIndex : undefined);
  }

  isCovered(entry: OpenView): boolean {
    const { stack } = this;
    return stack.slice(stack.indexOf(entry) + 1).some((other) => hides(other, entry));
  }

  /** The entries that cover the main screens, from lowest to highest. Those without `view` are still loading. */
  get covers(): readonly OpenView[] {
    return coveringLayers.flatMap((layer) => this.entries.filter((entry) => entry.layer === layer));
  }

  /** The highest loaded entry of `covers`. */
  get front(): OpenView | undefined {
    return this.covers.findLast(({ view }) => view);
  }

  /** The name of the main screen that was opened last. */
  get mainScreen(): string | undefined {
    return this.entries.findLast(({ layer }) => layer === UILayerType.FullScreen)?.name;
  }

  updateCovering(): void {
    const above: OpenView[] = [];
    for (const entry of this.stack.reverse()) {
      const { view } = entry;
      if (!view) continue;
      const isCovered = above.some((other) => hides(other, entry));
      for (const node of nodesOf(view)) node.drawn = !isCovered;
      entry.show(!isCovered);
      above.push(entry);
    }
    this.clearForMoment();
  }

  /** Fades out panels and the menu while a moment shows above them. */
  private clearForMoment(): void {
    let hasMoment = false;
    let isBehind = false;
    for (const { view } of this.stack.reverse()) {
      if (!view) continue;
      const nodes = nodesOf(view);
      const masker = maskOf(view);
      for (const aside of nodes.flatMap((node) => node.getComponentsInChildren(StepsAside))) {
        // Panels behind another one disappear before it fades and return after it, so that they don't shine through.
        if (isBehind) aside.stepAside(hasMoment, hasMoment ? 0 : FADE_TIME, FADE_TIME);
        // A mask returns at once, or the scene below would flash.
        else aside.stepAside(hasMoment, aside.node === masker && !hasMoment ? 0 : FADE_TIME);
      }
      const parts = nodes.flatMap((node) => [node, ...node.children]);
      if (parts.some((part) => part.getComponent(TakesStage))) hasMoment = true;
      else isBehind ||= masker !== undefined;
    }
  }

  /** The loaded views, from the lowest to the highest. */
  private get stack(): OpenView[] {
    return layerOrder.flatMap((layer) => this.loaded(layer));
  }

  private loaded(layer: UILayerType): OpenView[] {
    return this.entries.filter((entry) => entry.layer === layer && entry.view);
  }
}

const isMainScreen = ({ name, layer }: OpenView) =>
  layer === UILayerType.FullScreen && mainScreens.includes(name);

/** Whether a view hides another one below it. Main screens lie side by side while the next one slides in. */
const hides = (upper: OpenView, lower: OpenView): boolean =>
  upper.view?.isOpaque === true && !(isMainScreen(upper) && isMainScreen(lower));

/** The dark mask below a panel; undefined for other views. */
export function maskOf(view: BaseView<never>): Node | undefined {
  return view instanceof BasePanel && view.isPanel ? view.masker : undefined;
}

/** The nodes of a view in its layer, lowest first. */
export function nodesOf(view: BaseView<never>): Node[] {
  const mask = maskOf(view);
  return mask ? [mask, view.root] : [view.root];
}

/** Whether a node is one of a view's, its mask included. */
export const contains = (view: BaseView<never>, node: Node): boolean =>
  nodesOf(view).some((own) => own === node || own.isAncestorOf(node));
