import { FrameList } from './FrameList';
import { single } from './single';

export interface UpdateHandler {
  onUpdate(dt: number): void;
}

export interface LateUpdateHandler {
  onLateUpdate(dt: number): void;
}

/** Calls objects in each frame: first all updates, then all late updates. The root component drives it. */
export class UpdateMgr {
  static get Ins(): UpdateMgr {
    return single(UpdateMgr);
  }

  private readonly updates = new FrameList<UpdateHandler>((object, dt) => object.onUpdate(dt));
  private readonly lateUpdates = new FrameList<LateUpdateHandler>((object, dt) => object.onLateUpdate(dt));

  static onUpdate(dt: number): void {
    UpdateMgr.Ins.onUpdate(dt);
  }

  static onLateUpdate(dt: number): void {
    UpdateMgr.Ins.onLateUpdate(dt);
  }

  static addUpdateHandler(object: UpdateHandler): void {
    UpdateMgr.Ins.addUpdateHandler(object);
  }

  static removeUpdateHandler(object: UpdateHandler): void {
    UpdateMgr.Ins.removeUpdateHandler(object);
  }

  static addLateUpdateHandler(object: LateUpdateHandler): void {
    UpdateMgr.Ins.addLateUpdateHandler(object);
  }

  static removeLateUpdateHandler(object: LateUpdateHandler): void {
    UpdateMgr.Ins.removeLateUpdateHandler(object);
  }

  /** Runs the update pass; dt in seconds. */
  onUpdate(dt: number): void {
    this.updates.run(dt);
  }

  /** Runs the late pass of the same frame. */
  onLateUpdate(dt: number): void {
    this.lateUpdates.run(dt);
  }

  /** An object is added only once. It may remove itself while it runs. */
  addUpdateHandler(object: UpdateHandler): void {
    this.updates.add(object);
  }

  removeUpdateHandler(object: UpdateHandler): void {
    this.updates.remove(object);
  }

  addLateUpdateHandler(object: LateUpdateHandler): void {
    this.lateUpdates.add(object);
  }

  removeLateUpdateHandler(object: LateUpdateHandler): void {
    this.lateUpdates.remove(object);
  }
}
