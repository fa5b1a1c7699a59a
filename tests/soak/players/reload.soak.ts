import { expect, inject, it, vi } from 'vitest';
import { findBlinks } from '../../unit/module/wander/blinks';

it('nothing that the player sees blinks while all data load anew', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
  // `SCREENS=BagView,TaskView npm run soak -- reload` looks at these only.
  expect(await findBlinks(inject('player'), process.env.SCREENS?.split(','))).toEqual([]);
});
