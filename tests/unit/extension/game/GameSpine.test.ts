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
let told: string[];

const frames = (seconds = 0.02) => {
  for (let i = 0; i < Math.round(seconds * 50); i++) runFrame(0.02);
};
const add = () => scene.addChild(new Node()).addComponent(GameSpine);
const skeleton = () => new SkeletonAsset(sampleSkeleton()).addRef();

beforeEach(() => {
  loads = new FakeLoads();
  spine = add();
  told = [];
  spine.node.on(SPINE_LOAD_COMPLETE, () => told.push('ready'));
  spine.setCompleteListener((entry) => told.push(`end of ${entry.animation?.name}`));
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

  it('plays what was asked for last, once it is ready', () => {
    spine.play('sway', true);
    spine.source = 'hero/a';
    spine.play('sway');
    frames();
    spine.play('step');
    const asset = load();
    expect([spine.isLoaded, spine.currentAnimation, asset.refCount]).toEqual([true, 'step', 2]);
    frames(0.6);
    expect(told).toEqual(['ready', 'end of step']);
  });

  it('starts anew only when it is asked for something else, or forced', () => {
    load();
    expect(spine.play('sway', true)).toBeDefined();
    expect(spine.play('sway', true)).toBeUndefined();
    expect(spine.play('sway', false)).toBeDefined();
    expect(spine.play('sway', false, true)).toBeDefined();
    expect(spine.play('')).toBeUndefined();
  });

  it('starts with the animation of its prefab, but not over one that was asked for', () => {
    const settings = { skeletonData: skeleton(), animation: 'sway', loop: true };
    const given = new Node().addComponent(GameSpine, settings);
    const asked = new Node().addComponent(GameSpine, settings);
    asked.play('step', false);
    for (const { node } of [given, asked]) scene.addChild(node);
    const playing = [given, asked].map(({ currentAnimation, getState }, i) => {
      const entry = getState.call([given, asked][i]).tracks[0];
      return [currentAnimation, entry?.loop];
    });
    expect(playing).toEqual([['sway', true], ['step', false]]); // biome-ignore format: pairs
  });

  it('lets go of the old model when another is wanted, which stops the load under way', () => {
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
  ])('%s is reported all the same, and so is the end of its animation', (_, quality) => {
    spine.play('step');
    spine.qualityLevel = quality;
    spine.source = 'hero/a';
    frames();
    loads.answer('hero/a');
    expect(told).toEqual([]);
    frames(2);
    expect(told).toEqual(['ready', 'end of step']);
    expect(spine.isLoaded).toBe(false);
    spine.play('sway');
    expect(told).toHaveLength(2);
    frames(1);
    expect(told).toEqual(['ready', 'end of step', 'end of sway']);
  });
});

it.each([
  ['hero/a', true, ['hero/a']],
  ['model/b/b', true, ['model/b/b']],
  ['hero/a', false, []],
])(
  'a model %s that the line has lost is asked for again: one that plays on (%s) by itself, another for its next step',
  (source, loop, again) => {
    spine.play('sway', loop);
    spine.source = source;
    frames();
    loads.answer(source, undefined, new LostFileError());
    frames(3);
    expect([told[0], loads.pending]).toEqual(['ready', []]);
    frames(RELOAD_DELAY);
    expect(loads.pending).toEqual(again);
    spine.play('step', loop, true);
    frames();
    expect(loads.pending).toEqual([source]);
  },
);

describe('an external model', () => {
  const page = () => new TextureAsset(Texture.WHITE);
  const line = (name: string, region: string) => `${name}\nsize:1,1\n${region}\nbounds:0,0,1,1`;
  const pieces = (folder: string): Record<string, Asset> => ({
    'model/a/a.json': new JsonAsset({
      skeleton: { spine: '4.3.0', width: 1, height: 1 },
      bones: [{ name: 'root' }],
      slots: [{ name: 'x', bone: 'root' }],
      animations: { daiji: {} },
    }),
    [`model/a/${folder}a.atlas`]: new TextAsset(`\n${line('a.png', 'x')}\n\n${line('a2.png', 'y')}`),
    [`model/a/${folder}a.png`]: page(),
    [`model/a/${folder}a2.png`]: page(),
  });
  const arrive = (files: Record<string, Asset>, order = Object.keys(files)) => {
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
  ])('of quality %s takes its pictures from "%s" and serves the next widget at once', (quality, folder) => {
    spine.qualityLevel = quality;
    spine.source = 'model/a/a';
    frames();
    expect(loads.pending).toEqual(['model/a/a.json', `model/a/${folder}a.atlas`]);
    const files = pieces(folder);
    const [json, atlas, first, second] = Object.keys(files);
    arrive(files, [atlas, second, json]);
    expect([spine.isLoaded, loads.pending]).toEqual([false, [first]]);
    arrive(files, [first]);
    expect([spine.isLoaded, told]).toEqual([true, ['ready']]);
    // The skeleton holds its pages; the texts are let go.
    expect(Object.values(files).map((piece) => piece.refCount)).toEqual([1, 1, 2, 2]);
    const started = loads.started.length;
    const next = add();
    next.qualityLevel = quality;
    next.source = 'model/a/a';
    frames();
    expect([next.isLoaded, loads.started.length]).toEqual([true, started]);
  });

  it('whose runtime is late is still on its way', () => {
    const { readSkeleton } = runtime;
    Object.assign(runtime, { readSkeleton: undefined });
    spine.source = 'model/a/a';
    frames();
    const files = pieces('');
    arrive(files, ['model/a/a.json', 'model/a/a.atlas']);
    spine.play('daiji');
    frames(1);
    Object.assign(runtime, { readSkeleton });
    expect(told).toEqual([]);
  });

  it('with a missing page lets go of everything', () => {
    spine.source = 'model/a/a';
    frames();
    const files = pieces('');
    arrive(files, ['model/a/a.json', 'model/a/a.atlas', 'model/a/a.png']);
    loads.answer('model/a/a2.png');
    expect([spine.isLoaded, loads.pending]).toEqual([false, []]);
    expect(Object.values(files).map((piece) => piece.refCount)).toEqual([1, 1, 1, 0]);
    frames(1);
    expect(told).toEqual(['ready']);
  });

  it('without files shows its stand-in, and is asked for when there is none', () => {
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
