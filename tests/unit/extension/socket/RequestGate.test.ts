import { beforeEach, expect, it, vi } from 'vitest';
import type { EventTouch } from '#engine/input/EventTouch';
import { callWithin } from '#engine/input/TouchDispatcher';
import { RequestGate } from '#extension/socket/RequestGate';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { clock } from '#runtime/Clock';
import { TimeMgr } from '#runtime/TimeMgr';

let gate: RequestGate;
let waiters: unknown[];
const ask = () =>
  gate.ask((args) => {
    waiters = args;
  });
const answer = () => tellWaiters(waiters, (waiter) => waiter.reply({}));

beforeEach(() => {
  clock.takeOver();
  gate = new RequestGate();
});

it('of several taps on one thing, only the last waits for an answer: an impatient player would buy too much', async () => {
  ask();
  const raised: string[] = [];
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'tellTapper');
  const burst = (...taps: string[]) => {
    for (const tap of taps) gate.whenFree(() => raised.push(tap), tap.split(' ')[0]);
    return tell.mock.calls.length;
  };
  expect(burst('rod 1', 'rod 2', 'hook 1', 'hook 2')).toBe(0);
  await clock.advance(1000);
  expect(burst('hook 3'), 'who goes on is told to wait').toBe(1);
  answer();
  expect(raised).toEqual(['rod 2', 'hook 3']);
});

it('a request for everything goes alone, those for different things side by side', () => {
  const sent: string[] = [];
  const ends: unknown[][] = [];
  const claim = (key?: string) =>
    gate.ask(
      (args) => {
        sent.push(key ?? 'all');
        ends.push(args);
      },
      undefined,
      key,
    );
  for (const key of ['a', 'b', 'a', undefined]) claim(key);
  expect(sent.splice(0)).toEqual(['a', 'b']);
  for (const args of ends.splice(0)) tellWaiters(args, (waiter) => waiter.reply({}));
  for (const key of [undefined, 'a']) claim(key);
  expect(sent).toEqual(['all']);
});

it('different things that are tapped one after another are all asked for, unless a request fails', () => {
  const asked: string[] = [];
  const choose = (...names: string[]) => {
    for (const name of names) {
      gate.whenFree(() => {
        asked.push(name);
        ask();
      }, name);
    }
  };
  choose('lion', 'fox', 'owl');
  expect(asked).toEqual(['lion']);
  answer();
  answer();
  expect(asked).toEqual(['lion', 'fox', 'owl']);
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'onBlocked');
  choose('bear');
  failAll(waiters, { reason: 'closed' });
  choose('cat');
  failAll(waiters, { reason: 'closed' });
  expect(asked).toEqual(['lion', 'fox', 'owl', 'cat']);
  expect(tell.mock.calls, 'the player is told that the bear was dropped').toEqual([[true]]);
});

it('after a lost answer, nothing more is offered until the player has seen what the request has done', () => {
  const { unknownResults } = SocketMgr.Ins;
  ask();
  unknownResults.add({ module: 1, cmd: 1, c2s: undefined, args: waiters });
  failAll(waiters, { reason: 'timeout' });
  expect(gate.mustWait()).toBe(true);
  const end = vi.fn();
  gate.ask((args) => failAll(args, { reason: 'unsent' }), end);
  expect(end, 'code that goes on without a tap learns that it can’t').toHaveBeenCalledOnce();
  unknownResults.clear(1);
  expect(gate.mustWait(), 'code that runs without a tap can go on').toBe(false);
  const blocksTap = () => {
    let isBlocked = false;
    callWithin({} as EventTouch, () => {
      isBlocked = gate.mustWait();
    });
    return isBlocked;
  };
  expect(blocksTap(), 'an effect would play for a request that is refused').toBe(true);
  TimeMgr.Ins.onUpdate(1);
  expect(blocksTap()).toBe(false);
});
