import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Asset, AssetClass } from '#engine/assets/Asset';
import { registry } from '#engine/assets/AssetRegistry';
import { AudioClip } from '#engine/assets/AudioClip';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { TextureAsset } from '#engine/assets/TextureAsset';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { ResourceEventType } from '#extension/resources/ResourceEventType';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { clock } from '#runtime/Clock';
import { forgetSingles } from '#runtime/single';
import { fakeDecoders, fakeStandIns, fakeTexture, useFiles } from '#tests/unit/engine/assets/fakeAssets';

clock.takeOver();

const files = {
  'assets/hall/manifest.json': { 'star.png': 'star.png', 'moon.png': 'moon.png', 'gone.png': 'gone.png' },
  'assets/hall/star.png': 'png',
  'assets/hall/moon.png': 'png',
  'assets/far/manifest.json': new TypeError('offline'),
  'assets/ext-res/shuzhi/coin.png': 'png',
  'https://a.b/face': 'png',
};

let manager: ResourceManager;
let reports: unknown[];

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'log').mockReturnValue();
  useFiles(files);
  forgetSingles();
  manager = ResourceManager.sInstance;
  manager.init(60, 5);
  reports = [];
  const report = (_: unknown, values: unknown[]) => reports.push(values);
  manager.addListener(ResourceEventType.ResLoadError, report);
});

afterEach(() => vi.restoreAllMocks());

async function load<T extends Asset>(path: string, type: AssetClass<T>, waitTime = 0): Promise<T> {
  const done = vi.fn();
  manager.load(path, type, done);
  await clock.advance(waitTime);
  expect(done).toHaveBeenCalledOnce();
  return done.mock.calls[0][1];
}

describe('an asset without references', () => {
  it('is released 60 s after its last use', async () => {
    const star = await load('hall/star', SpriteFrame);
    await clock.advance(50_000);
    manager.cacheAsset(star);
    await clock.advance(200_000);
    expect(registry.count).toBe(2);
    manager.uncacheAsset(star);
    await clock.advance(59_000);
    expect(registry.count).toBe(2);
    await clock.advance(7000);
    expect([registry.count, star.refCount]).toEqual([0, 0]);
  });

  it('is released at once on request', async () => {
    const star = await load('hall/star', SpriteFrame);
    manager.cacheAsset(star);
    manager.releaseDynamicAsset(star);
    expect(manager.getAsset('hall/star', SpriteFrame)).toBe(star);
    manager.uncacheAsset(star);
    manager.releaseDynamicAsset(star);
    expect(manager.getAsset('hall/star', SpriteFrame)).toBeUndefined();
  });

  it('is released, too, when its load was stopped', async () => {
    const done = vi.fn();
    const id = manager.loadSpriteFrame('hall/star', done) as number;
    await Promise.resolve();
    expect(manager.isLoading(id)).toBe(true);
    manager.stopLoad(id);
    await clock.advance(1000);
    expect([done.mock.calls.length, manager.isLoading(id), registry.count]).toEqual([0, false, 2]);
    await clock.advance(65_000);
    expect(registry.count).toBe(0);
  });

  it('stays while it is shown, even if another one has taken its key', async () => {
    const skeletons = [new SkeletonAsset({} as never), new SkeletonAsset({} as never)];
    for (const skeleton of skeletons) {
      registry.add('model/ape_1.sp', skeleton);
      manager.addDynamicAsset(skeleton);
      manager.cacheAsset(skeleton);
    }
    await clock.advance(100_000);
    expect(skeletons.map((skeleton) => skeleton.refCount)).toEqual([1, 2]);
    manager.uncacheAsset(skeletons);
    await clock.advance(100_000);
    expect(skeletons.map((skeleton) => skeleton.refCount)).toEqual([0, 0]);
    expect(registry.count).toBe(0);
  });
});

it('creates a single frame for an external texture, which keeps the texture loaded', async () => {
  const frame = await load('shuzhi/coin', SpriteFrame);
  const texture = manager.getAsset('shuzhi/coin', TextureAsset);
  expect(frame._uuid).toBe('shuzhi/coin.png.spriteframe');
  expect([texture?._uuid, texture?.refCount]).toEqual(['shuzhi/coin.png', 1]);
  expect(await load('shuzhi/coin', SpriteFrame)).toBe(frame);
  expect(manager.getAsset('shuzhi/coin', SpriteFrame)).toBe(frame);
  await clock.advance(70_000);
  expect([texture?.refCount, registry.count]).toEqual([0, 0]);
});

it('returns a remote picture as a frame', async () => {
  const done = vi.fn();
  manager.loadRemote('https://a.b/face', { ext: '.png' }, done);
  await clock.advance(0);
  expect(done.mock.calls[0][1]).toBeInstanceOf(SpriteFrame);
});

it.each<[string, (done: () => void) => unknown, unknown?]>([
  ['load 非字符串路径:7', (done) => manager.load(7 as never, SpriteFrame, done)],
  ['暂不支持外部路径:model/a/a，请使用gameSpine组件', (done) => manager.loadSpine('model/a/a', done), 0],
  ['loadList path为空', (done) => manager.loadList([], SpriteFrame, done)],
  ['loadList 非字符串路径:3', (done) => manager.loadList(['a/b', 3 as never], SpriteFrame, done)],
  [
    'loadList 暂不支持批量加载不同bundle包资源:a,c',
    (done) => manager.loadList(['a/b', 'c/d'], SpriteFrame, done),
  ],
  ['loadList 没有指定bundle包名', (done) => manager.loadList(['shuzhi/a'], SpriteFrame, done)],
  ['loadRemote 非字符串路径:null', (done) => manager.loadRemote(null as never, {}, done)],
  [
    'preload 暂不支持批量加载不同bundle包资源:c,a',
    (done) => manager.preload(['shuzhi/x', 'a/b', 'c/d'], SpriteFrame, done),
  ],
])('refuses at once with "%s"', (message, action, answer) => {
  const done = vi.fn();
  expect(action(done)).toBe(answer);
  expect(done.mock.calls).toEqual([[new Error(message), null]]);
});

