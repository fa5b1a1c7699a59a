import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr, type ViewKey } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

export type JumpHandler = { jump(data?: unknown): void }['jump'];

/** Leads from one feature to another. Callers test the unlock themselves. */
export class JumpMgr extends Listener {
  static get Ins(): JumpMgr {
    return single(JumpMgr);
  }

  private readonly jumps = new Map<number, { handler: JumpHandler; owner: unknown }>();

  /** Registers what a jump to the feature does, at game entry. The handler runs bound to its owner. */
  addModuleJumpConfig(feature: number, handler: JumpHandler, owner?: unknown): void {
    this.jumps.set(feature, { handler, owner });
  }

  /** Removes it at game exit. */
  remoModuleJumpConfig(feature: number, handler?: JumpHandler): void {
    if (!handler || this.jumps.get(feature)?.handler === handler) this.jumps.delete(feature);
  }

  /** Whether the feature is there to be jumped to. */
  leadsTo(feature: number): boolean {
    return this.jumps.has(feature);
  }

  /** A feature id runs its handler; a view opens, or is filled again when it is open. */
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
