import { expect, it } from 'vitest';
import { Draggable } from '#component/touch/Draggable';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { ScrollView } from '#engine/ui/ScrollView';

it('lifts a thing from a list that another finger scrolls; afterwards, the list can be scrolled again', () => {
  const scene = new Node('scene');
  scene.becomeRoot();
  const list = scene.addChild(new Node('list'));
  const content = list.addChild(new Node('content'));
  for (const [node, height] of [[list, 100] as const, [content, 500] as const]) node.setSize(100, height);
  const view = list.addComponent(ScrollView, { content });
  const thing = Draggable.of(content);
  thing.rest = 0.4;
  const touches = new TouchDispatcher(() => scene);
  const scroll = (finger: number) => {
    touches.begin(finger, { x: 0, y: 0 });
    touches.move(finger, { x: 0, y: 20 });
    return view.getScrollOffset().y;
  };

  expect(scroll(1)).toBe(20);
  touches.begin(2, { x: 0, y: 0 });
  for (let i = 0; i < 30; i++) runFrame(0.02);
  expect(thing.isDragging).toBe(true);
  touches.end(2, { x: 0, y: 0 });
  touches.end(1, { x: 0, y: 20 });
  view.stop();
  expect(scroll(3)).toBe(40);
});
