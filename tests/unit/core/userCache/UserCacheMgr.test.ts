import { beforeEach, expect, it, vi } from 'vitest';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { storage } from '#engine/host/storage';
import { LogMgr } from '#framework/runtime/LogMgr';
import { forgetSingles } from '#framework/runtime/single';

let cache: UserCacheMgr;
const errors = vi.spyOn(LogMgr, 'logError').mockReturnValue();
vi.spyOn(LogMgr, 'logWarning').mockReturnValue();

beforeEach(() => {
  forgetSingles();
  errors.mockClear();
  cache = UserCacheMgr.Ins;
});

it('keeps the entries of players, of their days and of the device apart', () => {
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

it.each([42, 0, 0.7, -3, 'text', '', '42'])('gives the single value %j back as it was', (value) => {
  cache.login('1');
  cache.saveBaseTypeData('single', value);
  expect(cache.getBaseTypeData('single')).toBe(value);
});

it('refuses what belongs to a player while nobody is logged in', () => {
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

it('takes a damaged entry for none', () => {
  storage.setItem(cache.getGlobalKey('torn'), '{"$":"@list","v":[1,');
  expect(cache.getGlobalData('torn')).toBeUndefined();
});
