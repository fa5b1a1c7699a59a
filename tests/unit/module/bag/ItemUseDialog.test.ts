import '#module/features';
import { expect, it } from 'vitest';
import { ItemLO } from '#config/table/items';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { BagNonselectableItemUsePanel } from '#module/bag/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { UseType } from '#proxy/proto/PropProto';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

it('the dialog that uses items closes if the answer gets lost, as the items may be gone', async () => {
  readGame(main, preload);
  openStage();
  const line = new FakeLine();
  const code = ItemLO.store.find(({ useType }) => useType === UseType.Direct)?.id ?? 0;
  BagModule.Ins.addItem({ code, num: 5 });
  const itemInfo = EntityDataLoader.Ins.getDataLoader({ type: EntityType.EEntityTypeItem, code });
  await show(BagNonselectableItemUsePanel, { itemInfo } as never);
  tap('useBtn');
  expect(UIMgr.Ins.isOpen(BagNonselectableItemUsePanel)).toBe(true);
  line.close();
  expect(UIMgr.Ins.isOpen(BagNonselectableItemUsePanel)).toBe(false);
});
