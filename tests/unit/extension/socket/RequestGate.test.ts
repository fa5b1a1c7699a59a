import { beforeEach, expect, it } from 'vitest';
import { RequestGate } from '#extension/socket/RequestGate';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';

let gate: RequestGate;
let waiters: unknown[];
const ask = () =>
  gate.ask((args) => {
    waiters = args;
  });
const answer = () => tellWaiters(waiters, (waiter) => waiter.reply({}));

beforeEach(() => {
  gate = new RequestGate();
});

it('only the last of several taps waits for an answer: an impatient player would buy more than he means to', () => {
  ask();
  const raised: unknown[] = [];
  for (const thing of ['rod', 'rod', 'hook', 'hook']) gate.postpone(() => raised.push(thing));
  answer();
  expect(raised).toEqual(['hook']);
});

it('different things that are tapped one after another are all asked for, unless a request fails', () => {
  const asked: string[] = [];
  const choose = (...names: string[]) => {
    for (const name of names) {
      gate.whenFree(() => {
        asked.push(name);
        ask();
      });
    }
  };
  choose('lion', 'fox', 'owl');
  expect(asked).toEqual(['lion']);
  answer();
  answer();
  expect(asked).toEqual(['lion', 'fox', 'owl']);
  choose('bear');
  failAll(waiters, { reason: 'timeout' });
  choose('cat');
  expect(asked).toEqual(['lion', 'fox', 'owl', 'cat']);
});
