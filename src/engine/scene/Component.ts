import { LogMgr } from '#runtime/LogMgr';
import { frame } from './frame';
import type { Node } from './Node';
import { Scheduler } from './Scheduler';

export type ComponentClass<T extends Component = Component> = (new () => T) & {
  /** Settings that a copy of the node takes over, besides those of the parent class. */
  settings?: readonly string[];
  /** A component that must stand on the same node; it is added when it is missing. */
  requires?: () => ComponentClass;
};

type AbstractClass<T> = abstract new () => T;
/** What a component is looked up by: its class (a base class finds its subclasses) or its class name. */
export type ComponentKey<T extends Component = Component> = AbstractClass<T> | string;

/**
 * A part of a node's behaviour. The hooks run in this order: `onLoad` once when the node first becomes active in
 * the scene, `onEnable`, `start` once before the first `update`, then `update` and `lateUpdate` in each frame,
 * `onDisable`, `onDestroy`. Frames call only components that define `update` or `lateUpdate`.
 */
export abstract class Component {
  node!: Node;
  private on = true;
  private loaded = false;
  private live = false;
  private started = false;
  private valid = true;
  private scheduler: Scheduler | undefined;

  /** False once the component or its node is destroyed. Late callbacks test it. */
  get isValid(): boolean {
    return this.valid;
  }

  /** False stops the component's updates, touches and drawing; the node stays. */
  get enabled(): boolean {
    return this.on;
  }
  set enabled(value: boolean) {
    if (value === this.on) return;
    this.on = value;
    if (this.loaded && this.node.activeInHierarchy) this.setLive(value);
  }

  /** Whether the component is enabled and its node active in the scene. */
  get enabledInHierarchy(): boolean {
    return this.live;
  }

  /** Called when the prefab or copy that it belongs to is built. The node may become active much later. */
  onBuilt(): void {}
  onLoad(): void {}
  onEnable(): void {}
  start(): void {}
  update(_dt: number): void {}
  lateUpdate(_dt: number): void {}
  onDisable(): void {}
  onDestroy(): void {}

  getComponent<T extends Component>(key: ComponentKey<T>): T | undefined {
    return this.node.getComponent(key);
  }

  /** Calls back once after some seconds of engine frames. Returns a function that cancels it, as `destroy` does too. */
  scheduleOnce(handler: () => void, seconds = 0): () => void {
    return this.ownScheduler.add(handler, seconds, false);
  }

  /** Calls back at an interval in seconds. One shorter than a frame gives several calls a frame; 0 gives one. */
  schedule(handler: () => void, seconds: number): () => void {
    return this.ownScheduler.add(handler, seconds, true);
  }

  unscheduleAll(): void {
    this.scheduler?.clear();
  }

  destroy(): void {
    this.node?.removeComponent(this);
  }

  private get ownScheduler(): Scheduler {
    this.scheduler ??= new Scheduler();
    if (this.live) frame.schedules.add(this.scheduler);
    return this.scheduler;
  }

  /** Called by the node when it first becomes active in the scene. */
  wakeUp(): void {
    if (this.loaded || !this.valid) return;
    this.loaded = true;
    this.guard(this.onLoad);
  }

  /** Called by the node when it becomes active or inactive in the scene. */
  setLive(live: boolean): void {
    if (live === this.live || (live && (!this.on || !this.valid))) return;
    this.live = live;
    const base = Component.prototype;
    if (live) {
      if (this.scheduler) frame.schedules.add(this.scheduler);
      this.guard(this.onEnable);
      if (!this.live) return;
      if (!this.started) frame.starts.add(this);
      else this.joinFrames();
    } else {
      if (this.scheduler) frame.schedules.remove(this.scheduler);
      if (!this.started) frame.starts.remove(this);
      if (this.update !== base.update) frame.updates.remove(this);
      if (this.lateUpdate !== base.lateUpdate) frame.lateUpdates.remove(this);
      this.guard(this.onDisable);
    }
  }

  runStart(): void {
    if (this.started || !this.live) return;
    this.started = true;
    this.joinFrames();
    this.guard(this.start);
  }

  /** Called by the node when the component is removed for good. */
  retire(): void {
    if (!this.valid) return;
    this.setLive(false);
    this.valid = false;
    this.scheduler?.clear();
    if (this.loaded) this.guard(this.onDestroy);
  }

  private joinFrames(): void {
    const base = Component.prototype;
    if (this.update !== base.update) frame.updates.add(this);
    if (this.lateUpdate !== base.lateUpdate) frame.lateUpdates.add(this);
  }

  /** A fault in one component stops neither its node nor the frame. */
  private guard(hook: () => void): void {
    try {
      hook.call(this);
    } catch (error) {
      LogMgr.logError(`${this.constructor.name} on node "${this.node?.name}" failed in ${hook.name}`, error);
    }
  }
}
