import { expect, it } from 'vitest';
import { RequestGate } from '#extension/socket/RequestGate';
import { tellWaiters } from '#extension/socket/RequestWaiter';

it('taps that wait for an answer aren’t carried out on another thing that was tapped last', () => {
  const gate = new RequestGate();
  let waiters: unknown[] = [];
  gate.ask((args) => {
    waiters = args;
  });
  const raised: unknown[] = [];
  for (const thing of ['rod', 'rod', 'hook', 'hook', 'hook'])
    gate.postpone((taps) => raised.push([thing, taps]), 0, thing);
  tellWaiters(waiters, (waiter) => waiter.reply({}));
  expect(raised).toEqual([['hook', 3]]);
});
