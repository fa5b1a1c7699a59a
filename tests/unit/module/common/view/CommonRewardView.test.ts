import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { ItemLO } from '#config/table/items';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { ListView } from '#framework/view/list/ListView';
import { UIMgr } from '#framework/view/UIMgr';
import { ItemEntityParser } from '#module/bag/ItemEntityParser';
import { ServerRewardList } from '#module/common/entites/ServerRewardList';
import { CommonRewardView, NewHeroGetView } from '#module/common/views';
import { drawAgain, SKIP_TAG } from '#module/gasha/drawAgain';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, textOf } from './stage';

fillTable(ItemLO, [{ id: 30000001, name: 'key', icon: 'key', color: 4 }]);
fillTable(
  HeroLO,
  [40000001, 40000002].map((code) => ({ code, avatarCode: 7, initStar: 3, quality: 5, color: 5 })),
);
fillTable(AvatarLO, [{ code: 7, name: 'lion', avatar: 'lion', avatar3: 'lion', model: 'lion' }]);

const ITEM = { type: 3, code: 30000001, num: 1 };
const HERO = { type: 4, code: 40000001, num: 1 };

/** Rewards that count how often they reach their store. */
function rewards(entities: (typeof ITEM)[]) {
  const given = vi.fn();
  const serverReward = new ServerRewardList();
  for (const entity of entities) {
    const parser = new ItemEntityParser();
    parser.initByReward(entity as never);
    parser.handleClientReward = given;
    serverReward.addParser(parser);
  }
  return { given, serverReward, entityList: serverReward.rewardList };
}

/** Number of rewards that are visible. */
function revealed(): number {
  const list = find('commonRewardView').find('list')!.getComponent(ListView)!;
  const nodes = Array.from(list.dataProvider, (_, i) => list.getItemByIndex(i)!);
  return nodes.filter((node) => node.opacity > 0).length;
}

const isPlaying = () => find('block_node').active;

beforeEach(openStage);
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(0);
  vi.restoreAllMocks();
});

it('shows rewards one by one before it can be closed, and adds each of them once', async () => {
  const { given, ...data } = rewards(Array(5).fill(ITEM));
  await show(CommonRewardView, data);
  await clock.advance(200);
  expect([revealed() > 0, revealed() < 5, isPlaying()]).toEqual([true, true, true]);
  tap('background');
  await clock.advance(1500);
  expect([revealed(), isPlaying(), UIMgr.Ins.isOpen(CommonRewardView)]).toEqual([5, false, true]);
  expect(given).not.toHaveBeenCalled();
  tap('background');
  await clock.advance(100);
  expect([UIMgr.Ins.isOpen(CommonRewardView), given.mock.calls.length]).toEqual([false, 5]);
});

it('presents each new hero once, even if the player skips the animation', async () => {
  const { given: _, ...data } = rewards([ITEM, ITEM, HERO, ITEM, HERO, ITEM]);
  await show(CommonRewardView, data);
  await clock.advance(200);
  tap('block_node');
  await clock.advance(50);
  expect([revealed(), UIMgr.Ins.isOpen(NewHeroGetView)]).toEqual([2, true]);
  // The panel shows until the hero's screen has loaded, the background also behind it.
  const drawn = () => ['background', 'panel'].map((part) => find('commonRewardView').find(part)!.drawn);
  expect(drawn()).toEqual([true, !UIMgr.Ins.getView(NewHeroGetView)]);
  await vi.waitFor(() => expect(UIMgr.Ins.getView(NewHeroGetView)).toBeDefined());
  expect(drawn()).toEqual([true, false]);
  await clock.advance(3000);
  expect(revealed()).toBe(2);
  UIMgr.Ins.close(NewHeroGetView);
  await clock.advance(50);
  expect(revealed()).toBe(3);
  await clock.advance(3000);
  expect([revealed(), isPlaying(), UIMgr.Ins.isOpen(NewHeroGetView)]).toEqual([6, false, false]);
});

it('goes on without greetings if their screen doesn’t load', async () => {
  UIMgr.Ins.clearInstanceCacheStore();
  vi.spyOn(NewHeroGetView, 'load').mockReturnValue(new Promise(() => {}));
  const { given: _, ...data } = rewards([ITEM, HERO, ITEM, { ...HERO, code: 40000002 }]);
  await show(CommonRewardView, data);
  await clock.advance(5000);
  expect([revealed(), isPlaying(), UIMgr.Ins.isOpen(NewHeroGetView)]).toEqual([1, true, true]);
  await clock.advance(7000);
  expect([revealed(), isPlaying(), UIMgr.Ins.isOpen(NewHeroGetView)]).toEqual([4, false, false]);
  tap('background');
  expect(UIMgr.Ins.isOpen(CommonRewardView)).toBe(false);
});

it('shows what the rewards are for, with or without a second list', async () => {
  const { entityList } = rewards([ITEM]);
  for (const entityListShow of [undefined, entityList]) {
    await show(CommonRewardView, { entityList, entityListShow, rewardTip: 'for the winner' });
    await clock.advance(1000);
    const { height } = find('gp_tips');
    expect([textOf('lb_rewardTip'), height > 100]).toEqual(['for the winner', entityListShow !== undefined]);
  }
});

function dragList(): void {
  const touches = new TouchDispatcher(() => find('commonRewardView'));
  const { x, y } = find('scrollView').toWorld();
  touches.begin(1, { x, y });
  touches.move(1, { x, y: y - 100 });
  touches.end(1, { x, y: y - 100 });
}

