import { beforeAll, expect, it, vi } from 'vitest';
import { CommonAccessItem } from '#component/ui/item/CommonAccessItem';
import { ItemLO, MainWayLO, PropertyColorLO, WayLO } from '#config/table/items';
import { RefreshShopLO, ShopLO } from '#config/table/shops';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import type { ItemDetailData } from '#module/common/view/ItemDetailView';
import { ItemDetailView } from '#module/common/views';
import { ShopMgr } from '#module/shop/ShopMgr';
import { ShopModule } from '#module/shop/ShopModule';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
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

it('sources that are shops open the tab which sells the item', async () => {
  ShopModule.Ins.onEnterGame();
  const open = vi.spyOn(ShopMgr.Ins, 'openByType').mockReturnValue();
  const isShop = (way: number) => WayLO.get(way)?.moduleId === Feature.ShopMystical;
  // Some goods are boxes, or shares that turn into the item.
  const sells = (shop: number, item: number) =>
    RefreshShopLO.store.getValues().some(({ id, shopType }) => {
      const [{ code }] = ShopLO.get(id)!.reward.entites;
      return shopType === shop && [code, ...numbersIn(ItemLO.get(code)?.effect)].includes(item);
    });
  const sold = [...MainWayLO.store].filter(({ ways }) => ways?.some(isShop));
  const misled: string[] = [];
  for (const { entityType: type, code } of sold) {
    const data = EntityDataLoader.Ins.getDataLoader({ type, code })!;
    await show(ItemDetailView, { data, showAccess: true });
    const rows = find('gp_ways').getComponentsInChildren(CommonAccessItem);
    for (const { node } of rows.filter(({ node, data }) => node.active && isShop(data.wayCode!))) {
      const button = node.find('go')?.getComponent(GameButton);
      button?.dispatchEvent(BtnEventType.OnTouchTap, {} as never);
      const [{ shopType }] = open.mock.lastCall!;
      if (!sells(shopType, code)) misled.push(`${ItemLO.get(code)?.name}: ${shopType}`);
    }
  }
  expect(sold.length).toBeGreaterThan(0);
  expect(misled).toEqual([]);
});
