import '#module/features';
import { beforeAll, expect, it, vi } from 'vitest';
import { BagModule } from '#module/bag/BagModule';
import { AvatarTab, avatarsOf } from '#module/player/avatars';
import { LogMgr } from '#runtime/LogMgr';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

const PANDA = 30000702;

beforeAll(() => {
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  readGame(main, preload);
});

const pictures = () =>
  avatarsOf(AvatarTab.Normal).map(({ avatar, isGet }) => ({ picture: avatar.replace('shuzhi/', ''), isGet }));

it('lists each picture once, and owned ones before locked ones', () => {
  const before = pictures();
  expect(new Set(before.map(({ picture }) => picture)).size).toBe(before.length);
  expect(before.find(({ picture }) => picture === 'panda')?.isGet).toBe(false);
  BagModule.Ins.addItem({ code: PANDA, num: 1 });
  const after = pictures();
  expect(after.find(({ picture }) => picture === 'panda')?.isGet).toBe(true);
  expect(after.findIndex(({ isGet }) => !isGet)).toBe(after.filter(({ isGet }) => isGet).length);
  expect(after.length).toBe(before.length);
});

it('lists the default frame first, and then those to win with the way to get them', () => {
  const [defaultFrame, ...others] = avatarsOf(AvatarTab.Frame);
  expect(defaultFrame).toMatchObject({ code: 0, isGet: true });
  expect(others.map(({ isGet }) => isGet)).toEqual([false, false, false]);
  for (const { desc } of others) expect(desc).toMatch(/^获取途径：./);
});
