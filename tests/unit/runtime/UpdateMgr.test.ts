import { expect, it } from 'vitest';
import { UpdateMgr } from '#runtime/UpdateMgr';

it('calls objects that come and go during the frame', () => {
  const manager = new UpdateMgr();
  let calls: string[] = [];
  const named = (name: string, action?: () => void) => ({
    onUpdate: (dt: number) => {
      calls.push(`${name} ${dt}`);
      action?.();
    },
  });
  const newcomer = named('newcomer');
  const victim = named('victim');
  const restless = named('restless', () => {
    manager.removeUpdateHandler(restless);
    manager.removeUpdateHandler(victim);
    manager.addUpdateHandler(newcomer);
  });
  const steady = named('steady');
  for (const object of [restless, victim, steady, steady]) manager.addUpdateHandler(object);
  manager.addLateUpdateHandler({ onLateUpdate: (dt) => calls.push(`late ${dt}`) });
  const frames = [0.1, 0.2].map((dt) => {
    calls = [];
    manager.onUpdate(dt);
    manager.onLateUpdate(dt);
    return calls;
  });
  expect(frames).toEqual([
    ['restless 0.1', 'steady 0.1', 'late 0.1'],
    ['steady 0.2', 'newcomer 0.2', 'late 0.2'],
  ]);
});

it('keeps calling the right objects after many have left', () => {
  const manager = new UpdateMgr();
  const called = new Set<number>();
  const objects = Array.from({ length: 200 }, (_, i) => ({ onUpdate: () => called.add(i) }));
  for (const object of objects) manager.addUpdateHandler(object);
  for (const object of objects.slice(0, 150)) manager.removeUpdateHandler(object);
  manager.onUpdate(0.1);
  manager.removeUpdateHandler(objects[160]);
  called.clear();
  manager.onUpdate(0.1);
  expect([...called]).toEqual(objects.map((_, i) => i).filter((i) => i >= 150 && i !== 160));
});
