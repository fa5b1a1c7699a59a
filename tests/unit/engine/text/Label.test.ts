import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { copyNode } from '#engine/prefab/copyNode';
import { frame, settle } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Depth } from '#engine/text/draw/QuadLayer';
import { Label, Overflow } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { setTextResolution } from '#engine/text/textResolution';
import { Color } from '#runtime/Color';
import { clearScene, show } from './scene';

let node: Node;
let label: Label;

beforeEach(() => {
  node = new Node();
  label = node.addComponent(Label, { fontSize: 20, lineHeight: 30 });
});
afterEach(clearScene);

/** Left, right and top of the drawn letters, measured from the node's anchor. */
function inkOf({ view }: Label): number[] {
  const { minX, maxX, minY } = view.bounds;
  return [minX - view.pivot.x, maxX - view.pivot.x, view.pivot.y - minY].map(Math.round);
}

describe('size', () => {
  // Without a canvas, Chinese is as wide as the font size and the rest half as wide.
  const cases: [string, Partial<Label>, [number, number], string, [number, number]][] = [
    ['of the text', {}, [0, 0], '战力12', [60, 30]],
    ['of several lines', {}, [0, 0], '战\n力12', [40, 60]],
    ['of an empty text', {}, [0, 0], '', [0, 30]],
    ['wrapped at the greatest width', { maxWidth: 50 }, [0, 0], '一二三四', [40, 60]],
    ['wrapped at the node, which keeps its width', { overflow: Overflow.Wrap }, [50, 10], '一二三四五', [50, 90]],
    ['of a box that shrinks its text', { overflow: Overflow.Shrink }, [50, 30], '一二三四五', [50, 30]],
    ['of a box that cuts its text', { overflow: Overflow.Clamp }, [50, 30], '一二三四五', [50, 30]],
  ]; // biome-ignore format: a table
  it.each(cases)('%s', (_, settings, size, text, expected) => {
    node.setSize(...size);
    Object.assign(label, settings, { string: text });
    show(node);
    expect([node.width, node.height]).toEqual(expected);
  });

  it('follows a change in the same frame, and a listener may change the text again', () => {
    show(node);
    node.on('size-changed', () => {
      if (label.string === '一') label.string = '一二三';
    });
    label.string = '一';
    settle();
    expect(node.width).toBe(60);
  });
});

it("letters of a text that appears letter by letter don't move", () => {
  node.setSize(100, 60);
  Object.assign(label, { overflow: Overflow.Shrink, string: '一二三四五六七八九十' });
  show(node);
  const letters = () => label.view.layers.reduce((sum, layer) => sum + layer.count, 0);
  const places = () => label.view.layers.flatMap(({ positions }) => [...positions.slice(0, 8 * 6)]);
  const allPlaces = places();
  label.shownCharacters = 6;
  settle();
  expect([letters(), places()]).toEqual([6, allPlaces]);
});

