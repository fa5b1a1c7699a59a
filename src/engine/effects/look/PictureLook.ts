import type { Container } from 'pixi.js';
import type { Node } from '../../scene/Node';
import { addLook, Look, removeLook } from './Look';

/** A look for a node's own picture, also for those that replace it. The node's children keep theirs. */
export class PictureLook {
  private readonly group: Container;
  private view: Container | undefined;

  constructor(
    private readonly node: Node,
    private readonly look: Look,
  ) {
    this.group = node.needGroup();
    addLook(this.group, Look.None);
    this.group.on('childAdded', this.follow, this);
    this.follow();
  }

  end(): void {
    this.group.off('childAdded', this.follow, this);
    removeLook(this.group, Look.None);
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
