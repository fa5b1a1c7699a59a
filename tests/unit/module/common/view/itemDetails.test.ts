import { beforeAll, expect, it } from 'vitest';
import { ItemLO, PropertyColorLO } from '#config/table/items';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import type { ItemDetailData } from '#module/common/view/ItemDetailView';
import { ItemDetailView } from '#module/common/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { readGame } from '#tables/check';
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
