import { beforeEach, expect, it, vi } from 'vitest';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { UserCacheVo } from '#core/userCache/UserCacheVo';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';

/** The device's own storage. */
const stored = new Map<string, string>();
vi.stubGlobal('localStorage', {
  getItem: (key: string) => stored.get(key),
  setItem: (key: string, text: string) => void stored.set(key, text),
  removeItem: (key: string) => void stored.delete(key),
});

let cache: UserCacheMgr;
const errors = vi.spyOn(LogMgr, 'logError').mockReturnValue();
vi.spyOn(LogMgr, 'logWarning').mockReturnValue();

beforeEach(() => {
  forgetSingles();
  errors.mockClear();
  cache = UserCacheMgr.Ins;
});

it('separates the entries of a player, of the current day and of the device', () => {
  const read = () => [cache.getData('k'), cache.getTodayData('k'), cache.getGlobalData('k')];
  cache.saveGlobalData('k', 'everybody');
  cache.login('1');
  cache.setDateStr('20260105');
  cache.saveData('k', { isSkip: true });
  cache.saveTodayData('k', 'today');
  cache.saveData('k', null);
  expect(read()).toEqual([{ isSkip: true }, 'today', 'everybody']);
  cache.setDateStr('20260106');
  expect(read()).toEqual([{ isSkip: true }, undefined, 'everybody']);
  cache.login('2');
  expect(read()).toEqual([undefined, undefined, 'everybody']);
});

it.each([42, 0, 0.7, -3, 'text', '', '42'])('returns the single value %j unchanged', (value) => {
  cache.login('1');
  cache.saveBaseTypeData('single', value);
  expect(cache.getBaseTypeData('single')).toBe(value);
});

it("refuses access to a player's entries while no player is logged in", () => {
  cache.login('1');
  cache.saveData('mine', 1);
  cache.logout();
  cache.saveData('mine', 2);
  cache.removaData('mine');
  expect([cache.getData('mine'), cache.hasData('mine')]).toEqual([undefined, false]);
  expect(errors.mock.calls).toEqual([
    ['没有登录，无法获保存户数据！'],
    ['没有登录，无法删除用户数据！'],
    ['没有登录，无法获取用户数据！'],
  ]);
  cache.login('1');
  expect(cache.getData('mine')).toBe(1);
});

it.each([
  ['truncated', '{"$":"@list","v":[1,'],
  ['of another type', '[1,2]'],
  ['of a class that a newer version knows', '{"$":"Later","v":{}}'],
])('treats an entry that is %s as missing, and keeps a copy of it', (_name, text) => {
  const key = cache.getGlobalKey(text);
  stored.set(key, text);
  expect(cache.getGlobalData(text, UserCacheVo)).toBeUndefined();
  cache.saveGlobalData(text, new UserCacheVo());
  expect(cache.getGlobalData(text, UserCacheVo)).toEqual(new UserCacheVo());
  expect(stored.get(`${key}.aside`)).toBe(text);
});
