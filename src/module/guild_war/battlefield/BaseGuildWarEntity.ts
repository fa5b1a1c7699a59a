import type { Node } from '#engine/scene/Node';
import type { GuildWarBattleStatus } from '../types/GuildWarType';
import type { BaseGuildWarEntityVo } from './EntityVos';

/** Somebody or something on the field of the guilds' war. */
export abstract class BaseGuildWarEntity<V extends BaseGuildWarEntityVo> {
  vo!: V;
  protected root!: Node;

  /** Those lower on the field stand in front. */
  updatePosition(): void {
    const { x, y } = this.vo;
    this.root.setPosition(x, y);
    this.root.zIndex = -Math.round(y);
  }

  /** `anew`: also when it stands so already, as who has won may be somebody else. */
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

  /** Ends whatever is under way; nobody hears of its end. */
  protected halt(): void {}

  protected place(root: Node, layer: Node, vo: V): void {
    this.vo = vo;
    this.root = root;
    layer.addChild(root);
    this.updatePosition();
    this.enter(vo.status);
  }
}
