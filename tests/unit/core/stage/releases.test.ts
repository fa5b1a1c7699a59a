import { beforeEach, expect, it, vi } from 'vitest';
import { releases } from '#core/stage/releases';
import { engine } from '#engine/Engine';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const pageOf = (release: string) => `<!doctype html><html data-release="${release}" lang="zh-CN">`;

/** What the server answers when the client asks for its page. */
let answer: () => string;
/** The page's document. */
let page: object;
let stored: Map<string, string>;
const reload = vi.fn();

beforeEach(() => {
  clock.takeOver();
  reload.mockReset();
  stored = new Map();
  page = { hidden: false, documentElement: { dataset: { release: 'old' } } };
  answer = () => pageOf('new');
  vi.stubGlobal('document', page);
  vi.stubGlobal('location', { href: 'http://game/', reload });
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => stored.get(key),
    setItem: (key: string, text: string) => stored.set(key, text),
  });
  vi.stubGlobal('fetch', async () => new Response(answer()));
});

/** Follows a new release as after a missing file, and returns the number of reloads within this time. */
async function reloadsWithin(ms: number): Promise<number> {
  void releases.follow();
  await clock.advance(ms);
  return reload.mock.calls.length;
}

it.each([
  ['another release', () => pageOf('new'), 1],
  ['the same release', () => pageOf('old'), 0],
  ['a page of somebody else, such as the login of a public network', () => '<html lang="en">', 0],
  [
    'no answer',
    () => {
      throw new Error('offline');
    },
    0,
  ],
])('the page reloads only if another release has replaced it: %s', async (_what, reply, count) => {
  answer = reply;
  expect(await reloadsWithin(SECOND)).toBe(count);
});

it('a page that comes back as the old one reloads less and less often', async () => {
  const times: number[] = [];
  const start = clock.now();
  reload.mockImplementation(() => times.push(Math.floor((clock.now() - start) / MINUTE)));
  for (let i = 0; i < 3600; i++) await reloadsWithin(SECOND);
  expect(times).toEqual([0, 1, 3, 7, 15, 31]);
  // The next release, days later, is followed at once.
  await clock.advance(1000 * MINUTE);
  expect(await reloadsWithin(SECOND)).toBe(times.length);
});

it('a page that cannot note its reloads never reloads', async () => {
  vi.stubGlobal('sessionStorage', undefined);
  expect(await reloadsWithin(10 * MINUTE)).toBe(0);
});

const typing = { matches: () => true };
let isFighting = false;
releases.obstacles.push(() => isFighting);

it.each<[string, (isOn: boolean) => void]>([
  ['types', (isOn) => Object.assign(page, { activeElement: isOn ? typing : undefined })],
  ['has another page in front', (isOn) => Object.assign(page, { hidden: isOn })],
  [
    'watches a battle',
    (isOn) => {
      isFighting = isOn;
    },
  ],
])('the page doesn’t reload while the player %s', async (_what, set) => {
  vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  set(true);
  expect(await reloadsWithin(4 * MINUTE)).toBe(0);
  set(false);
  expect(await reloadsWithin(SECOND)).toBe(1);
});

it('after a long time in the background, the page reloads neither at a bad moment nor without a connection', async () => {
  vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  isFighting = true;
  Object.assign(page, { hidden: true });
  expect(await reloadsWithin(60 * MINUTE)).toBe(0);
  Object.assign(page, { hidden: false });
  expect(await reloadsWithin(MINUTE)).toBe(0);
  isFighting = false;
  answer = () => {
    throw new Error('offline');
  };
  expect(await reloadsWithin(SECOND)).toBe(0);
  answer = () => pageOf('new');
  expect(await reloadsWithin(SECOND)).toBe(1);
});

it('the page doesn’t interrupt what the player begins while a slow server is asked for the last time', async () => {
  vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  vi.stubGlobal('fetch', async () => {
    await new Promise<void>((done) => void clock.after(3, done));
    return new Response(answer());
  });
  expect(await reloadsWithin(5 * SECOND)).toBe(0);
  isFighting = true;
  await clock.advance(MINUTE);
  expect(reload).not.toHaveBeenCalled();
  isFighting = false;
  await clock.advance(10 * SECOND);
  expect(reload).toHaveBeenCalledTimes(1);
});

it('an obstacle that never ends delays the reload by five minutes', async () => {
  vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  isFighting = true;
  expect(await reloadsWithin(5 * MINUTE + SECOND)).toBe(1);
  isFighting = false;
});

it('after five minutes the page reloads although the player is busy, but not before the end of a fight', async () => {
  vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  Object.assign(page, { activeElement: typing });
  expect(await reloadsWithin(4 * MINUTE)).toBe(0);
  isFighting = true;
  expect(await reloadsWithin(3 * MINUTE)).toBe(0);
  isFighting = false;
  expect(await reloadsWithin(SECOND)).toBe(1);
});

it('a game of skill is never cut off, however long it takes', async () => {
  vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  let isJumping = true;
  releases.games.push(() => isJumping);
  expect(await reloadsWithin(30 * MINUTE)).toBe(0);
  isJumping = false;
  expect(await reloadsWithin(SECOND)).toBe(1);
});

/** The player touches the screen once a minute. Returns the number of reloads. */
async function touchFor(minutes: number): Promise<number> {
  for (let minute = 0; minute < minutes; minute++) {
    engine.touches.begin(1, { x: 0, y: 0 });
    engine.touches.end(1, { x: 0, y: 0 });
    await clock.advance(MINUTE);
  }
  return reload.mock.calls.length;
}

it('while a game plays on by itself, the reload waits for the player’s return, and then five minutes at most', async () => {
  releases.watch();
  vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  let isFishing = true;
  releases.autoPlays.push(() => isFishing);
  expect(await reloadsWithin(300 * MINUTE)).toBe(0);
  expect(await touchFor(4)).toBe(0);
  expect(await touchFor(2)).toBe(1);
  isFishing = false;
});
