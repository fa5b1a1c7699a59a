import { Texture } from 'pixi.js';
import { expect, it, vi } from 'vitest';
import { StandIns } from '#assets/standin/StandIns';
import { clock } from '#runtime/Clock';
import { muteLog } from '../muteLog';

it('a picture that failed to load gets no substitute, and the next call loads it again', async () => {
  muteLog();
  clock.takeOver();
  const fetch = vi.fn(async () => new Response('', { status: 503 }));
  vi.stubGlobal('fetch', fetch);
  const standIns = new StandIns('art');
  const lost = expect(standIns.picture('icon/lion')).rejects.toThrow('503');
  await clock.advance(10_000);
  await lost;
  // All five tries fit into the ten seconds.
  expect(fetch).toHaveBeenCalledTimes(5);
  // Status 404 means that there is no such picture.
  fetch.mockResolvedValue(new Response('', { status: 404 }));
  expect(await standIns.picture('icon/lion')).toBe(Texture.WHITE);
});
