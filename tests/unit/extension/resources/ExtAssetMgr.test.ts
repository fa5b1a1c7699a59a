import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { device, Platform } from '#engine/host/Device';
import type { LoadCallback } from '#extension/resources/answer';
import { type AssetRequest, ExtAssetMgr } from '#extension/resources/ExtAssetMgr';
import { settlePromises } from '#runtime/settlePromises';
import { fakeStandIns, useFiles } from '#tests/unit/engine/assets/fakeAssets';

const map = { 'model/ape.json': 'model/ape_0a1b2.json', 'shuzhi/coin.png': 'shuzhi/coin_3f675.png' };
const files = {
  'assets/ext-res/version.json': map,
  'assets/ext-res/model/ape_0a1b2.json': { bones: 3 },
  'assets/ext-res/shuzhi/coin_3f675.png': 'png',
  'assets/ext-res/userProto/age16.json': ['text'],
};

let manager: ExtAssetMgr;

beforeEach(() => {
  manager = new ExtAssetMgr();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'log').mockReturnValue();
});
afterEach(() => vi.restoreAllMocks());

function load(items: Parameters<ExtAssetMgr['load']>[0]): Promise<unknown> {
  return new Promise((resolve) => {
    const done: LoadCallback<unknown> = (error, result) => resolve(error ?? result);
    manager.load(items, done);
  });
}

it('lets loads wait for the version map, then finds files under their versioned names', async () => {
  const requests = useFiles(files);
  const mapLoaded = manager.init();
  const early = load('model/ape.json');
  expect(await mapLoaded).toBe(true);
  expect(await early).toMatchObject({ _uuid: 'model/ape.json', _native: '.json', json: { bones: 3 } });
  expect(await load('model/ape.json')).toBe(await early);
  // The version map doesn't list this file.
  await load('userProto/age16.json');
  expect(manager.init('elsewhere')).toBeUndefined();
  expect(requests).toEqual([
    ...['version.json', 'model/ape_0a1b2.json', 'userProto/age16.json'].map(
      (name) => `assets/ext-res/${name}`,
    ),
  ]);
});

it('downloads a file once for several simultaneous loads', async () => {
  const requests = useFiles(files);
  await manager.init();
  const [first, second] = await Promise.all([load('model/ape.json'), load('model/ape.json')]);
  expect(first).toMatchObject({ json: { bones: 3 } });
  expect(second).toBe(first);
  expect(requests.slice(1)).toEqual(['assets/ext-res/model/ape_0a1b2.json']);
});

it('works without a version map, with the logical names', async () => {
  const requests = useFiles({ 'assets/ext-res/shuzhi/coin.png': 'png' });
  const mapLoaded = manager.init();
  const coin = load('shuzhi/coin.png');
  expect(await mapLoaded).toBe(false);
  expect(await coin).toMatchObject({ _uuid: 'shuzhi/coin.png' });
  expect(requests).toEqual(['assets/ext-res/version.json', 'assets/ext-res/shuzhi/coin.png']);
});

it('uses stand-ins for pictures and models that the version map lacks', async () => {
  const requests = useFiles(files, { standIns: fakeStandIns });
  void manager.init();
  expect(await manager.loadStandInModel('model/ape')).toBeNull();
  expect(await manager.loadStandInModel('model/bat')).toBeInstanceOf(SkeletonAsset);
  expect(await load('shuzhi/none.png')).toMatchObject({ _uuid: 'shuzhi/none.png', isShared: true });
  expect(requests).toEqual(['assets/ext-res/version.json']);
  expect(await load('userProto/age16.json')).toMatchObject({ json: ['text'] });
  expect(await load('model/bat.json')).toBeInstanceOf(Error);
});

describe('the version file', () => {
  const { platform } = device;
  afterEach(() => {
    Object.assign(device, { platform, dataPath: '' });
  });

  const miniGame = { platform: Platform.MiniGame };
  const versioned = 'version.7.json';

  it.each<[string, Partial<typeof device>, Parameters<ExtAssetMgr['init']>, string]>([
    ['a web page', {}, [], 'assets/ext-res/version.json'],
    ['a page with a version', {}, [undefined, 'ignored', versioned], 'assets/ext-res/version.7.json'],
    ['the native app', { platform: Platform.Native }, ['', '', 'v_9.json'], 'assets/ext-res/v_9.json'],
    ['a simulator', { dataPath: '/data/' }, [], '/data/ext-res/version.json'],
    ['a chosen root', {}, ['cdn/'], 'cdn/ext-res/version.json'],
    ['a mini-game host', miniGame, [undefined, 'remote/art', versioned], 'far/remote/art/version.7.json'],
    ['a bare mini-game host', miniGame, [], 'far/build-ext-res/version.json'],
  ])('of %s is loaded from its own address', async (_, facts, values, address) => {
    const requests = useFiles({}, { remoteRoot: 'far' });
    Object.assign(device, facts);
    await manager.init(...values);
    expect(requests).toEqual([address]);
  });
});

it('loads several files with their dependencies, and reports the progress', async () => {
  useFiles(files);
  await manager.init();
  const request: AssetRequest = { url: 'model/ape.json', deps: ['shuzhi/coin.png'] };
  const items = [request, 'userProto/age16.json', 'nameless'];
  const progress = vi.fn();
  const done = vi.fn();
  manager.load(items, done, progress, { myLoadId: 4 });
  await settlePromises();
  const { isCompleted, map: found } = done.mock.calls[0][1];
  expect(isCompleted).toBe(true);
  expect(Object.keys(found).sort()).toEqual(['model/ape.json', 'shuzhi/coin.png', 'userProto/age16.json']);
  expect(
    progress.mock.calls.map(([finished, total, { options }]) => [finished, total, options.myLoadId]),
  ).toEqual([...[1, 2, 3].map((finished) => [finished, 3, 4])]);
  expect(console.warn).toHaveBeenCalledWith('路径没后缀，又没处理器获取引用:nameless');
});

it('parses an asset once, by the parser of its type', async () => {
  useFiles(files);
  const parse = vi.fn((_path, asset) => Object.assign(asset, { isParsed: true }));
  const getDepReqs = ({ url }: AssetRequest) => [{ url: `${url}.json`, assetType: 'ape' }];
  manager.registAssetParser({ type: 'ape', parse, getDepReqs });
  manager.registAssetParser({ type: 'ape', parse: vi.fn() });
  expect(console.warn).toHaveBeenCalledWith('[ext-loader]解析处理器注册失败:: type:ape,处理器已经存在');
  await manager.init();
  for (let i = 0; i < 2; i++) {
    expect(await load({ url: 'model/ape', assetType: 'ape' })).toMatchObject({
      isParsed: true,
      __extParsed: true,
    });
  }
  expect(parse).toHaveBeenCalledOnce();
});
