import './look/LookBatcherPipe';
import { Component } from '../scene/Component';
import { addLook, Look, removeLook } from './look/Look';

/** While enabled, its node and all that hangs there is drawn in grey. Touches work as ever. */
export class GrayEffect extends Component {
  override onEnable(): void {
    addLook(this.node.needGroup(), Look.Grey);
  }

  override onDisable(): void {
    removeLook(this.node.needGroup(), Look.Grey);
  }
}
