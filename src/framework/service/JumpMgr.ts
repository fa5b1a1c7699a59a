import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr, type ViewKey } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

export type JumpHandler = { jump(data?: unknown): void }['jump'];

/** Opens features by id, or views. Callers check themselves whether a feature is unlocked. */
export class JumpMgr extends Listener {
  static get Ins(): JumpMgr {
    return single(JumpMgr);
  }

  private readonly jumps = new Map<number, { handler: JumpHandler; owner: unknown }>();

  /**
   * Registers the function that opens a feature. It is called with `owner` as `this`. It may stay when the player leaves
   * the game, as nothing jumps until the next one has begun.
   */
  addModuleJumpConfig(feature: number, handler: JumpHandler, owner?: unknown): void {
    this.jumps.set(feature, { handler, owner });
  }

  /** Removes the function of a feature; with `handler` only if it is that one. */
  remoModuleJumpConfig(feature: number, handler?: JumpHandler): void {
    if (!handler || this.jumps.get(feature)?.handler === handler) this.jumps.delete(feature);
  }

  /** Whether a function is registered for the feature. */
  leadsTo(feature: number): boolean {
    return this.jumps.has(feature);
  }

  /** Opens a feature by its id, or a view. A view that is open already gets the new data. */
  jumpTo(target: number | Exclude<ViewKey, string>, data?: unknown): void {
    if (typeof target !== 'number') {
      UIMgr.Ins.open(target as never, UILayerType.View, data as never);
      return;
    }
    const jump = this.jumps.get(target);
    if (jump) {
      jump.handler.call(jump.owner, data);
      return;
    }
    this.logWarning(`No jump leads to feature ${target}`);
    PopMgr.Ins.show(i18n('暂未开启'));
  }
}
