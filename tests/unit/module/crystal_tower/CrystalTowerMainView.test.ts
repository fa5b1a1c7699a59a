import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CrystalTowerLO, CrystalTowerTargetLO } from '#config/table/hangUp';
import { ItemLO, PropertyColorLO } from '#config/table/items';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameSpine } from '#extension/game/GameSpine';
import { failAll } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { CommonRewardView } from '#module/common/views';
import type { CrystalTowerMainView as Screen } from '#module/crystal_tower/view/CrystalTowerMainView';
import { CrystalTowerMainView } from '#module/crystal_tower/views';
import { GuideModule } from '#module/guide/GuideModule';
import { GuideModuleEventType } from '#module/guide/types/GuideModuleEventType';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const [GREEN, BLUE, HONEY, SCORE] = [34200001, 34200002, 30000001, 20];
const list = (...things: [type: number, code: number, num: number][]) =>
  EntityDataLoader.Ins.getRewardList(things.map(([type, code, num]) => ({ type, code, num })));

fillTable(
  ItemLO,
  [GREEN, BLUE, HONEY].map((id) => ({ id, name: `item ${id}`, icon: 'gem', color: 2 })),
);
fillTable(
  PropertyColorLO,
  [1, 2, SCORE].map((code) => ({ type: 1, code, name: '', icon: '' })),
);
fillTable(CrystalTowerLO, [
  { code: 1, costs: list([3, GREEN, 1]) },
  { code: 2, costs: list([3, BLUE, 1]) },
]);
fillTable(CrystalTowerTargetLO, [{ id: 1, costs: list([1, SCORE, 12]), reward: list([3, HONEY, 5]) }]);

let screen: Screen;
beforeEach(async () => {
  openStage();
  vi.spyOn(SDKMgr.Ins, 'nodeRecord').mockImplementation(() => {});
  WalletModule.Ins.setCurrency(SCORE, 0);
  await show(CrystalTowerMainView, undefined, UILayerType.FullScreen);
  screen = UIMgr.Ins.getView(CrystalTowerMainView) as unknown as Screen;
});
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(500);
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(500);
  vi.restoreAllMocks();
});

/** Hands the screen the reply to opened crystals. The score is in the wallet by then. */
function receiveRewards(crystal: number, count: number, honey: number): void {
  WalletModule.Ins.setCurrency(SCORE, WalletModule.Ins.getCurrency(SCORE) + count);
  screen.openRewardCallback(list([1, SCORE, count], [3, HONEY, honey]), count, crystal);
}
const isBlocked = () => find('block_panel').active;
const isShowing = () => UIMgr.Ins.isOpen(CommonRewardView);
/** Amounts on the reward screen. The score is missing there, as the bar shows it. */
const shownAmounts = () =>
  Array.from(
    find('commonRewardView').find('list')!.getComponent(ListView)!.dataProvider as ArrayLike<{
      entityLoader: { num: number };
    }>,
    ({ entityLoader }) => entityLoader.num,
  );
const waitForRewards = (ms: number) => vi.waitFor(async () => {
  await clock.advance(ms);
  if (!UIMgr.Ins.getView(CommonRewardView)?.isInit || !isShowing()) throw new Error('The reward screen is not open');
}); // biome-ignore format: one step

it('shows the rewards of each crystal in turn, and then raises the score bar', async () => {
  receiveRewards(GREEN, 3, 7);
  receiveRewards(BLUE, 1, 9);
  await clock.advance(300);
  // A reward screen of another feature was closed meanwhile.
  CommonModule.Ins.dispatchEvent(CommonModuleEventType.CloseCommonRewardView);
  expect([isBlocked(), isShowing(), textOf('barLabel')]).toEqual([true, false, '0/12']);
  await waitForRewards(1000);
  expect(shownAmounts()).toEqual([7]);
  UIMgr.Ins.close(CommonRewardView);
  await waitForRewards(300);
  expect(shownAmounts()).toEqual([9]);
  UIMgr.Ins.close(CommonRewardView);
  await clock.advance(2500);
  expect([isBlocked(), isShowing(), textOf('barLabel')]).toEqual([false, false, '4/12']);
});

it('sends one request to open ten more crystals for several taps on the button', async () => {
  const line = new FakeLine();
  BagModule.Ins.addItem({ code: GREEN, num: 30 });
  receiveRewards(GREEN, 10, 7);
  await waitForRewards(1000);
  const press = async () => {
    tap('open_crystal_btn');
    await clock.advance(200);
  };
  await press();
  await press();
  expect(line.sent.map(([name, message]) => [name, message])).toEqual([
    ['UsePropBySort', { code: GREEN, num: 10 }],
  ]);
  failAll(line.sent[0][2], { reason: 'refused', err: 1 });
  await press();
  expect(line.sent).toHaveLength(2);
  line.close();
});

it('the tutorial waits until all rewards have been shown, and then checks its steps again', async () => {
  const animationStates: boolean[] = [];
  vi.spyOn(GuideModule.Ins, 'tiggerCheck').mockImplementation(
    () => void animationStates.push(screen.isPlayingAnimation),
  );
  receiveRewards(GREEN, 3, 7);
  expect(screen.isPlayingAnimation).toBe(true);
  await waitForRewards(1000);
  UIMgr.Ins.close(CommonRewardView);
  await clock.advance(300);
  expect([screen.isPlayingAnimation, animationStates]).toEqual([true, []]);
  await clock.advance(2500);
  expect([screen.isPlayingAnimation, animationStates]).toEqual([false, [false]]);
});

it('the list doesn’t scroll while the tutorial locks it', () => {
  const isLock = vi.spyOn(GuideModule.Ins, 'isLock');
  const scrolls = [true, false].map((isHeld) => {
    isLock.mockReturnValue(isHeld);
    GuideModule.Ins.dispatchEvent(GuideModuleEventType.LockUpdate);
    return find('crystal_scroll').getComponent(ScrollView)?.vertical;
  });
  expect(scrolls).toEqual([false, true]);
});

it('shows the rewards even if the animation never ends, and earlier after a tap', async () => {
  vi.spyOn(GameSpine.prototype, 'setCompleteListener').mockImplementation(() => {});
  receiveRewards(GREEN, 1, 7);
  await clock.advance(4000);
  expect(isShowing()).toBe(false);
  await clock.advance(2000);
  await waitForRewards(100);
  UIMgr.Ins.close(CommonRewardView);
  await clock.advance(2000);
  receiveRewards(GREEN, 1, 8);
  await clock.advance(300);
  tap('block_panel');
  await clock.advance(1200);
  await waitForRewards(100);
  expect(shownAmounts()).toEqual([8]);
});

it('a player who leaves during the animation still sees all rewards', async () => {
  receiveRewards(GREEN, 1, 7);
  receiveRewards(BLUE, 1, 9);
  await clock.advance(300);
  UIMgr.Ins.close(CrystalTowerMainView);
  await waitForRewards(200);
  expect(shownAmounts()).toEqual([7, 9]);
});
