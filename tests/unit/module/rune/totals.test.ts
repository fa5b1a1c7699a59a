import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { UIMgr } from '#framework/view/UIMgr';
import { RuneModule } from '#module/rune/RuneModule';
import { runeRequests } from '#module/rune/runeRequests';
import { HeroRuneAttrDetailView, HeroRuneSubView } from '#module/rune/views';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { SummonerSkinModule } from '#module/summoner/SummonerSkinModule';
import { SummonerTitleModule } from '#module/summoner/SummonerTitleModule';
import { summonerRequests } from '#module/summoner/summonerRequests';
import {
  SummonerDestinyAttrPanel,
  SummonerDestinySubView,
  SummonerSkinSubView,
  SummonerTitleView,
} from '#module/summoner/views';
import { Rune_GameDef_S2C, Summoner_GameDef_S2C, SummonerDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

/** Panels with totals. */
const panels = [HeroRuneAttrDetailView, SummonerDestinyAttrPanel];
let line: FakeLine;
const skin = (code: number) => Object.assign(new SummonerDerma_GameDef_S2C(), { code });

beforeAll(() => readGame(main, preload));
beforeEach(() => {
  openStage();
  line = new FakeLine();
  const rune = { uuid: 'r', code: 100_000_101, num: 1, heroUuid: 'a', pos: 1 };
  RuneModule.Ins.setRuneList([Object.assign(new Rune_GameDef_S2C(), rune)]);
  SummonerSkinModule.Ins.updateHisTorySummonerSkin([skin(1), skin(2)], false);
  SummonerTitleModule.Ins.titles = [1];
  SummonerModule.Ins.updateSummonerInfo(Object.assign(new Summoner_GameDef_S2C(), { destinyLevel: 5 }));
});
afterEach(async () => {
  for (const { name } of UIMgr.Ins.place.covers) UIMgr.Ins.close(name);
  await clock.advance(500);
  line.close();
});

it.each<[string, () => Promise<void>, string, () => void]>([
  [
    'runes',
    () => show(HeroRuneSubView, { myHeroUuid: 'a' }),
    'btn_total',
    () => runeRequests.putDownAll('a'),
  ],
  ['skins', () => show(SummonerSkinSubView), 'attrNumNode', () => summonerRequests.activateSkin(3)],
  ['titles', () => show(SummonerTitleView), 'allAttrBtn', () => summonerRequests.activateTitle(2)],
  ['pages', () => show(SummonerDestinySubView), 'allAttrBtn', () => summonerRequests.activateDestiny(6)],
])('the total of all %s opens only when the last change is answered', async (_, open, button, change) => {
  await open();
  change();
  tap(button);
  expect(panels.some((panel) => UIMgr.Ins.isOpen(panel))).toBe(false);
  line.close();
  line = new FakeLine();
  tap(button);
  expect(panels.some((panel) => UIMgr.Ins.isOpen(panel))).toBe(true);
});
