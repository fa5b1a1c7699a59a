import { expect, test } from 'vitest';
import { ACTIVITY_ENTRANCE } from '#core/constant/ClientEnum';
import { NoticeType } from '#module/notice/NoticeType';

test.each([
  [NoticeType.Hero_Upgrade_And_Upsection_Formation, 1, 'Hero_Upgrade_And_Upsection_Formation'],
  [NoticeType.Task_SecondAchievemen, 14, 'Task_SecondAchievemen'],
  [NoticeType.CampaignMenu, 55, 'CampaignMenu'],
  [NoticeType.bagEntryRedpoint, 66, 'bagEntryRedpoint'],
  [NoticeType.GuildAvatarCreationTab, 105, 'GuildAvatarCreationTab'],
  [NoticeType.Canyon, 125, 'Canyon'],
  [NoticeType.ACTIVITY_ERANCE[ACTIVITY_ENTRANCE.COMMON], 130, 'ACTIVITY_ENTRANCE.4'],
  [NoticeType.ACTIVITY_ERANCE[ACTIVITY_ENTRANCE.COMMON4], 134, 'ACTIVITY_ENTRANCE.8'],
  [NoticeType.ALL_ACTIVITY[0], 135, 'ALL_ACTIVITY'],
  [NoticeType.HANGUP_PLAYER, 151, 'HANGUP_PLAYER'],
  [NoticeType.BindPhone1, 185, 'BindPhone1'],
])('red dot %i keeps its number', (id, number, name) => {
  expect([id, NoticeType.getName(id)]).toEqual([number, name]);
});

test('an activity gets the next number when it is first asked for', () => {
  const ids = [340, 12, 340, 0].map((code) => NoticeType.makeActivityType(code));
  expect(ids).toEqual([186, 187, 186, 135]);
  expect(NoticeType.getName(187)).toBe('ALL_ACTIVITY_12');
});
