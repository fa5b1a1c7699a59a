import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { HeroArtifactLO } from '#config/table/gear';
import { HeroLO, HeroStarHandbookLO } from '#config/table/heroes';
import { SummonerDermaLO } from '#config/table/player';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { HandBook_Type } from '#module/hand_book/handBooks';
import { HandBookHeroDetailView, HandBookMainView } from '#module/hand_book/views';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { toyKind } from '#module/hero_artifact/toyKind';
import { ToyDetailView } from '#module/hero_artifact/views';
import { SummonerSkinModule } from '#module/summoner/SummonerSkinModule';
import { HandBookSummonerSkinDetailView } from '#module/summoner/views';
import { Feature } from '#proxy/proto/CommonProto';
import { SummonerDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroCommonInfo_Hero_S2C } from '#proxy/proto/HeroProto';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

beforeAll(() => readGame(main, preload));
beforeEach(() => {
  openStage();
  new FakeLine();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it('opens also after every score reward has been claimed', async () => {
  const starTargeted = List.from(HeroStarHandbookLO.store.getValues().map(({ id }) => id));
  HeroModule.Ins.updateCommonInfo(
    Object.assign(new HeroCommonInfo_Hero_S2C(), { starExp: 1e6, starTargeted }),
  );
  await show(HandBookMainView);
  expect(textOf('collected')).toMatch(/^宠物收集：0\/\d+$/);
});

it('greys out the artifacts’ tab until they are unlocked', async () => {
  const greyTabs = () =>
    find('ScrollViewNew_MainBtn').children.map((tab) => tab.getComponent(GrayEffect)?.enabled === true);
  const check = vi.spyOn(UnlockMgr.Ins, 'checkPass');
  check.mockImplementation((feature) => {
    return { allow: feature !== Feature.Magical, isCurLevelUnlock: false, ext: {} };
  });
  await show(HandBookMainView);
  expect(greyTabs()).toEqual([false, false, false, true]);
  UIMgr.Ins.close(HandBookMainView);
  check.mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  await show(HandBookMainView);
  expect(greyTabs()).toEqual([false, false, false, false]);
});

it('the red dot of the summoner’s skins disappears with the last claim', async () => {
  const skins = SummonerSkinModule.Ins;
  HeroModule.Ins.updateCommonInfo(new HeroCommonInfo_Hero_S2C());
  skins.onEnterGame();
  const [{ code }] = SummonerDermaLO.store.getValues();
  skins.updateHisTorySummonerSkin([Object.assign(new SummonerDerma_GameDef_S2C(), { code })], false);
  await show(HandBookMainView);
  const dots = new Set<unknown>();
  vi.spyOn(NoticeMgr.Ins, 'addNoticeImg').mockImplementation((node) => void dots.add(node));
  vi.spyOn(NoticeMgr.Ins, 'removeNoticeImg').mockImplementation((node) => void dots.delete(node));
  find('ScrollViewNew_MainBtn').getComponent(TabBarComponent)?.setIndex(HandBook_Type.Skin);
  expect(dots.size).toBe(1);
  skins.summonerSkinHandbookActivateCallBack([code], 0, []);
  expect(dots.size).toBe(0);
});

it('shows a toy in its highest form, and sorts the summoner’s skins by quality', async () => {
  HeroArtifactModule.Ins.onEnterGame();
  const source = toyKind.getAllInfo().find(({ subType }) => {
    return HeroArtifactLO.store.getValues().filter((row) => row.subType === subType).length > 1;
  })!;
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  toyKind.showDetail(source, source.code);
  const [[view, , data]] = open.mock.calls as [[unknown, unknown, { toyCode: number }]];
  const stars = HeroArtifactLO.store
    .getValues()
    .filter(({ subType }) => subType === source.subType)
    .map(({ sectionLevel }) => sectionLevel);
  expect([view, HeroArtifactLO.get(data.toyCode)?.sectionLevel]).toEqual([ToyDetailView, Math.max(...stars)]);
  open.mockRestore();

  await show(HandBookSummonerSkinDetailView, { skinCode: SummonerDermaLO.store.getKeys()[0] });
  const cards = find('content').getComponent(ScrollerListComponent)!.dataProvider as {
    itemData: SummonerDermaLO;
  }[];
  const colors = cards.map(({ itemData }) => itemData.color);
  expect(colors).toEqual([...colors].sort((a, b) => b - a));
});

it.each([undefined, 1] as const)('a hero speaks when its details open (type %s)', async (type) => {
  const voice = vi.spyOn(HeroModule.Ins, 'playHeroVoice');
  const [code] = HeroLO.store.getKeys();
  await show(HandBookHeroDetailView, { code, type });
  expect(voice.mock.calls).toEqual([[code]]);
});
