import { Texture } from 'pixi.js';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Asset } from '#engine/assets/Asset';
import { registry } from '#engine/assets/AssetRegistry';
import { LostFileError, RELOAD_DELAY } from '#engine/assets/Downloader';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { TextAsset } from '#engine/assets/TextAsset';
import { TextureAsset } from '#engine/assets/TextureAsset';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { runtime } from '#engine/skeleton/runtime';
import { GameSpine, MODEL_QUALITY, SPINE_LOAD_COMPLETE } from '#extension/game/GameSpine';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { sampleSkeleton } from '#tests/unit/engine/skeleton/sampleSkeleton';
import { FakeLoads } from './FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
let loads: FakeLoads;
let spine: GameSpine;
let events: string[];

const frames = (seconds = 0.02) => {
  for (let i = 0; i < Math.round(seconds * 50); i++) runFrame(0.02);
};
const add = () => scene.addChild(new Node()).addComponent(GameSpine);
const skeleton = () => new SkeletonAsset(sampleSkeleton()).addRef();

beforeEach(() => {
  loads = new FakeLoads();
  spine = add();
  events = [];
  spine.node.on(SPINE_LOAD_COMPLETE, () => events.push('ready'));
  spine.setCompleteListener((entry) => events.push(`end of ${entry.animation?.name}`));
  for (const method of ['log', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});

afterEach(() => {
  scene.destroyAllChildren();
  vi.restoreAllMocks();
});

describe('a model of a bundle', () => {
  const load = (asset = skeleton()) => {
    spine.source = 'hero/a';
    frames();
    loads.answer('hero/a', asset);
    return asset;
  };

  it('plays the last requested animation once it has loaded', () => {
    spine.play('sway', true);
    spine.source = 'hero/a';
    spine.play('sway');
    frames();
    spine.play('step');
    const asset = load();
    expect([spine.isLoaded, spine.currentAnimation, asset.refCount]).toEqual([true, 'step', 2]);
    frames(0.6);
    expect(events).toEqual(['ready', 'end of step']);
  });

  it('restarts only for another animation, or when forced', () => {
    load();
    expect(spine.play('sway', true)).toBeDefined();
    expect(spine.play('sway', true)).toBeUndefined();
    expect(spine.play('sway', false)).toBeDefined();
    expect(spine.play('sway', false, true)).toBeDefined();
    expect(spine.play('')).toBeUndefined();
  });

  it('tells the end of an effect once for each time that it is played', () => {
    load();
    for (const round of ['first', 'second']) {
      spine.playOnce('step', () => {
        events.push(round);
        spine.play('sway', true, true);
      });
      frames(3);
    }
    expect(events).toEqual(['ready', 'first', 'second']);
  });

  it('starts with the animation of its prefab, unless another one was requested', () => {
    const settings = { skeletonData: skeleton(), animation: 'sway', loop: true };
    const fromPrefab = new Node().addComponent(GameSpine, settings);
    const requested = new Node().addComponent(GameSpine, settings);
    requested.play('step', false);
    for (const { node } of [fromPrefab, requested]) scene.addChild(node);
    const playing = [fromPrefab, requested].map(({ currentAnimation, getState }, i) => {
      const entry = getState.call([fromPrefab, requested][i]).tracks[0];
      return [currentAnimation, entry?.loop];
    });
    expect(playing).toEqual([['sway', true], ['step', false]]); // biome-ignore format: pairs
  });

  it('releases the old model when another is requested, and stops a running load', () => {
    const asset = load();
    spine.source = 'hero/b';
    frames();
    expect([spine.isLoaded, asset.refCount]).toEqual([false, 1]);
    spine.source = 'hero/c';
    frames();
    expect(loads.pending).toEqual(['hero/c']);
    spine.node.destroy();
    expect(loads.pending).toEqual([]);
  });

  it.each([
    ['that fails to load', MODEL_QUALITY.NORMAL],
    ['in a quality that only external models have', MODEL_QUALITY.LOW],
  ])('%s is reported as loaded all the same, and so is the end of its animation', (_, quality) => {
    spine.play('step');
    spine.qualityLevel = quality;
    spine.source = 'hero/a';
    frames();
    loads.answer('hero/a');
    expect(events).toEqual([]);
    frames(2);
    expect(events).toEqual(['ready', 'end of step']);
    expect(spine.isLoaded).toBe(false);
    spine.play('sway');
    expect(events).toHaveLength(2);
    frames(1);
    expect(events).toEqual(['ready', 'end of step', 'end of sway']);
  });
});

it.each([
  ['hero/a', true, ['hero/a']],
  ['model/b/b', true, ['model/b/b']],
  ['hero/a', false, []],
])(
  'a model %s whose download failed is loaded again: by itself if it loops (%s), else for its next animation',
  (source, loop, reloaded) => {
    spine.play('sway', loop);
    spine.source = source;
    frames();
    loads.answer(source, undefined, new LostFileError());
    frames(3);
    expect([events[0], loads.pending]).toEqual(['ready', []]);
    frames(RELOAD_DELAY);
    expect(loads.pending).toEqual(reloaded);
    spine.play('step', loop, true);
    frames();
    expect(loads.pending).toEqual([source]);
  },
);

describe('an external model', () => {
  const makePage = () => new TextureAsset(Texture.WHITE);
  const atlasPage = (name: string, region: string) => `${name}\nsize:1,1\n${region}\nbounds:0,0,1,1`;
  const makeFiles = (folder: string): Record<string, Asset> => ({
    'model/a/a.json': new JsonAsset({
      skeleton: { spine: '4.3.0', width: 1, height: 1 },
      bones: [{ name: 'root' }],
      slots: [{ name: 'x', bone: 'root' }],
      animations: { daiji: {} },
    }),
    [`model/a/${folder}a.atlas`]: new TextAsset(
      `\n${atlasPage('a.png', 'x')}\n\n${atlasPage('a2.png', 'y')}`,
    ),
    [`model/a/${folder}a.png`]: makePage(),
    [`model/a/${folder}a2.png`]: makePage(),
  });
  const answerLoads = (files: Record<string, Asset>, order = Object.keys(files)) => {
    for (const path of order) {
      registry.add(path, files[path]);
      loads.answer(path, files[path].addRef());
    }
  };

  beforeEach(() => {
    extAssetMgr._verUrlMap = { 'model/a/a.json': 'model/a/a_12345.json' };
  });
  afterEach(() => {
    extAssetMgr._verUrlMap = {};
    for (const asset of [...registry]) registry.remove(asset._uuid);
  });

  it.each([
    [MODEL_QUALITY.NORMAL, ''],
    [MODEL_QUALITY.LOW, '0.24/'],
    [MODEL_QUALITY.HIGH, '1/'],
  ])('of quality %s loads its pictures from "%s", and is reused by the next widget', (quality, folder) => {
    spine.qualityLevel = quality;
    spine.source = 'model/a/a';
    frames();
    expect(loads.pending).toEqual(['model/a/a.json', `model/a/${folder}a.atlas`]);
    const files = makeFiles(folder);
    const [json, atlas, first, second] = Object.keys(files);
    answerLoads(files, [atlas, second, json]);
    expect([spine.isLoaded, loads.pending]).toEqual([false, [first]]);
    answerLoads(files, [first]);
    expect([spine.isLoaded, events]).toEqual([true, ['ready']]);
    // The skeleton keeps references to its pages, but not to the JSON and the atlas.
    expect(Object.values(files).map((piece) => piece.refCount)).toEqual([1, 1, 2, 2]);
    const started = loads.started.length;
    const next = add();
    next.qualityLevel = quality;
    next.source = 'model/a/a';
    frames();
    expect([next.isLoaded, loads.started.length]).toEqual([true, started]);
  });

  it('counts as loading until the skeleton runtime is there', () => {
    const { readSkeleton } = runtime;
    Object.assign(runtime, { readSkeleton: undefined });
    spine.source = 'model/a/a';
    frames();
    const files = makeFiles('');
    answerLoads(files, ['model/a/a.json', 'model/a/a.atlas']);
    spine.play('daiji');
    frames(1);
    Object.assign(runtime, { readSkeleton });
    expect(events).toEqual([]);
  });

  it('with a missing page releases all its files', () => {
    spine.source = 'model/a/a';
    frames();
    const files = makeFiles('');
    answerLoads(files, ['model/a/a.json', 'model/a/a.atlas', 'model/a/a.png']);
    loads.answer('model/a/a2.png');
    expect([spine.isLoaded, loads.pending]).toEqual([false, []]);
    expect(Object.values(files).map((piece) => piece.refCount)).toEqual([1, 1, 1, 0]);
    frames(1);
    expect(events).toEqual(['ready']);
  });

  it('whose download failed is loaded again', () => {
    spine.play('daiji', true);
    spine.source = 'model/a/a';
    frames();
    loads.answer('model/a/a.atlas', undefined, new LostFileError());
    frames(3);
    expect([events[0], loads.pending]).toEqual(['ready', []]);
    frames(RELOAD_DELAY);
    expect(loads.pending).toEqual(['model/a/a.json', 'model/a/a.atlas']);
  });

  it('without files shows its stand-in, or loads its files when there is none', () => {
    spine.source = 'model/b/b';
    frames();
    expect(loads.started).toEqual(['stand-in model/b/b']);
    loads.answer('model/b/b', skeleton());
    expect(spine.isLoaded).toBe(true);
    spine.source = 'model/c/c';
    frames();
    loads.answer('model/c/c');
    expect(loads.pending).toEqual(['model/c/c.json', 'model/c/c.atlas']);
  });
});