describe('a text that is larger than its box', () => {
  const drawn = (settings: Partial<Label>, text: string, [width, height]: [number, number]) => {
    node.setSize(width, height);
    Object.assign(label, settings, { string: text });
    show(node);
    return inkOf(label);
  };

  const boxes: [string, string, [number, number]][] = [
    ['one line', '一二三四五六七八', [100, 30]],
    ['room for several lines', '一二三四五六七八九十一二三四五六七八九十', [100, 60]],
    ['several lines of its own', '一二三\n四五六\n七八九', [100, 40]],
  ]; // biome-ignore format: a table
  it.each(boxes)('shrinks until it fits: %s', (_, text, [width, height]) => {
    const [left, right, top] = drawn({ overflow: Overflow.Shrink }, text, [width, height]);
    // Each letter has a margin of a pixel.
    expect(left).toBeGreaterThanOrEqual(-width / 2 - 1);
    expect(right).toBeLessThanOrEqual(width / 2 + 1);
    expect(top).toBeLessThanOrEqual(height / 2 + 1);
    const letters = label.view.layers.reduce((sum, layer) => sum + layer.count, 0);
    expect(letters).toBe(text.replace(/\n/g, '').length);
  });

  // A letter is 10 wide, a line 30 high.
  const words: [string, string, [number, number], number][] = [
    ['keeps one line while the letters stay large', 'Weekly tasks', [112, 60], 18],
    ['takes a second line before the letters become small', 'Weekly tasks', [80, 60], 20],
    ['never breaks a word for it', 'Achievements', [80, 60], 13],
    ['stays on one line where there is no room for two', 'Weekly tasks', [80, 30], 13],
  ]; // biome-ignore format: a table
  it.each(words)('%s', (_, text, size, expected) => {
    drawn({ overflow: Overflow.Shrink }, text, size);
    expect(label.measureSize()).toBe(expected);
  });

  it('can be limited to the font size of its neighbours', () => {
    drawn({ overflow: Overflow.Shrink }, '一二三四', [200, 30]);
    label.maxFontSize = 10;
    settle();
    expect(inkOf(label).slice(0, 2)).toEqual([-21, 21]);
    expect(label.measureSize()).toBe(20);
  });

  it('grows back when the box does', () => {
    drawn({ overflow: Overflow.Shrink }, '一二三四五六七八', [80, 30]);
    node.width = 200;
    settle();
    expect(inkOf(label).slice(0, 2)).toEqual([-81, 81]);
  });

  it('ends in "…" where it is cut', () => {
    const [, right] = drawn({ overflow: Overflow.Clamp }, '一二三四五六七八', [70, 30]);
    expect(label.view.layers[0].count).toBe(4);
    expect(right).toBeLessThanOrEqual(36);
  });
});

describe('drawing', () => {
  it('needs no new layout while the text is unchanged, also when it is hidden and shown again', () => {
    label.string = '战力';
    show(node);
    const layout = vi.spyOn(label, 'refresh');
    label.string = '战力';
    node.active = false;
    settle();
    node.active = true;
    settle();
    expect(layout).not.toHaveBeenCalled();
  });

  it('rebuilds no part of the scene while a number counts up or down', () => {
    label.string = '1000';
    show(node);
    label.view.isRebuilt = false;
    for (const text of ['1001', '999', '7']) {
      label.string = text;
      settle();
      expect([text, label.view.isRebuilt, label.view.layers[0].count]).toEqual([text, false, text.length]);
    }
    label.string = '1,234,567';
    settle();
    expect(label.view.isRebuilt).toBe(true);
  });

  it('puts the outline below the letters while it is enabled', () => {
    const depths = () => {
      settle();
      return label.view.layers.map((layer) => layer.depth);
    };
    label.string = '战力';
    show(node);
    const outline = node.addComponent(LabelOutline, { color: Color.from('#102030') });
    expect(depths()).toEqual([Depth.Outline, Depth.Letters]);
    expect(label.view.layers[0].tint?.hex).toBe('#102030');
    outline.enabled = false;
    expect(depths()).toEqual([Depth.Letters]);
    outline.enabled = true;
    expect(depths()).toEqual([Depth.Outline, Depth.Letters]);
    outline.destroy();
    expect(depths()).toEqual([Depth.Letters]);
  });

  it('is repeated when the text resolution changes, for hidden texts once they are shown', () => {
    label.string = '战力';
    show(node);
    const hidden = copyNode(node);
    show(hidden);
    hidden.active = false;
    const other = hidden.getComponent(Label)!;
    const layouts = [vi.spyOn(label, 'refresh'), vi.spyOn(other, 'refresh')];
    const counts = () => layouts.map((spy) => spy.mock.calls.length);
    setTextResolution(2);
    settle();
    expect(counts()).toEqual([1, 0]);
    hidden.active = true;
    settle();
    expect(counts()).toEqual([1, 1]);
    expect(frame.dirty).toBe(true);
    setTextResolution(1);
  });
});
