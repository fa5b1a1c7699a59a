import { Texture } from 'pixi.js';
import { expect, it, vi } from 'vitest';
import { StandIns } from '#assets/standin/StandIns';
import { clock } from '#runtime/Clock';
import { muteLog } from '../muteLog';

it('a picture that the line has lost is no missing one: nothing takes its place, and the next call asks anew', async () => {
  muteLog();
  clock.takeOver();
  const fetch = vi.fn(async () => new Response('', { status: 503 }));
  vi.stubGlobal('fetch', fetch);
  const standIns = new StandIns('art');
  const lost = expect(standIns.picture('icon/lion')).rejects.toThrow('503');
  await clock.advance(10_000);
  await lost;
  // Some seconds pass between the first try and the last.
  expect(fetch).toHaveBeenCalledTimes(5);
  // Now the server says that there is none.
  fetch.mockResolvedValue(new Response('', { status: 404 }));
  expect(await standIns.picture('icon/lion')).toBe(Texture.WHITE);
});
