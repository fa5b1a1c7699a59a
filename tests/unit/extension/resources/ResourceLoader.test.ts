import { expect, it } from 'vitest';
import { ResourceLoader } from '#extension/resources/ResourceLoader';
import { settlePromises } from '#runtime/settlePromises';

it('neither stopped loads nor hanging pictures keep screens from loading', async () => {
  const loader = new ResourceLoader();
  loader.maxRequestCountSimultaneously = 5;
  loader.maxOutside = 2;
  loader.slotsWithoutArt = 1;
  const started: string[] = [];
  const begin = (name: string, traits = {}) => {
    const task = loader.fetchLoadTask();
    Object.assign(task, { ...traits, run: () => started.push(name) });
    loader.scheduleNextTask(task);
    return task.id;
  };
  for (const name of ['head 1', 'head 2', 'head 3']) begin(name, { isOutside: true });
  for (const name of ['icon 1', 'icon 2', 'icon 3']) begin(name, { isArt: true });
  const first = begin('screen 1');
  begin('screen 2');
  await settlePromises();
  expect(started).toEqual(['head 1', 'head 2', 'icon 1', 'icon 2', 'screen 1']);
  loader.stopLoadTask(first);
  await settlePromises();
  expect(started.slice(5)).toEqual(['screen 2']);
});
