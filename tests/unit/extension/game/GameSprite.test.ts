import { Texture, TextureSource } from 'pixi.js';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { LanguageType } from '#core/constant/LanguageType';
import { registry } from '#engine/assets/AssetRegistry';
import { LostFileError, RELOAD_DELAY } from '#engine/assets/Downloader';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { copyNode } from '#engine/prefab/copyNode';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { variantChoice } from '#extension/game/languageVariant';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { FakeLoads } from './FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
let loads: FakeLoads;
let sprite: GameSprite;

const picture = (width = 64, height = 64) =>
  new SpriteFrame(new Texture({ source: new TextureSource({ resource: {}, width, height }) }));
const frame = () => runFrame(1 / 60);

beforeEach(() => {
  loads = new FakeLoads();
  sprite = scene.addChild(new Node()).addComponent(GameSprite);
});

afterEach(() => {
  scene.destroyAllChildren();
  vi.restoreAllMocks();
});

describe('loading', () => {
  it('waits for the next frame, and loads only the picture requested last', () => {
    sprite.source = 'ui/a';
    sprite.source = 'ui/b';
    sprite.source = 'ui/b';
    expect(loads.started).toEqual([]);
    frame();
    sprite.source = 'ui/b';
    frame();
    expect(loads.started).toEqual(['picture ui/b']);
  });

  it('keeps the old picture until the new one has loaded, and one reference', () => {
    const [a, b, c] = [picture(), picture(), picture()].map((each) => each.addRef());
    sprite.source = 'ui/a';
    frame();
    loads.answer('ui/a', a);
    sprite.source = 'ui/b';
    frame();
    sprite.source = 'ui/c';
    expect(loads.pending).toEqual(['ui/b']);
    frame();
    expect(loads.pending).toEqual(['ui/c']);
    expect([sprite.spriteFrame, a.refCount]).toEqual([a, 2]);
    loads.answer('ui/c', c);
    expect([sprite.spriteFrame, a.refCount, b.refCount, c.refCount]).toEqual([c, 1, 1, 2]);
    sprite.source = '';
    expect(sprite.spriteFrame).toBe(c);
    frame();
    expect([sprite.spriteFrame, c.refCount]).toEqual([undefined, 1]);
  });

  it('of another thing’s picture empties the sprite, unless the picture is loaded', () => {
    const [a, b] = [picture(), picture()].map((each) => each.addRef());
    const show = (path: string) => {
      sprite.source = path;
      frame();
      return sprite.spriteFrame;
    };
    show('shuzhi/a');
    loads.answer('shuzhi/a', a);
    expect([show('shuzhi/a'), show('shuzhi/b'), a.refCount]).toEqual([a, undefined, 1]);
    loads.answer('shuzhi/b', b);
    vi.spyOn(ResourceManager.sInstance, 'getAsset').mockReturnValue(a);
    expect([sprite.spriteFrame, show('shuzhi/a')]).toEqual([b, a]);
  });

  it('is skipped for a picture that is loaded, which shows in the same frame', () => {
    const shown = picture().addRef();
    vi.spyOn(ResourceManager.sInstance, 'getAsset').mockReturnValue(shown);
    sprite.source = 'ui/a';
    frame();
    expect([sprite.spriteFrame, loads.started]).toEqual([shown, []]);
    sprite.node.destroy();
    expect(shown.refCount).toBe(1);
  });

  it('loads a failed path again only after the source was emptied', () => {
    for (const source of ['ui/a', 'ui/a', '', 'ui/a']) {
      sprite.source = source;
      frame();
      loads.answer('ui/a');
    }
    expect(loads.started).toEqual(['picture ui/a', 'picture ui/a']);
  });

  it('repeats a failed download by itself, after a delay or when it is shown again', () => {
    const failDownload = () => loads.answer('ui/a', undefined, new LostFileError());
    sprite.source = 'ui/a';
    frame();
    failDownload();
    frame();
    expect(loads.pending).toEqual([]);
    runFrame(RELOAD_DELAY);
    expect(loads.pending).toEqual(['ui/a']);
    failDownload();
    for (const active of [false, true]) sprite.node.active = active;
    frame();
    expect(loads.pending).toEqual(['ui/a']);
  });

  it('ends with the widget', () => {
    const shown = picture().addRef();
    sprite.source = 'ui/a';
    frame();
    loads.answer('ui/a', shown);
    sprite.source = 'ui/b';
    frame();
    sprite.node.destroy();
    expect([loads.pending, shown.refCount]).toEqual([[], 1]);
  });

  it('of a hidden widget waits until it is shown, but the old picture is released at once', () => {
    const shown = picture().addRef();
    sprite.source = 'ui/a';
    frame();
    loads.answer('ui/a', shown);
    sprite.node.active = false;
    sprite.source = '';
    frame();
    expect(shown.refCount).toBe(1);
    sprite.source = 'ui/b';
    frame();
    expect(loads.pending).toEqual([]);
    sprite.node.active = true;
    frame();
    expect(loads.pending).toEqual(['ui/b']);
  });

  it('keeps a reference to the picture of its prefab, and is repeated for a copy', () => {
    const given = picture().addRef();
    const node = new Node();
    node.addComponent(GameSprite, { spriteFrame: given, source: 'ui/a' });
    node.setScale(0.5);
    for (const each of [node, copyNode(node)]) scene.addChild(each);
    frame();
    expect([given.refCount, loads.pending, scene.children[2].scale]).toEqual([3, ['ui/a', 'ui/a'], 0.5]);
    scene.destroyAllChildren();
    expect(given.refCount).toBe(1);
  });
});

