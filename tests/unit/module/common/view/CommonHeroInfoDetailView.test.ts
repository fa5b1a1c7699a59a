import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { heroPages, HeroQuickTrainSubViewType as Page } from '#component/hero/heroPages';
import { AvatarLO, HeroLO, HeroTransformLO } from '#config/table/heroes';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { CommonHeroInfoDetailView } from '#module/common/views';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import type { GetPublicPlayerDetailInfoR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { fillTable, find, openStage, show, textOf } from './stage';

fillTable(HeroLO, [
  { code: 1, avatarCode: 7, initStar: 3, quality: 5, color: 5 },
  { code: 2, avatarCode: 8, initStar: 3, quality: 4, color: 4 },
]);
fillTable(AvatarLO, [
  { code: 7, name: 'lion', model: 'lion' },
  { code: 8, name: 'fox', model: 'fox' },
]);
fillTable(HeroTransformLO, [{ code: 1, transformLevel: 1 }]);

/** Receives the data that a page is opened with. */
const openPage = vi.fn();
const lion = { code: 1, uuid: 'a', pos: 2, fightCap: 9 };

beforeEach(() => {
  openStage();
  openPage.mockClear();
  vi.spyOn(PlayerModule.Ins, 'getPublicPlayerDetailData').mockReturnValue(undefined);
  vi.spyOn(ViewStackComponent.prototype, 'open').mockImplementation((_type, data) => openPage(data));
  for (const page of [Page.UpLevel, Page.Equip, Page.Rune]) heroPages[page] = {} as never;
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

const answer = (playerId: number, detailInfo: object) =>
  PlayerModule.Ins.dispatchEvent(
    PlayerModuleEventType.onGetPublicPlayerDetailInfoR,
    { detailInfo } as GetPublicPlayerDetailInfoR_PlayerInfo_S2C,
    playerId,
    0,
  );
const looks = () => [
  textOf('heroName'),
  find('heroQualityItem').getComponent(HeroColorItem)?.quality,
  find('onFormationGroup').active,
  find('subViewContent').active,
];

it('shows another player’s hero with its gear, and nothing of the last hero before its data arrive', async () => {
  await show(CommonHeroInfoDetailView, { hero: lion as never });
  await vi.waitFor(() => expect(looks()).toEqual(['lion', 5, true, true]));
  UIMgr.Ins.close(CommonHeroInfoDetailView, false);

  await show(CommonHeroInfoDetailView, { playerId: 5, pos: 3 });
  const bar = find('tabbar').getComponent(TabBarComponent)!;
  openPage.mockClear();
  bar.setIndex(Page.Rune);
  answer(6, { heroList: [{ ...lion, pos: 3 }] });
  await Promise.resolve();
  expect(looks()).toEqual(['', 0, false, false]);
  expect(openPage).not.toHaveBeenCalled();

  const runeList = [{ heroUuid: 'a' }, { heroUuid: 'b' }];
  const fox = { code: 2, uuid: 'b', pos: 3, sectionLevel: 2 };
  answer(5, { heroList: [lion, fox], runeList });
  await vi.waitFor(() => expect(looks()).toEqual(['fox+2', 4, true, true]));
  expect(openPage.mock.calls).toEqual([[{ hero: fox, runeList: [{ heroUuid: 'b' }] }]]);
  expect(find('onFormationGroup').opacity).toBe(0);

  // Another hero can be requested while the screen still shows this one.
  await show(CommonHeroInfoDetailView, { playerId: 6, pos: 2 });
  expect(PlayerModule.Ins.getPublicPlayerDetailData).toHaveBeenLastCalledWith(6, 0, 60, 6, 0);
  answer(6, { heroList: [lion] });
  expect(looks()[0]).toBe('lion');
});

it('closes when the team has no hero in the position', async () => {
  const say = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
  await show(CommonHeroInfoDetailView, { playerId: 5, pos: 1 });
  answer(5, { heroList: [lion] });
  expect(say).toHaveBeenCalledWith('找不到对应阵位的英雄');
  expect(UIMgr.Ins.isOpen(CommonHeroInfoDetailView)).toBe(false);
});

it.each([
  { code: 1, transformLevel: 5, has: false },
  { code: 1, transformLevel: 6, has: true },
  { code: 2, transformLevel: 6, has: false },
])('hero $code at transform level $transformLevel has talents: $has', async ({ has, ...hero }) => {
  await show(CommonHeroInfoDetailView, { hero: { ...lion, ...hero } as never });
  expect(find('skillBtn').active).toBe(has);
});
