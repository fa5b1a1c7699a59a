import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { FakeLoads } from './FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
const frame = () => runFrame(1 / 60);
let loads: FakeLoads;
let node: Node;
let text: GameRichText;

beforeEach(() => {
  loads = new FakeLoads();
  node = scene.addChild(new Node());
  node.setAnchor(0, 1);
  text = node.addComponent(GameRichText, { fontSize: 20, lineHeight: 30 });
});
afterEach(() => {
  scene.destroyAllChildren();
  vi.restoreAllMocks();
});

function set(string: string, maxWidth = 0): void {
  Object.assign(text, { string, maxWidth });
  frame();
}
const img = (src: string, more = '') => `<img src="${src}" ${more}/>`;
const sources = () => node.children.map((child) => child.getComponent(GameSprite)?.source);

describe('pictures in a text', () => {
  it('stand at the places of their tags, in the size given or 83 by 83', () => {
    set(`一${img('a')}${img('b', 'width=26 height=26')}二`);
    expect(node.children.map(({ x, width, height }) => [x, width, height])).toEqual([[20, 83, 83], [103, 26, 26]]); // biome-ignore format: one row
    expect([node.width, node.height]).toEqual([149, 83]);
    expect(loads.pending).toEqual(['a', 'b']);
  });

  // The line is 40 high. Positions are measured from the text's upper left corner, upwards.
  it.each([
    ['', 0, -40],
    ['imageAlign=top', 1, 0],
    ['imageAlign=center', 0.5, -20],
    ['imageAlign=center imageOffset=5', 0.5, -15],
  ])('are aligned to the line with "%s"', (more, anchor, y) => {
    text.lineHeight = 40;
    set(img('a', `width=20 height=20 ${more}`));
    expect([node.children[0].anchorY, node.children[0].y]).toEqual([anchor, y]);
  });

  it('start a new line when they would exceed the width', () => {
    set(`abc${img('a')}d`, 100);
    expect([node.children[0].x, node.children[0].y, node.height]).toEqual([0, -113, 113]);
    set(`ab${img('a', 'width=80')}`, 100);
    expect([node.children[0].x, node.height]).toEqual([20, 83]);
  });

  it('reuse the nodes of the previous text, equal pictures the same node', () => {
    set(img('a') + img('b') + img('c'));
    const [first] = node.children;
    set(`一${img('a')}`);
    expect([node.children, sources()]).toEqual([[first], ['a']]);
    expect(loads.started).toEqual(['picture a', 'picture b', 'picture c']);
    set(img('a') + img('b') + img('c'));
    expect(loads.started.length).toBe(3);
  });

  it('are destroyed when the text is switched off, and created again with it', () => {
    set(img('a'));
    const [old] = node.children;
    text.enabled = false;
    expect([node.childrenCount, old.isValid, loads.pending]).toEqual([0, false, []]);
    text.enabled = true;
    frame();
    expect(sources()).toEqual(['a']);
  });
});