it.each([
  ['hall/gone', 'path:hall/gone msg:404 assets/hall/gone.png'],
  ['hall/unlisted', 'path:hall/unlisted msg:No file for "hall/unlisted"'],
  ['shuzhi/none', 'path:shuzhi/none.png msg:404 assets/ext-res/shuzhi/none.png'],
  // Without the bundle's manifest it is unknown whether the file exists, so there is no report.
  ['far/star', undefined],
])('answers a failed load of "%s" with its error, and reports %j', async (path, detail) => {
  // A manifest that fails to load is requested again, with pauses.
  expect(await load(path, SpriteFrame, 5000)).toBeNull();
  expect(reports).toEqual(detail ? [['res loader error', detail]] : []);
});

it.each([
  ['userProto/age16.json', { bundleName: '', resPath: 'userProto/age16', ext: '.json' }],
  ['userProtocol', { bundleName: '', resPath: 'userProtocol', ext: '' }],
  ['login/config/preload_config', { bundleName: 'login', resPath: 'config/preload_config', ext: '' }],
  ['login/v1.2/a.png', { bundleName: 'login', resPath: 'v1.2/a', ext: '.png' }],
  ['', { bundleName: '', resPath: '', ext: '' }],
])('parses the path "%s"', (path, parts) => expect(manager.parseResPath(path)).toEqual(parts));

it('runs a limited number of loads at a time, and continues when one has failed', async () => {
  manager.maxRequestCountSimultaneously = 1;
  const order: string[] = [];
  const note = (name: string) => () => order.push(name);
  manager.loadSpriteFrame('hall/gone', note('gone'));
  manager.loadSpriteFrame('hall/star', () => {
    order.push('star');
    throw new Error('a fault of the screen');
  });
  const stopped = manager.loadSpriteFrame('hall/star', note('stopped')) as number;
  manager.loadSpriteFrame('hall/moon', note('moon'));
  manager.stopLoad(stopped);
  const error = vi.spyOn(console, 'error').mockReturnValue();
  await clock.advance(0);
  expect(order).toEqual(['gone', 'star', 'moon']);
  expect(error).toHaveBeenCalledOnce();
});

it('counts the memory of textures and sounds', async () => {
  registry.add('a', new TextureAsset(fakeTexture(1024, 512)));
  const sound = new AudioClip({ length: 1000, numberOfChannels: 2 } as AudioBuffer);
  registry.add('b', sound);
  manager.addDynamicAsset(sound);
  expect(manager.memoryInfo()).toEqual({
    size: 1024 * 512 * 4 + 8000,
    tips: '总资源：2MB/2.007MB（2个） 动态资源：0.007MB/0.007MB（1个）',
  });
});

/** A seeded generator of random whole numbers below a limit. */
function seeded(seed: number): (below: number) => number {
  let state = seed;
  return (below) => {
    state = (state * 1103515245 + 12345) % 2 ** 31;
    return Math.floor((state / 2 ** 31) * below);
  };
}

describe('after a long run of loads, changes, stops and ends', () => {
  const requests: [string, AssetClass<Asset>][] = [
    ['hall/star', SpriteFrame],
    ['hall/star', TextureAsset],
    ['hall/moon', SpriteFrame],
    ['hall/gone', SpriteFrame],
    ['hall/unlisted', SpriteFrame],
    ['hall/dragon', SkeletonAsset],
    ['hall/roar', AudioClip],
    ['hall/prefabs/door', PrefabAsset],
    ['hall/none', JsonAsset],
    ['shuzhi/coin', SpriteFrame],
    ['shuzhi/coin', TextureAsset],
    ['far/star', SpriteFrame],
  ];
  const seen = new Set<Asset>();

  it.each([1, 2, 3])('every count is back at zero (seed %i)', async (seed) => {
    seen.clear();
    const random = seeded(seed);
    const picture = () =>
      new Promise<ReturnType<typeof fakeTexture>>((resolve) => {
        clock.after(random(50) / 1000, () => resolve(fakeTexture()));
      });
    const urls = useFiles(files, {
      standIns: { ...fakeStandIns, picture },
      decoders: { ...fakeDecoders, picture },
      prefabs: { './assets/hall/prefabs/door.ts': async () => ({ default: {} }) },
    });
    const slots = Array.from({ length: 8 }, () => new AssetSlot<Asset>());
    const note = (_error: unknown, asset: Asset | null) => asset && seen.add(asset);
    for (let step = 0; step < 5000; step++) {
      const slot = slots[random(slots.length)];
      const choice = random(100);
      if (choice < 40) slot.load(...requests[random(requests.length)], note);
      else if (choice < 60) slot.clear();
      else await clock.advance(choice < 98 ? random(30) : 70_000);
    }
    // This run has loaded and released many assets.
    expect(seen.size).toBeGreaterThan(200);
    for (const slot of slots) slot.clear();
    await clock.advance(70_000);
    expect([...seen].filter((asset) => asset.refCount)).toEqual([]);
    expect([...registry]).toEqual([]);
    expect(urls.filter((url) => url.includes('unlisted') || url.includes('shuzhi'))).toEqual([]);
  });
});
