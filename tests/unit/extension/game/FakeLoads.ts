import { vi } from 'vitest';
import type { Asset } from '#engine/assets/Asset';
import type { LoadCallback } from '#extension/resources/answer';
import { ResourceManager } from '#extension/resources/ResourceManager';

/** Loads that wait until the test answers them. */
export class FakeLoads {
  /** Type and path of every load that was started. */
  readonly started: string[] = [];
  private readonly waiting = new Map<number, { path: string; callback: LoadCallback<never> }>();
  private count = 0;

  constructor() {
    const manager = ResourceManager.sInstance;
    const start = (kind: string) => (path: string, callback?: unknown) => {
      this.started.push(`${kind} ${path}`);
      this.waiting.set(++this.count, { path, callback: callback as LoadCallback<never> });
      return this.count;
    };
    vi.spyOn(manager, 'loadSpriteFrame').mockImplementation(start('picture'));
    vi.spyOn(manager, 'loadSpine').mockImplementation(start('skeleton'));
    vi.spyOn(manager, 'loadStandInSpine').mockImplementation(start('stand-in'));
    vi.spyOn(manager, 'loadRemote').mockImplementation((url, _options, callback) =>
      start('remote')(url, callback),
    );
    vi.spyOn(manager, 'load').mockImplementation((path, _type, callback) => start('file')(path, callback));
    vi.spyOn(manager, 'stopLoad').mockImplementation((id) => void this.waiting.delete(id));
  }

  /** Paths of the loads that are still running. */
  get pending(): string[] {
    return [...this.waiting.values()].map(({ path }) => path);
  }

  /** Answers the loads of a path: with an asset, or with an error. */
  answer(path: string, asset?: Asset, error = new Error(`No ${path}`)): void {
    for (const [id, load] of [...this.waiting]) {
      if (load.path !== path || !this.waiting.delete(id)) continue;
      load.callback(asset ? null : error, (asset ?? null) as never);
    }
  }
}
