import type { Container } from 'pixi.js';
import type { Node } from '../../scene/Node';
import { addLook, Look, LookEffect, removeLook } from './Look';

/** A look for a node's own picture, and for any picture that replaces it. The node's children keep theirs. */
export class PictureLook {
  private readonly group: Container;
  private readonly keeper = new LookEffect(Look.None);
  private view: Container | undefined;

  constructor(
    private readonly node: Node,
    private readonly look: Look.Black | Look.Grey,
  ) {
    this.group = node.needGroup();
    this.group.addEffect(this.keeper);
    this.group.on('childAdded', this.follow, this);
    this.follow();
  }

  end(): void {
    this.group.off('childAdded', this.follow, this);
    if (!this.group.destroyed) this.group.removeEffect(this.keeper);
    if (this.view) removeLook(this.view, this.look);
  }

  private follow(): void {
    const view = this.node.getPicture()?.view;
    if (view === this.view) return;
    if (this.view) removeLook(this.view, this.look);
    this.view = view;
    if (view) addLook(view, this.look);
  }
}
