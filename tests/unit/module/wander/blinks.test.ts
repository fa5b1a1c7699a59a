import { expect, it, vi } from 'vitest';
import { findBlinks } from './blinks';

it('nothing that a player sees vanishes or moves for a moment while all data load anew', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  expect(await findBlinks('guest', ['RuneAllReSolveView', 'FriendPetRebalPanel', 'ActView43'])).toEqual([]);
});
