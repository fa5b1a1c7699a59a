import { afterEach, beforeEach, expect, it } from 'vitest';
import { engine } from '#engine/Engine';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { keepInSafeArea } from '#framework/view/safeArea';

beforeEach(() => engine.resize(720, 1280, { top: 60, bottom: 40, left: 0, right: 0 }));
afterEach(() => engine.resize(720, 1280, { top: 0, bottom: 0, left: 0, right: 0 }));

it.each<[string, boolean, boolean, Partial<Widget>[]]>([
  [
    'moves the upper and lower parts in',
    false,
    false,
    [{ top: 70 }, { bottom: 45 }, { top: 0, bottom: 0 }, { left: 5 }],
  ],
  ['leaves the top alone where a screen wants it', true, false, [{ top: 10 }, { bottom: 45 }, {}, {}]],
  ['leaves the bottom alone where a screen wants it', false, true, [{ top: 70 }, { bottom: 5 }, {}, {}]],
])('a notch %s, and never a background', (_title, leaveTop, leaveBottom, expected) => {
  const root = new Node();
  root.addComponent(Widget, { top: 0, bottom: 0 });
  const margins: Partial<Widget>[] = [{ top: 10 }, { bottom: 5 }, { top: 0, bottom: 0 }, { left: 5 }];
  const widgets = margins.map((settings) => root.addChild(new Node()).addComponent(Widget, settings));
  keepInSafeArea(root, leaveTop, leaveBottom);
  expect(widgets).toMatchObject(expected);
});

it('margins follow a rotation of the device, and back', () => {
  const root = new Node();
  root.addComponent(Widget, { top: 0, bottom: 0 });
  const widget = root.addChild(new Node()).addComponent(Widget, { top: -60, bottom: 0 });
  keepInSafeArea(root);
  const tops = [60, 0, 30].map((top) => {
    engine.resize(720, 1280, { top, bottom: 0, left: 0, right: 0 });
    root.setSize(720, 1280 + top);
    return widget.top;
  });
  expect(tops).toEqual([0, -60, -30]);
});

it('margins inside a centred panel stay unchanged', () => {
  const root = new Node();
  const closeButton = root.addChild(new Node()).addComponent(Widget, { top: -22 });
  keepInSafeArea(root, false, false);
  expect(closeButton.top).toBe(-22);
});
