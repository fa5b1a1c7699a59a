import { vi } from 'vitest';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { AudioMgr } from '#extension/audio/AudioMgr';
import type { LoadCallback } from '#extension/resources/answer';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { UIMgr } from '#framework/view/UIMgr';
import { forgetSingles } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';

/** A screen of 720 by 1280 whose prefabs load only when the test calls `load`. */
export class Stage {
  readonly root = new Node('ViewRoot');
  readonly touches = new TouchDispatcher(() => this.root);
  readonly assets: PrefabAsset[] = [];
  readonly ui: UIMgr;
  private readonly loads = new Map<number, { path: string; callback?: LoadCallback<PrefabAsset> }>();
  private lastLoad = 0;

  /** `prefabs` are listed by their paths. Others fail to load. */
  constructor(readonly prefabs: Record<string, NodeSpec> = {}) {
    forgetSingles();
    this.ui = UIMgr.Ins;
    this.root.setSize(720, 1280);
    this.root.becomeRoot();
    vi.spyOn(AudioMgr.Ins, 'playSound').mockImplementation(() => {});
    vi.spyOn(ResourceManager.sInstance, 'load').mockImplementation((path, _type, callback) => {
      this.loads.set(++this.lastLoad, { path, callback: callback as never });
      return this.lastLoad;
    });
    vi.spyOn(ResourceManager.sInstance, 'stopLoad').mockImplementation((id) => void this.loads.delete(id));
    this.ui.init(this.root, '', 720, 1280, 60);
  }

  /** Finishes all running loads. */
  async load(): Promise<void> {
    for (let round = 0; round < 5; round++) {
      await new Promise((done) => setTimeout(done, 0));
      for (const [id, { path, callback }] of this.loads) {
        this.loads.delete(id);
        const spec = this.prefabs[path];
        let asset = this.assets.find(({ name }) => name === path);
        if (spec && !asset) {
          asset = new PrefabAsset(path, () => buildNode(spec));
          this.assets.push(asset);
        }
        callback?.(asset ? null : new Error(`No ${path}`), asset ?? null);
      }
    }
  }

  /** Lets time pass, in frames of a twentieth of a second. */
  wait(seconds = 0.05): void {
    for (let left = seconds; left > 1e-6; left -= 0.05) {
      TimeMgr.Ins.onUpdate(0.05);
      runFrame(0.05);
    }
  }

  leave(): void {
    this.root.destroy();
    // Tweens of destroyed nodes end in the next frame.
    runFrame(0);
  }

  /** Taps at a position measured from the centre of the screen. */
  tap(x: number, y: number): void {
    this.touches.begin(1, { x, y });
    this.touches.end(1, { x, y });
  }
}
