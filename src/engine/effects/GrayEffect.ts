import './look/LookBatcherPipe';
import { Component } from '../scene/Component';
import { addLook, Look, removeLook } from './look/Look';

/** While enabled, its node and all descendants are drawn in grey. Touches still work. */
export class GrayEffect extends Component {
  override onEnable(): void {
    addLook(this.node.needGroup(), Look.Grey);
  }

  override onDisable(): void {
    removeLook(this.node.needGroup(), Look.Grey);
  }
}
