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

it('icons and then scenes are fetched ahead, one page after another, and a lost page doesn’t end that', async () => {
  muteLog();
  clock.takeOver();
  const mixed = ['scene/night', 'icon/lion', 'thing/table', 'kit/panel'].map((name) => ({
    file: `${name.slice(name.indexOf('/') + 1)}.webp`,
    resolution: 1,
    pictures: { [name]: [0, 0, 9, 9] },
  }));
  const pages: string[] = [];
  let lose = () => {};
  vi.stubGlobal('fetch', async (url: string) => {
    if (url.endsWith('.json')) return Response.json({ mixed, squares: [] });
    pages.push(url);
    await new Promise((_, fail) => {
      lose = () => fail(new Error('The connection is lost'));
    });
  });
  void new StandIns('art').fetchAhead();
  const order = ['lion', 'panel', 'night'].map((page) => `art/standin/${page}.webp`);
  for (const count of [1, 2, 3, 3]) {
    await clock.advance(100);
    expect(pages).toEqual(order.slice(0, count));
    lose();
  }
});