it('shows twelve rewards without scrolling, or nine with a text, and stays open while they are dragged', async () => {
  for (const [count, rewardTip] of [[10], [12], [9, 'for the winner']] as const) {
    await show(CommonRewardView, { entityList: rewards(Array(count).fill(ITEM)).entityList, rewardTip });
    await clock.advance(2500);
    const scrollRange = find('scrollView').getComponent(ScrollView)!.getMaxScrollOffset().y;
    const [panel, top] = [find('commonRewardView').find('panel')!, 640];
    expect([count, revealed(), scrollRange, panel.y + panel.height / 2 < top]).toEqual([
      count,
      count,
      0,
      true,
    ]);
    dragList();
    expect(UIMgr.Ins.isOpen(CommonRewardView)).toBe(true);
    UIMgr.Ins.close(CommonRewardView);
  }
});

it('scrolls down a long list, jumps to its end at a tap, and stays open while it is dragged', async () => {
  const { given: _, ...data } = rewards(Array(40).fill(ITEM));
  await show(CommonRewardView, data);
  await clock.advance(1500);
  const scroll = find('scrollView').getComponent(ScrollView)!;
  const maxOffset = scroll.getMaxScrollOffset().y;
  const { y } = scroll.getScrollOffset();
  expect([y > 0, y < maxOffset]).toEqual([true, true]);
  tap('block_node');
  await clock.advance(20);
  expect([revealed(), scroll.getScrollOffset().y, isPlaying()]).toEqual([40, maxOffset, false]);
  await clock.advance(500);
  dragList();
  await clock.advance(2000);
  expect([scroll.getScrollOffset().y < maxOffset, UIMgr.Ins.isOpen(CommonRewardView)]).toEqual([true, true]);
  tap('list');
  expect(UIMgr.Ins.isOpen(CommonRewardView)).toBe(false);
});

it('keeps what the player hasn’t closed when another reward comes, and greets only new heroes', async () => {
  const [first, second] = [rewards([HERO, ITEM]), rewards([ITEM, { ...HERO, code: 40000002 }])];
  const hasGreeted = () => vi.waitFor(() => expect(UIMgr.Ins.getView(NewHeroGetView)).toBeDefined());
  await show(CommonRewardView, first);
  await clock.advance(300);
  await hasGreeted();
  UIMgr.Ins.close(NewHeroGetView);
  await clock.advance(1000);
  await show(CommonRewardView, second);
  expect([first.given.mock.calls.length, second.given.mock.calls.length]).toEqual([2, 0]);
  await clock.advance(1000);
  expect(revealed()).toBe(3);
  await hasGreeted();
  UIMgr.Ins.close(NewHeroGetView);
  await clock.advance(1000);
  expect([revealed(), isPlaying()]).toEqual([4, false]);
  UIMgr.Ins.close(CommonRewardView);
  expect([first.given.mock.calls.length, second.given.mock.calls.length]).toEqual([2, 2]);
  await show(CommonRewardView, rewards([ITEM]));
  await clock.advance(1000);
  expect(revealed()).toBe(1);
});

it('closes by itself only after a countdown', async () => {
  const { entityList } = rewards([ITEM]);
  await show(CommonRewardView, { entityList });
  await clock.advance(60_000);
  expect(UIMgr.Ins.isOpen(CommonRewardView)).toBe(true);
  await show(CommonRewardView, { entityList, autoCloseConfig: { autoClose: true, countdownTime: 2 } });
  const seen: string[] = [];
  for (let second = 0; second < 3; second++) {
    seen.push(textOf('lb_close'));
    await clock.advance(1000);
  }
  expect(seen).toEqual(['2秒后自动关闭', '2秒后自动关闭', '1秒后自动关闭']);
  expect(UIMgr.Ins.isOpen(CommonRewardView)).toBe(false);
});

it('offers to repeat a draw, with its cost', async () => {
  const { entityList } = rewards([ITEM]);
  const confirmHandle = vi.fn();
  const mulConfig = {
    toggleTag: '',
    toggleChangedCallBakc() {},
    confirmHandle,
    getTip1: () => undefined,
    getCost1: () => undefined,
    getTip2: () => 'ten more',
    getCost2: () => ITEM,
  };
  await show(CommonRewardView, { entityList, mulConfig });
  await clock.advance(1000);
  const button = find('open_crystal_btn');
  const texts = button.getComponentsInChildren(Label).map(({ string }) => string);
  expect([find('sure_btn').active, texts]).toEqual([false, ['x10', 'ten more']]);
  tap('open_crystal_btn');
  tap('open_crystal_btn');
  expect(confirmHandle.mock.calls).toEqual([[10]]);
  // The next draw's rewards replace those that the player has seen.
  await show(CommonRewardView, { entityList, mulConfig });
  await clock.advance(1000);
  expect(revealed()).toBe(1);
});

it('greets no converted heroes of a draw for which the player has ticked that, even if another reward joins it', async () => {
  UserCacheMgr.Ins.saveData(SKIP_TAG, [true]);
  const { entityList } = rewards([ITEM, ITEM]);
  for (const loader of entityList.entites) Object.assign(loader, { isChange: true });
  await show(CommonRewardView, { entityList, mulConfig: drawAgain });
  await clock.advance(1500);
  expect([revealed(), UIMgr.Ins.isOpen(NewHeroGetView)]).toEqual([2, false]);
  await show(CommonRewardView, rewards([ITEM]));
  await clock.advance(1500);
  expect([revealed(), UIMgr.Ins.isOpen(NewHeroGetView)]).toEqual([3, false]);
});
