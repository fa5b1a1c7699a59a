import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { Component } from '#engine/scene/Component';
import { settle } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { RichText } from '#engine/text/RichText';
import { clearScene, show } from './scene';

let node: Node;
let text: RichText;

beforeEach(() => {
  node = new Node();
  // Without a canvas, Chinese is as wide as the font size and the rest half as wide.
  text = node.addComponent(RichText, { fontSize: 20, lineHeight: 30 });
});
afterEach(clearScene);

describe('size', () => {
  const cases: [string, string, number, [number, number], number[]][] = [
    ['of a line', '一<color=red>二</color>ab', 0, [60, 30], [20, 20, 20]],
    ['exactly the width at which it wraps', '一二', 100, [100, 30], [40]],
    ['of wrapped runs', '一二<color=red>三四</color>五', 50, [50, 90], [40, 40, 20]],
    ['with larger letters', '一<size=40>二</size>\n三', 0, [60, 90], [20, 40, 20]],
    ['with blanks at the beginning', '  一', 0, [40, 30], [40]],
    ['without the blanks at a break', 'abcd  efgh', 45, [45, 60], [40, 40]],
    ['of nothing', '', 0, [0, 0], []],
  ]; // biome-ignore format: a table
  it.each(cases)('%s', (_, string, maxWidth, size, widths) => {
    Object.assign(text, { string, maxWidth });
    show(node);
    expect([node.width, node.height]).toEqual(size);
    expect(text.segments.map((segment) => segment.width)).toEqual(widths);
  });

  it('settles when a listener changes the wrapping depending on the size', () => {
    const sizes: number[][] = [];
    node.on('size-changed', () => {
      sizes.push([node.width, node.height]);
      text.maxWidth = node.width >= 100 ? 100 : 0;
    });
    show(node);
    for (const string of ['一二三四五六七', '一二', '一二三四五']) {
      text.maxWidth = 0;
      text.string = string;
      settle();
    }
    expect(sizes).toEqual([[140, 30], [100, 60], [40, 30], [100, 30]]); // biome-ignore format: one row
  });
});

describe('a tap', () => {
  class Cell extends Component {
    taps: unknown[] = [];
    jump(_event: unknown, param: string): void {
      this.taps.push(param);
    }
  }
  const touches = new TouchDispatcher(() => node.parent);
  const tap = (from: number, to = from) => {
    touches.begin(1, { x: from, y: -15 });
    touches.end(1, { x: to, y: -15 });
  };

  it('on a link calls the method of the components beside the text', () => {
    const cell = node.addComponent(Cell);
    node.setAnchor(0, 1);
    text.string = '一<on click="jump" param="[1]">二</on>三<on click="jump">四</on><on click="none">五</on>';
    show(node);
    for (const x of [10, 30, 50, 70, 90]) tap(x);
    expect(cell.taps).toEqual(['[1]', '']);
    // A finger that slides from one link to another has tapped neither.
    tap(30, 70);
    expect(cell.taps.length).toBe(2);
  });

  it('passes through a text without links, and through one that is switched off', () => {
    const listens = () => node.hasListener('touch-end');
    text.string = '一二';
    show(node);
    expect(listens()).toBe(false);
    text.string = '<on click="jump">一</on>';
    settle();
    expect(listens()).toBe(true);
    text.enabled = false;
    expect(listens()).toBe(false);
    text.enabled = true;
    expect(listens()).toBe(true);
  });
});
