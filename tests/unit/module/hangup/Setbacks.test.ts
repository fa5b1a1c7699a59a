import { expect, it } from 'vitest';
import type { Advice } from '#module/hangup/advice/advice';
import { SetbackEvent, Setbacks } from '#module/hangup/advice/Setbacks';

/** What can be followed now, and what helps more than all else. */
const useful = new Set(['levels', 'torch', 'friend']);
const urgent = new Set<string>();
const advice = (name: string): Advice => ({
  words: () => (useful.has(name) ? name : undefined),
  isUrgent: () => urgent.has(name),
  go() {},
});

it('says after every third defeat what helps, each in its turn, and is silent once a new stage is won', () => {
  const setbacks = new Setbacks(['levels', 'honey', 'torch', 'friend'].map(advice));
  const said: (string | undefined)[] = [];
  setbacks.addListener(SetbackEvent.Advice, () => said.push(setbacks.advice?.words()));
  const lose = (times: number) => {
    for (let i = 0; i < times; i++) setbacks.add();
    return said.splice(0);
  };
  setbacks.follow(12);
  expect(lose(1)).toEqual(['levels']);
  expect(lose(2)).toEqual([]);
  expect(lose(9)).toEqual(['torch', 'friend', 'levels']);
  urgent.add('friend');
  expect(lose(6)).toEqual(['friend', 'friend']);
  // The boss has sent the team back: that is no new stage.
  setbacks.follow(12);
  expect(setbacks.advice?.words()).toBe('friend');
  setbacks.follow(13);
  expect([setbacks.advice, setbacks.count]).toEqual([undefined, 0]);
  useful.clear();
  said.length = 0;
  expect(lose(1)).toEqual([undefined]);
});
