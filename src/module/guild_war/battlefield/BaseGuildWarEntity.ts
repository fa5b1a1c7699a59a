import type { Node } from '#engine/scene/Node';
import type { GuildWarBattleStatus } from '../types/GuildWarType';
import type { BaseGuildWarEntityVo } from './EntityVos';

/** A soldier, a tower or a crystal on the guild war's field. */
export abstract class BaseGuildWarEntity<V extends BaseGuildWarEntityVo> {
  vo!: V;
  protected root!: Node;

  /** Moves the node. Entities lower on the field are drawn in front. */
  updatePosition(): void {
    const { x, y } = this.vo;
    this.root.setPosition(x, y);
    this.root.zIndex = -Math.round(y);
  }

  /** `anew`: enters the state even if it is the current one, as the winner may have changed. */
  setState(status: GuildWarBattleStatus, anew = false): void {
    if (status === this.vo.status && !anew) return;
    this.vo.status = status;
    this.halt();
    this.enter(status);
  }

  dispose(): void {
    this.halt();
    this.fsm.dispose();
    this.root.destroy();
  }

  protected abstract readonly fsm: { dispose(): void };

  protected abstract enter(status: GuildWarBattleStatus): void;

  /** Stops all animations without calling their callbacks. */
  protected halt(): void {}

  protected place(root: Node, layer: Node, vo: V): void {
    this.vo = vo;
    this.root = root;
    layer.addChild(root);
    this.updatePosition();
    this.enter(vo.status);
  }
}
