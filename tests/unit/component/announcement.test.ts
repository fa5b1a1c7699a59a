import { beforeEach, expect, it, vi } from 'vitest';
import { checkAndOpenAnnouncement, rememberAnnouncement } from '#component/announcement/seenAnnouncements';
import { NNoticeLO } from '#config/table/messages';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { UIMgr } from '#framework/view/UIMgr';

const open = vi.spyOn(UIMgr.Ins, 'open').mockImplementation(() => {});
const mayOpen = vi.spyOn(SDKMgr.Ins, 'getPerformConfig');
vi.spyOn(console, 'warn').mockImplementation(() => {});
UserCacheMgr.Ins.login('1');

/** Logs in with an announcement of this text; returns whether it was shown. */
function login(desc: string): boolean {
  NNoticeLO.clear();
  NNoticeLO.store.add(1, { code: 1, type: 4, point: 0, desc } as never);
  open.mockClear();
  checkAndOpenAnnouncement();
  if (!open.mock.calls.length) return false;
  rememberAnnouncement();
  return true;
}

beforeEach(() => {
  UserCacheMgr.Ins.removaData('Announcement');
  mayOpen.mockReturnValue(1);
});

it('shows each text once, and again after three other texts', () => {
  const shown = ['a', 'a', 'b', 'c', 'a', 'd', 'a'].map(login);
  expect(shown).toEqual([true, false, true, true, false, true, true]);
});

it('never shows a text that was new while announcements were switched off', () => {
  mayOpen.mockReturnValue(0);
  expect(login('a')).toBe(false);
  mayOpen.mockReturnValue(1);
  expect(login('a')).toBe(false);
});
