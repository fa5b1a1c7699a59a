import { afterEach, expect, it, vi } from 'vitest';
import type { Asset, AssetClass } from '#engine/assets/Asset';
import { assets } from '#engine/assets/AssetManager';
import { registry } from '#engine/assets/AssetRegistry';
import { AudioClip } from '#engine/assets/AudioClip';
import { BinaryAsset } from '#engine/assets/BinaryAsset';
import { FontAsset } from '#engine/assets/FontAsset';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { TextAsset } from '#engine/assets/TextAsset';
import { TextureAsset } from '#engine/assets/TextureAsset';
import { page } from '#engine/host/page';
import { fakeStandIns, useFiles } from './fakeAssets';

const manifest = {
  'ui/star.png': 'ui/star_3f67a.png',
  'data.json': 'data_1.json',
  'hero.json': 'hero_2.json',
  'hero.atlas': 'hero_3.atlas',
  'page.png': 'page_4.png',
  'note.txt': 'note.txt',
  'table.bin': 'table.bin',
  'click.mp3': 'click.mp3',
  'round.ttf': 'round.ttf',
};
const files = {
  'assets/hall/manifest.json': manifest,
  'assets/hall/ui/star_3f67a.png': 'png',
  'assets/hall/data_1.json': { gold: 5 },
  'assets/hall/hero_2.json': { bones: 1 },
  'assets/hall/hero_3.atlas': 'page.png',
  'assets/hall/page_4.png': 'png',
  'assets/hall/note.txt': 'hello',
  'assets/hall/table.bin': 'abc',
  'assets/hall/click.mp3': 'sound',
  'assets/hall/round.ttf': 'font',
};
const prefabs = { '/assets/hall/prefabs/door.ts': async () => ({ default: { name: 'door' } }) };
const buildPrefab = (spec: unknown) => spec as never;

afterEach(() => vi.restoreAllMocks());

it('makes each kind of asset from its files', async () => {
  useFiles(files, { prefabs, buildPrefab });
  const hall = await assets.loadBundle('hall');
  expect(assets.getBundle('hall')).toBe(hall);
  const frame = await hall.load('ui/star', SpriteFrame);
  expect([frame.name, frame.width, frame.height]).toEqual(['star', 10, 20]);
  expect((await hall.load('data', JsonAsset)).json).toEqual({ gold: 5 });
  expect((await hall.load('hero', SkeletonAsset)).data).toEqual({ bones: 1 });
  expect((await hall.load('hero', JsonAsset)).json).toEqual({ bones: 1 });
  expect((await hall.load('note', TextAsset)).text).toBe('hello');
  expect((await hall.load('table', BinaryAsset)).content?.byteLength).toBe(3);
  expect((await hall.load('click', AudioClip)).duration).toBe(1);
  expect((await hall.load('round', FontAsset)).family).toBe('hall/round');
  const door = await hall.load('prefabs/door', PrefabAsset);
  expect([door.name, door.create()]).toEqual(['door', { name: 'door' }]);
});

it('requests no files that the manifest lacks, and logs each stand-in once', async () => {
  const log = vi.spyOn(console, 'log').mockReturnValue();
  const requests = useFiles({ 'assets/hall/manifest.json': manifest }, { standIns: fakeStandIns });
  const hall = await assets.loadBundle('hall');
  const [first, second] = await Promise.all([
    hall.load('ui/moon', SpriteFrame),
    hall.load('ui/moon', SpriteFrame),
  ]);
  expect(second).toBe(first);
  expect((await hall.load('dragon', SkeletonAsset)).data).toEqual({ name: 'hall/dragon' });
  expect((await hall.load('roar', AudioClip)).duration).toBe(0);
  expect((await hall.load('thin', FontAsset)).family).toBe('');
  first.addRef().decRef();
  await hall.load('ui/moon', SpriteFrame);
  expect(requests).toEqual(['assets/hall/manifest.json']);
  expect(log.mock.calls.map((call) => call.at(-1))).toEqual([
    'hall/ui/moon',
    'hall/dragon',
    'hall/roar',
    'hall/thin',
  ]);
});

it.each<[string, AssetClass<Asset>, object]>([
  ['ui/moon', SpriteFrame, {}],
  ['moon', JsonAsset, { standIns: fakeStandIns }],
  ['prefabs/gate', PrefabAsset, { standIns: fakeStandIns }],
  // The manifest lists this file, but the server lacks it.
  ['ui/star', SpriteFrame, { standIns: fakeStandIns }],
])('fails for "%s" as %o without a file or a stand-in', async (path, type, options) => {
  useFiles({ 'assets/hall/manifest.json': manifest }, options);
  const hall = await assets.loadBundle('hall');
  await expect(hall.load(path, type)).rejects.toThrow();
  expect(registry.count).toBe(0);
});

it.each<[string, AssetClass<Asset>]>([
  ['ui/star', SpriteFrame],
  ['hero', SkeletonAsset],
  ['click', AudioClip],
  ['data', JsonAsset],
])('looks for a newer release when the server no longer has "%s"', async (path, type) => {
  page.followRelease = vi.fn();
  useFiles({}, { manifests: { hall: manifest }, standIns: fakeStandIns });
  await expect(assets.getBundle('hall')?.load(path, type)).rejects.toThrow();
  expect(page.followRelease).toHaveBeenCalled();
});

it('opens a bundle without a manifest, but not one whose manifest fails to load', async () => {
  const requests = useFiles({ 'assets/far/manifest.json': new TypeError('offline') });
  expect((await assets.loadBundle('empty')).has('star', SpriteFrame)).toBe(false);
  await expect(assets.loadBundle('far')).rejects.toThrow('offline');
  expect(assets.getBundle('far')).toBeUndefined();
  expect(requests.filter((url) => url.includes('far'))).toHaveLength(3);
});

it('frees a texture with its last user', async () => {
  useFiles(files);
  const hall = await assets.loadBundle('hall');
  const frame = (await hall.load('ui/star', SpriteFrame)).addRef();
  const texture = (await hall.load('ui/star', TextureAsset)).addRef();
  const { source } = texture.texture as unknown as { source: { isOnGpu: boolean } };
  frame.decRef();
  expect([registry.count, source.isOnGpu]).toEqual([1, true]);
  texture.decRef();
  expect([registry.count, source.isOnGpu]).toEqual([0, false]);
});
