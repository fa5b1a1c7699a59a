import '#module/features';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ItemLO } from '#config/table/items';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { fillTable } from '../common/view/stage';

const [POTION, GIFT, SHARD, UNKNOWN] = [101, 102, 103, 999];
const GIFTBAG = { useType: 1, showInPropWarehouse: 1 };

fillTable(ItemLO, [
  { id: POTION, type: 46, color: 2 },
  { id: GIFT, type: 46, color: 5, ...GIFTBAG },
  { id: SHARD, type: 12, color: 5, ...GIFTBAG },
]);

let bag: BagModule;
let updates: number;

beforeEach(() => {
  clock.takeOver();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  forgetSingles();
  bag = BagModule.Ins;
  updates = 0;
  bag.addListener(BagModuleEventType.Update, () => updates++);
});
afterEach(async () => {
  await clock.advance(1000);
  vi.restoreAllMocks();
});

describe('items', () => {
  it('with one code are listed by expiry time, and counted together', () => {
    bag.updateItemInfo([
      { code: POTION, num: 3, expiredDt: 500 },
      { code: UNKNOWN, num: 1 },
      { code: POTION, num: 4 },
    ]);
    bag.addItem({ code: POTION, num: 2, expiredDt: 500 });
    expect(bag.getItemNumByID(POTION)).toBe(9);
    const shown = bag.allItems.map(({ code, num, expiredDt, uuid }) => [code, num, expiredDt, uuid]);
    expect([...shown]).toEqual([
      [POTION, 5, 500, `${POTION}_500`],
      [POTION, 4, 0, `${POTION}_0`],
    ]);
    expect(bag.getItem(`${POTION}_500`)?.num).toBe(5);
    expect(bag.getItem(`${POTION}_7`)).toBeUndefined();
  });

  it('leave the bag when spent, and come back at the end of the list', () => {
    bag.updateItemInfo([
      { code: POTION, num: 5 },
      { code: GIFT, num: 1 },
    ]);
    const listener = vi.fn();
    bag.addItemListen(POTION, (_, values) => listener(...values));
    bag.removeItem({ code: POTION, num: 5 });
    expect(bag.hasBagItemByType(46)).toBe(true);
    bag.removeItem({ code: POTION, num: 1, expiredDt: 500 });
    bag.addItem({ code: POTION, num: 5 });
    expect(listener.mock.calls).toEqual([
      [POTION, -5],
      [POTION, -1],
      [POTION, 5],
    ]);
    expect([...bag.allItems.map(({ code }) => code)]).toEqual([GIFT, POTION]);
    expect([...bag.getItemByType(46).map(({ code }) => code)]).toEqual([GIFT, POTION]);
  });

  it('of which the server counts none leave the bag, and their listeners are told', () => {
    bag.updateItemInfo([
      { code: POTION, num: 5 },
      { code: GIFT, num: 1 },
    ]);
    const listener = vi.fn();
    bag.addItemListen(POTION, (_, values) => listener(...values));
    bag.updateItem({ code: GIFT, num: 0 });
    expect([...bag.allItems.map(({ code }) => code)]).toEqual([POTION]);
    bag.updateItemInfo([]);
    expect(listener.mock.calls).toEqual([[POTION, -5]]);
  });

  it('changed within 100 ms trigger one update event', async () => {
    bag.updateItemInfo([{ code: POTION, num: 5 }]);
    bag.removeItem({ code: POTION, num: 1 });
    await clock.advance(99);
    expect(updates).toBe(0);
    await clock.advance(1);
    expect(updates).toBe(1);
    await clock.advance(1000);
    expect(updates).toBe(1);
    bag.updateItemInfo([]);
    await clock.advance(100);
    expect(updates).toBe(2);
  });
});

it('gifts show the bag’s red dot, shards don’t, and a jump opens the bag', () => {
  const goTo = vi.spyOn(CommonModule.Ins, 'switchMainState').mockReturnValue();
  bag.onEnterGame();
  const isDotShown = () => NoticeMgr.Ins.isNoticeShow(NoticeType.bagEntryRedpoint);
  bag.updateItemInfo([{ code: SHARD, num: 9 }]);
  expect(isDotShown()).toBe(false);
  bag.addItem({ code: GIFT, num: 1 });
  expect(isDotShown()).toBe(true);
  JumpMgr.Ins.jumpTo(Feature.Bag);
  expect(goTo).toHaveBeenCalledWith(Feature.Bag, true);
  bag.onExitGame();
  expect(bag.allItems.length).toBe(0);
});
