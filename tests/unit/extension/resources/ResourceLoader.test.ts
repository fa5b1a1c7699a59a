import { expect, it } from 'vitest';
import { ResourceLoader } from '#extension/resources/ResourceLoader';
import { settlePromises } from '#runtime/settlePromises';

it('neither stopped loads nor pictures from outside keep screens from loading', async () => {
  const loader = new ResourceLoader();
  loader.maxRequestCountSimultaneously = 4;
  loader.mostOutside = 2;
  const started: string[] = [];
  const begin = (name: string, isOutside = false) => {
    const task = loader.fetchLoadTask();
    Object.assign(task, { isOutside, run: () => started.push(name) });
    loader.scheduleNextTask(task);
    return task.id;
  };
  for (const name of ['head 1', 'head 2', 'head 3']) begin(name, true);
  const first = begin('screen 1');
  for (const name of ['screen 2', 'screen 3']) begin(name);
  await settlePromises();
  expect(started).toEqual(['head 1', 'head 2', 'screen 1', 'screen 2']);
  loader.stopLoadTask(first);
  await settlePromises();
  expect(started.slice(4)).toEqual(['screen 3']);
});
