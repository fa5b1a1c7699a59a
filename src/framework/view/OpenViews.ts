import type { Node } from '#engine/scene/Node';
import { BasePanel } from './base/BasePanel';
import type { BaseView } from './base/BaseView';
import { callHook } from './callHook';
import { layerOrder, UILayerType } from './UIEnums';
import { StepsAside } from './widget/StepsAside';
import { TakesStage } from './widget/TakesStage';

const { View, ExtGame, Tooltip, Story, Loading, Post } = UILayerType;
/** What stands on these covers the main screens, and takes their touches. */
const coveringLayers = [View, ExtGame, Tooltip, Story, Loading, Post];

/** Seconds in which panels make room for a moment, and come back. */
const FADE_TIME = 0.2;

/** A view from the call that opens it to the one that closes it. */
export class OpenView {
  /** Nothing while it loads. */
  view: BaseView<never> | undefined;
  closed = false;
  /** Seconds for which it has shown with nothing over it, for those that go by themselves. */
  seen = 0;
  /** What its hooks have been told last. */
  private isShown = false;

  constructor(
    readonly name: string,
    public layer: UILayerType,
    public data: unknown,
  ) {}

  /** Draws it or not, and tells it of a change. */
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

/** The open views in the order of their opening. What an opaque one covers is neither drawn nor in focus. */
export class OpenViews {
  private entries: OpenView[] = [];

  get all(): readonly OpenView[] {
    return this.entries;
  }

  /** Adds it as the last, also when it is there already. */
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

  /** Hangs a view into its layer: above those that were opened before it, whichever has loaded first. */
  hang(entry: OpenView, layer: Node): void {
    const { view } = entry;
    if (!view) return;
    const others = this.loaded(entry.layer);
    const above = others[others.indexOf(entry) + 1]?.view;
    for (const node of nodesOf(view))
      layer.addChild(node, above ? nodesOf(above)[0].siblingIndex : undefined);
  }

  isCovered(entry: OpenView): boolean {
    const { stack } = this;
    return stack.slice(stack.indexOf(entry) + 1).some(({ view }) => view?.isOpaque);
  }

  /** What covers the main screens, from the lowest to the highest. Those without a `view` still load. */
  get covers(): readonly OpenView[] {
    return coveringLayers.flatMap((layer) => this.entries.filter((entry) => entry.layer === layer));
  }

  /** The highest of them that shows. */
  get front(): OpenView | undefined {
    return this.covers.findLast(({ view }) => view);
  }

  /** The name of the main screen that was opened last. */
  get mainScreen(): string | undefined {
    return this.entries.findLast(({ layer }) => layer === UILayerType.FullScreen)?.name;
  }

  updateCovering(): void {
    let covered = false;
    for (const entry of this.stack.reverse()) {
      const { view } = entry;
      if (!view) continue;
      for (const node of nodesOf(view)) node.drawn = !covered;
      entry.show(!covered);
      covered ||= view.isOpaque;
    }
    this.makeRoom();
  }

  /** Panels and the menu go while a moment shows above them. */
  private makeRoom(): void {
    let isTaken = false;
    let isBehind = false;
    for (const { view } of this.stack.reverse()) {
      if (!view) continue;
      const nodes = nodesOf(view);
      const masker = view instanceof BasePanel ? view.masker : undefined;
      for (const aside of nodes.flatMap((node) => node.getComponentsInChildren(StepsAside))) {
        // Nothing shows through a panel that fades: what lies behind it goes first, and comes last.
        if (isBehind) aside.stepAside(isTaken, isTaken ? 0 : FADE_TIME, FADE_TIME);
        // A mask is back at once, or the scene would flash.
        else aside.stepAside(isTaken, aside.node === masker && !isTaken ? 0 : FADE_TIME);
      }
      const parts = nodes.flatMap((node) => [node, ...node.children]);
      if (parts.some((part) => part.getComponent(TakesStage))) isTaken = true;
      else isBehind ||= masker !== undefined;
    }
  }

  /** What is loaded, from the bottom of the screen to the top. */
  private get stack(): OpenView[] {
    return layerOrder.flatMap((layer) => this.loaded(layer));
  }

  private loaded(layer: UILayerType): OpenView[] {
    return this.entries.filter((entry) => entry.layer === layer && entry.view);
  }
}

/** What of a view hangs in its layer, lowest first. */
export function nodesOf(view: BaseView<never>): Node[] {
  return view instanceof BasePanel ? [view.masker, view.root] : [view.root];
}
