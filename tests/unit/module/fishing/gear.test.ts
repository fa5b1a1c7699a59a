import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { FishingModule } from '#module/fishing/FishingModule';
import { fishingRequests } from '#module/fishing/fishingRequests';
import { gearSums } from '#module/fishing/gearSums';
import { refiningCost } from '#module/fishing/refiningCost';
import { FishingAttrDetailView, FishingEquipUpgradeView } from '#module/fishing/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { FishingGear, GearAttr, RefiningPayment } from '#proxy/proto/FishingProto';
import { refined } from '#rules/fishing/refining';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { fishAt } from '#server/game/fishing/samples';
import fishing from '#server/modules/Fishing';
import { readGame } from '#tables/check';
import { Item, item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { startTestWorld, type TestPlayer } from '../../server/testWorld';
import { find, openStage, show, tapAt } from '../common/view/stage';
import { ServedLine } from '../ServedLine';
import { textsIn } from '../wander/screen';

const [ROD, HOOK] = [1, 2];
const [CRUCIAN, MAPLETAIL] = [160_000_101, 160_000_202];
const store = FishingModule.Ins;
let anna: TestPlayer;
let line: ServedLine;

beforeAll(() => {
  readGame(main, preload);
  openStage();
  store.onLoad();
});
beforeEach(async () => {
  openStage();
  const testWorld = await startTestWorld();
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 100;
  const luck = refined.find(({ type }) => type === GearAttr.Lucky);
  const share = refined.find(({ type }) => type === GearAttr.Master);
  const piece = { offered: [], hasRecord: false };
  fishAt(anna.player, {
    gear: {
      [ROD]: { ...piece, level: 3, refined: [luck?.code ?? 0] },
      [HOOK]: { ...piece, level: 2, refined: [share?.code ?? 0] },
    },
  });
  line = new ServedLine(anna, [fishing]);
  store.onEnterGame();
  await clock.advance(0);
});
afterEach(() => {
  store.onExitGame();
  store.hearing.end();
});

it('the attributes of the tackle are added up by kind, from levels and refinements', () => {
  const pieces = store.fishEquipInfoList.filter(({ code }) => code === ROD || code === HOOK);
  const sums = gearSums(pieces).map(({ type, value }) => [type, value]);
  // Three levels of the rod, two of the hook, and their refinements.
  expect(sums).toEqual([
    [GearAttr.Lucky, 3 * 2 + 4 + 2 * 1],
    [GearAttr.Strength, 3 * 1],
    [GearAttr.Focus, 2 * 3],
    [GearAttr.Master, 100],
  ]);
});

it('totals that opened before an upgrade was answered include it', async () => {
  give(anna.player, [item(Item.GearStone, 99)]);
  await show(FishingAttrDetailView);
  const texts = textsIn(find('listView'));
  fishingRequests.upgrade(HOOK, () => {});
  await clock.advance(500);
  expect(textsIn(find('listView'))).not.toEqual(texts);
});

it('closing the book marks its catches as seen, except those of islands that are still locked', () => {
  for (const code of [CRUCIAN, MAPLETAIL])
    store.updateFishingHistoryInfo({ code, num: 1, maxSize: 500 } as never);
  expect([1, 2].map((chapter) => store.hasNews(chapter))).toEqual([true, false]);
  store.lookOverAll();
  store.updateFishingExpAndLevel(0, 6);
  expect([1, 2].map((chapter) => store.hasNews(chapter))).toEqual([false, true]);
});

/** Opens a tab of the rod. The returned function taps its button, and returns the number of requests. */
async function openRod(tab: number, button: string, request: string) {
  const [type, code] = refiningCost(RefiningPayment.Item);
  give(anna.player, [[type, code, 99], item(Item.GearStone, 99)]);
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  await show(FishingEquipUpgradeView, { type: FishingGear.Rod });
  find('tabbar').getComponent(TabBarComponent)!.currentIndex = tab;
  store.updateFishingEquipInfo(undefined);
  await clock.advance(500);
  const place = find(button).toWorld();
  return async (pause: number) => {
    await clock.advance(pause);
    tapAt(place);
    await clock.advance(100);
    return line.sent.filter((name) => name === request).length;
  };
}
const openRefining = () => openRod(1, 'btn_refresh_attr', 'FishingEquipRefreshAttr');

it('each of two quick taps raises a piece by a level', async () => {
  const raiseAt = await openRod(0, 'btn_up', 'FishingEquipUpGrade');
  expect([await raiseAt(0), await raiseAt(0)]).toEqual([1, 2]);
});

it('a tap before an answer raises a piece after it, but a breakthrough needs a tap of its own', async () => {
  const raiseAt = await openRod(0, 'btn_up', 'FishingEquipUpGrade');
  vi.spyOn(store, 'breakthroughOf').mockReturnValue({ isDone: true } as never);
  line.delay = 1;
  expect([await raiseAt(0), await raiseAt(0), await raiseAt(1000)]).toEqual([1, 1, 2]);
  await clock.advance(5000);
  expect(line.sent.filter((name) => name === 'FishingEquipUpGrade')).toHaveLength(2);
  const rod = store.fishEquipInfoList.find(({ code }) => code === ROD)!;
  expect([rod.levelId, (store.gearStep(rod)?.unlockTask ?? 0) > 0]).toEqual([5, true]);
});

it('a double tap refines once, so that the player can read the first result', async () => {
  const refineAt = await openRefining();
  expect([await refineAt(0), await refineAt(0), await refineAt(500)]).toEqual([1, 1, 2]);
});

it('after a lost answer, nothing more is refined until the result has been loaded and seen', async () => {
  const refineAt = await openRefining();
  line.fates.set('FishingEquipRefreshAttr', 'unanswered');
  expect([await refineAt(0), await refineAt(500)]).toEqual([1, 1]);
  LostAnswers.Ins.onReloaded();
  expect([await refineAt(500), await refineAt(600)]).toEqual([1, 2]);
});
