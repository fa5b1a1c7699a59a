import type { Node } from '#engine/scene/Node';
import { ResBase } from './ResBase';

/** A part of a screen on an existing node. The screen calls its methods. */
export class SubView<D = undefined> extends ResBase {
  isInit = false;
  private listening = false;

  /** Called once. */
  init(node: Node): void {
    this.bindParts(node, `below "${node.name}"`);
    this.isInit = true;
  }

  initRunData(_data: D): void {}

  updateView(_data?: D): void {}

  /** Shows the node and adds the listeners. */
  show(): void {
    this.root.active = true;
    if (this.listening) return;
    this.listening = true;
    this.addEvents();
  }

  /** Hides the node and removes the listeners. */
  hide(): void {
    if (this.root) this.root.active = false;
    if (!this.listening) return;
    this.listening = false;
    this.removeEvents();
    this.hearing.end();
  }

  addEvents(): void {}

  removeEvents(): void {}

  onClose(): void {}

  dispose(): void {
    this.hide();
    this.clearListeners();
  }
}

/** A sub-view that sends events to its screen, which all sub-views can do. */
export class EventSubView<D = undefined> extends SubView<D> {}
