import { afterEach, expect, test } from 'vitest';
import { ErrorCode, type Refusal } from '#server/ErrorCode';
import bag from '#server/modules/Bag';
import testModule, { testCommands } from '#server/modules/Test';

afterEach(() => {
  testCommands.isOpen = false;
});

const player = { role: { parts: {} }, world: { log: () => {} }, push: () => {} } as never;

/** Answers the reply, or the code of the refusal. */
function ask(rewards: string): unknown {
  try {
    return testModule.inGame.MakeTestOper?.(player, {
      cmd: 'AddRewards',
      extra: JSON.stringify({ rewards }),
    });
  } catch (error) {
    return (error as Refusal).code;
  }
}

test('things come for the asking only where the server allows it, and only whole ones', () => {
  expect(ask('[[3,101,5]]')).toBe(ErrorCode.BadRequest);
  testCommands.isOpen = true;
  for (const bad of ['5', '[[3,101]]', '[[3,101,-5]]', '[[3,101,"5"]]', '{']) {
    expect([bad, ask(bad)]).toEqual([bad, ErrorCode.BadRequest]);
  }
  expect(ask('[[3,101,5]]')).toMatchObject({ clientReward: { items: [{ type: 3, code: 101, num: 5 }] } });
  expect(bag.inGame.GetPlayerItem?.(player, {})).toEqual({ items: [{ code: 101, num: 5 }] });
});
