import { expect, it } from 'vitest';
import type { Advice } from '#module/hangup/advice/advice';
import { SetbackEvent, Setbacks } from '#module/hangup/advice/Setbacks';

/** Names of the advice that applies now. */
const useful = new Set(['levels', 'torch', 'friend']);
/** Names of the advice that comes before all other. */
const urgent = new Set<string>();
const advice = (name: string): Advice => ({
  words: () => (useful.has(name) ? name : undefined),
  isUrgent: () => urgent.has(name),
  go() {},
});

it('gives advice at every third defeat, each in its turn, until a new stage is won', () => {
  const setbacks = new Setbacks(['levels', 'honey', 'torch', 'friend'].map(advice));
  const given: (string | undefined)[] = [];
  setbacks.addListener(SetbackEvent.Advice, () => given.push(setbacks.advice?.words()));
  const lose = (times: number) => {
    for (let i = 0; i < times; i++) setbacks.add();
    return given.splice(0);
  };
  setbacks.follow(12);
  expect(lose(1)).toEqual(['levels']);
  expect(lose(2)).toEqual([]);
  expect(lose(9)).toEqual(['torch', 'friend', 'levels']);
  urgent.add('friend');
  expect(lose(6)).toEqual(['friend', 'friend']);
  // Winning the same stage again changes nothing.
  setbacks.follow(12);
  expect(setbacks.advice?.words()).toBe('friend');
  setbacks.follow(13);
  expect([setbacks.advice, setbacks.count]).toEqual([undefined, 0]);
  useful.clear();
  given.length = 0;
  expect(lose(1)).toEqual([undefined]);
});
