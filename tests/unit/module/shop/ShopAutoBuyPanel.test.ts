import '#module/features';
import { expect, it } from 'vitest';
import { RefreshShopLO, ShopLO } from '#config/table/shops';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { HangUpModule } from '#module/hangup/HangUpModule';
import type { ShopAutoBuyItemData } from '#module/shop/items/ShopAutoBuyItem';
import { ShopAutoBuyPanel } from '#module/shop/views';
import { ShopType } from '#proxy/proto/ShopProto';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

it('goods whose packs grow with the player’s progress are one choice, which covers later packs', async () => {
  readGame(main, preload);
  openStage();
  const line = new FakeLine();
  const shopType = ShopType.ShopTypeRefresh;
  const rows = RefreshShopLO.store.getValues().filter((row) => row.shopType === shopType);
  const honey = rows.filter(({ grid }) => grid === 1);
  HangUpModule.Ins.challengeInfo = { sectionId: honey[2].showUnlock + 1 } as never;

  const info = rows.map(({ id, grid }) => ({ data: ShopLO.get(id)!, shopType, grid }));
  await show(ShopAutoBuyPanel, { info });
  const list = find('list_items').getComponent(ScrollerListComponent);
  const rowsShown = Array.from(list?.dataProvider ?? []) as ShopAutoBuyItemData[];
  const choices = rowsShown.filter(({ data }) => honey.some(({ id }) => id === data.id));
  expect(choices.map(({ data }) => data.id)).toEqual([honey[2].id]);

  choices[0].btnFunc(0, true);
  tap('btn_save');
  expect(line.sent.at(-1)?.slice(0, 2)).toMatchObject([
    'SetAutoBuyGoods',
    { autoBuyIds: honey.map(({ id }) => id) },
  ]);
});
