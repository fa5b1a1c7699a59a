import { expect, it } from 'vitest';
import { RequestGate } from '#extension/socket/RequestGate';
import { tellWaiters } from '#extension/socket/RequestWaiter';

it('only the last of several taps waits for an answer: an impatient player would buy more than he means to', () => {
  const gate = new RequestGate();
  let waiters: unknown[] = [];
  gate.ask((args) => {
    waiters = args;
  });
  const raised: unknown[] = [];
  for (const thing of ['rod', 'rod', 'hook', 'hook']) gate.postpone(() => raised.push(thing));
  tellWaiters(waiters, (waiter) => waiter.reply({}));
  expect(raised).toEqual(['hook']);
});