it.each([
  ['https://a.b/c.png', 'remote'],
  ['http://a.b/c.png', 'picture'],
  ['shuzhi/icon', 'picture'],
  ['https://a.b/c.php?d=1', 'page'],
  ['data:image/png;base64,AA', 'page'],
])('%s is fetched as %s', (source, kind) => {
  const fetched: string[] = [];
  class PageImage extends EventTarget {
    set src(address: string) {
      fetched.push(`page ${address}`);
    }
  }
  vi.stubGlobal('Image', PageImage);
  sprite.source = source;
  frame();
  expect([...loads.started, ...fetched]).toEqual([`${kind} ${source}`]);
  vi.unstubAllGlobals();
});

it('releases a page image that loads too late', () => {
  const images: EventTarget[] = [];
  class PageImage extends EventTarget {
    width = 8;
    height = 8;
    src = '';
    constructor() {
      super();
      images.push(this);
    }
  }
  vi.stubGlobal('Image', PageImage);
  const known = registry.count;
  for (const source of ['data:image/png;base64,AA', 'data:image/png;base64,BB']) {
    sprite.source = source;
    frame();
  }
  for (const image of images) image.dispatchEvent(new Event('load'));
  expect([sprite.spriteFrame?.width, registry.count - known]).toEqual([8, 1]);
  sprite.node.destroy();
  expect(registry.count).toBe(known);
  vi.unstubAllGlobals();
});

it.each([
  [100, 100, false],
  [128, 64, true],
])('builds mipmaps of %s × %s pixels: %s', (width, height, built) => {
  const warning = vi.spyOn(console, 'warn').mockImplementation(() => {});
  sprite.genMipmaps = true;
  sprite.source = 'ui/a';
  frame();
  loads.answer('ui/a', picture(width, height).addRef());
  expect(sprite.spriteFrame?.texture.source.autoGenerateMipmaps).toBe(built);
  expect(warning.mock.calls.length).toBe(built ? 0 : 1);
});

it('keeps the mipmaps of a shared texture, which others need', () => {
  const shared = picture(128, 64).addRef();
  shared.texture.source.autoGenerateMipmaps = true;
  sprite.source = 'ui/a';
  frame();
  loads.answer('ui/a', shared);
  expect(sprite.spriteFrame?.texture.source.autoGenerateMipmaps).toBe(true);
});

it('mirrors its node', () => {
  const scales = () => [sprite.node.scaleX, sprite.node.scaleY];
  sprite.isFlipX = true;
  sprite.scale = 2;
  expect(scales()).toEqual([-2, 2]);
  sprite.isFlipX = false;
  expect(scales()).toEqual([2, 2]);
});

describe('language variants', () => {
  const originalChoice = { ...variantChoice };
  afterEach(() => {
    Object.assign(variantChoice, originalChoice);
    extAssetMgr._verUrlMap = {};
  });

  it.each<[string, LanguageType, string, string]>([
    ['test', LanguageType.English, 'ui/title', 'ui/title_en'],
    ['test', LanguageType.English, 'ui/plain', 'ui/plain'],
    ['test', LanguageType.English, 'later/title', 'later/title'],
    ['test', LanguageType.English, 'shuzhi/title', 'shuzhi/title_en.png'],
    ['test', LanguageType.English, 'shuzhi/plain', 'shuzhi/plain'],
    ['test', LanguageType.ChineseTraditional, 'ui/title.png', 'ui/title_TW.png'],
    ['test', LanguageType.Chinese, 'ui/title', 'ui/title'],
    ['shop', LanguageType.English, 'ui/title', 'ui/title'],
  ])('on channel "%s" in language %s: %s shows %s', (agent, language, source, shown) => {
    const manager = ResourceManager.sInstance;
    variantChoice.agentCode = () => agent;
    variantChoice.language = () => language;
    extAssetMgr._verUrlMap = { 'shuzhi/title_en.png': 'shuzhi/title_en_12345.png' };
    const loadBundle = vi.spyOn(manager, 'loadBundle');
    loadBundle.mockImplementation((name) => (name === 'ui' ? ({} as never) : undefined));
    vi.spyOn(manager, 'hasAssetInBundle').mockImplementation((path) => /^ui\/title_(en|TW)/.test(path));
    sprite.source = source;
    frame();
    expect(loads.pending).toEqual([shown]);
    // The variant adds an extension to an external path without one, which the source keeps.
    expect(sprite.source).toBe(shown === source || !shown.startsWith('shuzhi') ? source : `${source}.png`);
  });
});
