import { beforeAll, expect, it, vi } from 'vitest';
import { CommonAccessItem } from '#component/ui/item/CommonAccessItem';
import { ItemLO, MainWayLO, PropertyColorLO, WayLO } from '#config/table/items';
import { RefreshShopLO, ShopLO } from '#config/table/shops';
import { DailyTaskBoxRewardLO, TaskLO, WeekTaskBoxRewardLO } from '#config/table/tasks';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import type { ItemDetailData } from '#module/common/view/ItemDetailView';
import { ItemDetailView } from '#module/common/views';
import { ShopMgr } from '#module/shop/ShopMgr';
import { ShopModule } from '#module/shop/ShopModule';
import { TaskModule } from '#module/task/TaskModule';
import { TaskViewType } from '#module/task/TaskModuleEventType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { readGame } from '#tables/check';
import { numbersIn } from '#tables/check/readRows';
import { main, preload } from '#tables/index';
import { FakeLine } from '../../FakeLine';
import { find, openStage, show } from './stage';

beforeAll(() => {
  readGame(main, preload);
  openStage();
  new FakeLine();
});

it('the details of each item and currency open; experience shows an amount only where it is known', async () => {
  const items = ItemLO.store.getKeys().map((code) => ({ type: EntityType.EEntityTypeItem, code }));
  const things = [...items, ...[...PropertyColorLO.store].map(({ type, code }) => ({ type, code }))];
  const loaderOf = (thing: (typeof things)[number]) => EntityDataLoader.Ins.getDataLoader(thing)!;
  await show(ItemDetailView, { data: loaderOf(things[0]) });
  const counted: number[] = [];
  const broken: unknown[] = [];
  const view = UIMgr.Ins.getView(ItemDetailView) as unknown as { updateView(data: ItemDetailData): void };
  for (const thing of things) {
    try {
      view.updateView({ data: loaderOf(thing), showAccess: true });
    } catch (error) {
      broken.push([thing, error]);
    }
    if (thing.type === EntityType.EEntityTypeExp && find('lb_num').active) counted.push(thing.code);
  }
  expect(broken).toEqual([]);
  expect(counted.sort()).toEqual([Experience.EExpTypePlayer, Experience.EExpTypeVip].sort());
  UIMgr.Ins.close(ItemDetailView, false);
});

/** Follows all sources that lead to a feature. Returns the things which `isThere` doesn't find on the page that opens. */
async function missedAt(feature: Feature, isThere: (thing: { type: number; code: number }) => boolean) {
  const leadsThere = (way: number) => WayLO.get(way)?.moduleId === feature;
  const things = [...MainWayLO.store].filter(({ ways }) => ways?.some(leadsThere));
  expect(things.length).toBeGreaterThan(0);
  const missed: string[] = [];
  for (const { entityType: type, code } of things) {
    const data = EntityDataLoader.Ins.getDataLoader({ type, code })!;
    await show(ItemDetailView, { data, showAccess: true });
    const rows = find('gp_ways').getComponentsInChildren(CommonAccessItem);
    for (const { node } of rows.filter(({ node, data }) => node.active && leadsThere(data.wayCode!))) {
      const button = node.find('go')?.getComponent(GameButton);
      button?.dispatchEvent(BtnEventType.OnTouchTap, {} as never);
      if (!isThere({ type, code })) missed.push(data.name);
    }
  }
  return missed;
}

it('sources that are shops open the tab which sells the item', async () => {
  ShopModule.Ins.onEnterGame();
  const open = vi.spyOn(ShopMgr.Ins, 'openByType').mockReturnValue();
  // Some goods are boxes, or shares that turn into the item.
  const isSold = ({ code: item }: { code: number }) =>
    RefreshShopLO.store.getValues().some(({ id, shopType }) => {
      const [{ code }] = ShopLO.get(id)!.reward.entites;
      const isOpen = shopType === open.mock.lastCall?.[0].shopType;
      return isOpen && [code, ...numbersIn(ItemLO.get(code)?.effect)].includes(item);
    });
  expect(await missedAt(Feature.ShopMystical, isSold)).toEqual([]);
});

it('sources that are tasks open the page whose tasks or boxes bring the thing', async () => {
  TaskModule.Ins.onEnterGame();
  vi.spyOn(CommonModule.Ins, 'switchMainState').mockReturnValue();
  const jumpTo = JumpMgr.Ins.jumpTo.bind(JumpMgr.Ins);
  // The jump to the feature makes one to its screen, which doesn't have to open.
  const jump = vi.spyOn(JumpMgr.Ins, 'jumpTo').mockImplementation((target, data) => {
    if (typeof target === 'number') jumpTo(target, data);
  });
  const pages = {
    [TaskViewType.DailyTask]: [TaskType.Daily, DailyTaskBoxRewardLO],
    [TaskViewType.WeeklyTask]: [TaskType.Week, WeekTaskBoxRewardLO],
  } as const;
  const isGiven = (thing: { type: number; code: number }) => {
    const { task_view: page = TaskViewType.DailyTask } = (jump.mock.lastCall?.[1] ?? {}) as {
      task_view?: keyof typeof pages;
    };
    const [kind, boxes] = pages[page];
    const rows = [...TaskLO.store.getValues().filter(({ type }) => type === kind), ...boxes.store];
    return rows.some(({ rewards }) =>
      [...rewards.entites].some(({ type, code }) => type === thing.type && code === thing.code),
    );
  };
  expect(await missedAt(Feature.Task, isGiven)).toEqual([]);
});
