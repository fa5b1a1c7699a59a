import { expect, it, vi } from 'vitest';
import { Draggable } from '#component/touch/Draggable';
import type { EventTouch } from '#engine/input/EventTouch';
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
  touches.end(1, { x: 0, y: 20 });
  view.stop();
  const drop = vi.spyOn(thing, 'onDrop');
  expect(scroll(3), 'while the thing is in the air').toBe(40);
  touches.move(2, { x: 0, y: 30 });
  expect(drop).not.toHaveBeenCalled();
  touches.end(2, { x: 0, y: 30 });
  expect(drop).toHaveBeenCalledTimes(1);
  touches.end(3, { x: 0, y: 20 });
  view.stop();
  expect(scroll(4)).toBe(60);
});

/** A thing that logs how it is dragged. */
function addThing() {
  const scene = new Node('scene');
  scene.becomeRoot();
  const thing = scene.addChild(new Node('thing'));
  thing.setSize(100, 100);
  const log: string[] = [];
  Object.assign(Draggable.of(thing), {
    onLift: () => void log.push('lift'),
    onMove: () => log.push('move'),
    onDrop: (touch?: EventTouch) => log.push(touch ? `drop ${touch.location.y}` : 'put back'),
  });
  return { log, touches: new TouchDispatcher(() => scene) };
}

it('is carried on by its finger while another one touches it', () => {
  const { log, touches } = addThing();
  touches.begin(1, { x: 0, y: 0 });
  touches.move(1, { x: 0, y: 20 });
  touches.begin(2, { x: 0, y: 0 });
  touches.move(2, { x: 0, y: 30 });
  touches.end(2, { x: 0, y: 30 });
  touches.move(1, { x: 0, y: 40 });
  touches.end(1, { x: 0, y: 40 });
  expect(log).toEqual(['lift', 'move', 'move', 'drop 40']);
});

it.each([
  ['is put back when a call takes the touch away', 'cancel', 'put back'],
  ['is dropped when the finger is lifted, also after another finger has tapped', 'end', 'drop 20'],
] as const)('%s', (_title, step, expected) => {
  const { log, touches } = addThing();
  touches.begin(1, { x: 0, y: 0 }, 0);
  touches.move(1, { x: 0, y: 20 }, 1);
  touches.begin(2, { x: 200, y: 0 }, 2);
  touches.end(2, { x: 200, y: 0 }, 2.1);
  touches[step](1, { x: 0, y: 20 }, 3);
  expect(log.at(-1)).toBe(expected);
});
