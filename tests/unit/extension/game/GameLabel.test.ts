import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { LanguageType } from '#core/constant/LanguageType';
import { FontAsset } from '#engine/assets/FontAsset';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { GameLabel, prefabTexts } from '#extension/game/GameLabel';
import { variantChoice } from '#extension/game/languageVariant';
import { FakeLoads } from './FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
const frame = () => runFrame(1 / 60);
let loads: FakeLoads;

beforeEach(() => {
  loads = new FakeLoads();
});
afterEach(() => {
  scene.destroyAllChildren();
  vi.restoreAllMocks();
});

function add(settings: Partial<GameLabel>): GameLabel {
  const node = new Node();
  const label = node.addComponent(GameLabel, settings);
  scene.addChild(node);
  return label;
}

describe('the text of a prefab', () => {
  it.each([
    [LanguageType.Default, '确定'],
    [LanguageType.Chinese, '确定'],
    [LanguageType.ChineseTraditional, 'OK'],
    [LanguageType.English, 'OK'],
  ])('in language %i is %s', (language, text) => {
    vi.spyOn(variantChoice, 'language').mockReturnValue(language);
    vi.spyOn(prefabTexts, 'getPrefab').mockImplementation((source) => (source === '确定' ? 'OK' : source));
    expect(add({ string: '确定' }).string).toBe(text);
  });

  it('hides the suffix that distinguishes two translations', () => {
    vi.spyOn(variantChoice, 'language').mockReturnValue(LanguageType.Chinese);
    expect(add({ string: '突 破@fishing' }).string).toBe('突 破');
  });
});

describe('the font', () => {
  it.each([
    ['login/fonts/a.ttf', 'login/fonts/a'],
    ['fonts/b.fnt', 'fonts/b'],
    ['fonts/c.fnt.ttf', 'fonts/c.fnt'],
    ['fonts/d', 'fonts/d'],
  ])('%s is loaded as %s', (source, path) => {
    add({ source });
    frame();
    expect(loads.started).toEqual([`file ${path}`]);
  });

  it('is loaded in the next frame, only the last one requested, and stays when the next one fails', () => {
    const [first, second] = [new FontAsset('a').addRef(), new FontAsset('b').addRef()];
    const label = add({ font: first });
    label.source = 'x';
    frame();
    label.source = 'y';
    expect(loads.pending).toEqual(['x']);
    frame();
    expect(loads.pending).toEqual(['y']);
    expect([label.font, first.refCount]).toEqual([first, 2]);
    loads.answer('y', second);
    expect([label.font, first.refCount, second.refCount]).toEqual([second, 1, 2]);
    label.source = 'missing';
    frame();
    loads.answer('missing');
    label.source = '';
    frame();
    expect(label.font).toBe(second);
    label.node.destroy();
    expect(second.refCount).toBe(1);
  });

  it('is no longer loaded when the label is destroyed', () => {
    const label = add({ source: 'x' });
    frame();
    label.node.destroy();
    expect(loads.pending).toEqual([]);
  });
});
