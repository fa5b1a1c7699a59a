import '#module/features';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { RewardCellData } from '#component/ui/item/CommonRewardBaseItem';
import { ItemLO, PropertyColorLO } from '#config/table/items';
import type { RewardList } from '#framework/service/entity/RewardList';
import { WalletModule } from '#framework/service/WalletModule';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardPreviewView, CommonRewardView } from '#module/common/views';
import { PlayerModule } from '#module/player/PlayerModule';
import { GetPlayerItemR_Bag_S2C, SyncItemMoneyP_Bag_S2C, UsePropR_Bag_S2C } from '#proxy/proto/BagProto';
import {
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SClientRewardPreview_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { GetPlayerInfoR_PlayerInfo_S2C, PlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { FakeLine } from '../FakeLine';
import { fillTable, find, openStage } from './view/stage';

const [MONEY, EXP, ITEM] = [1, 2, 3];
const [DIAMOND, GOLD] = [1, 2];
const [KEY, CRUMB, HONEY, UNKNOWN] = [30000001, 30000002, 30000003, 30000099];

fillTable(PropertyColorLO, [
  { type: MONEY, code: DIAMOND, name: 'diamond', icon: 'diamond', color: 5, showType: '' },
  { type: MONEY, code: GOLD, name: 'gold', icon: 'gold', color: 3, showType: '' },
]);
fillTable(ItemLO, [
  { id: KEY, name: 'key', icon: 'key', color: 4, showType: '' },
  { id: CRUMB, name: 'crumb', icon: 'crumb', color: 1, showType: '1' },
  { id: HONEY, name: 'honey', icon: 'honey', color: 1, showType: '2' },
]);

const entry = (type: number, code: number, num: number) => ({ type, code, num });
const reward = (lists: object) =>
  Object.assign(new SClientReward_GameDef_S2C(), lists) as SClientReward_GameDef_S2C;
const cost = (lists: object) =>
  Object.assign(new SClientCost_GameDef_S2C(), lists) as SClientCost_GameDef_S2C;
const give = (...args: Parameters<EntityDataParser['handleClientRewardAndCost']>) =>
  EntityDataParser.Ins.handleClientRewardAndCost(...args);

const owned = () => ({
  diamonds: WalletModule.Ins.getCurrency(DIAMOND),
  keys: BagModule.Ins.getItemNumByID(KEY),
  crumbs: BagModule.Ins.getItemNumByID(CRUMB),
});

async function screenLoaded(): Promise<void> {
  await vi.waitFor(async () => {
    await clock.advance(0);
    if (!UIMgr.Ins.getView(CommonRewardView)?.isInit) throw new Error('The reward screen has not loaded');
  });
}

let line: FakeLine;
let toasts: string[];

beforeEach(() => {
  openStage();
  line = new FakeLine();
  toasts = [];
  vi.spyOn(PopMgr.Ins, 'addRewardMsg').mockImplementation(({ name, num }) => {
    toasts.push(`${name} ${num}`);
  });
  ModuleMgr.Ins.init();
  WalletModule.Ins.clear();
  BagModule.Ins.updateItemInfo([]);
});
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(0);
  vi.restoreAllMocks();
});

describe('the reward of a reply', () => {
  it('is added at once with a toast, or when the reward screen closes', async () => {
    give(
      reward({ money: [entry(MONEY, DIAMOND, 50)], items: [entry(ITEM, CRUMB, 3), entry(ITEM, KEY, 2)] }),
      cost({ money: [entry(MONEY, GOLD, 10)] }),
    );
    expect([owned(), toasts]).toEqual([{ diamonds: 0, keys: 0, crumbs: 3 }, ['crumb 3']]);
    expect(WalletModule.Ins.getCurrency(GOLD)).toBe(-10);
    await screenLoaded();
    UIMgr.Ins.close(CommonRewardView, false);
    expect(owned()).toEqual({ diamonds: 50, keys: 2, crumbs: 3 });
  });

  it('opens no reward screen for honey alone, but shows it there beside other things', async () => {
    const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
    const honey = entry(ITEM, HONEY, 3);
    give(reward({ items: [honey, entry(ITEM, CRUMB, 1)] }));
    expect([toasts, open.mock.calls.length]).toEqual([['honey 3', 'crumb 1'], 0]);
    give(reward({ money: [entry(MONEY, DIAMOND, 5)], items: [honey] }));
    const [[, , data]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
    expect([...data.entityList.entites].map(({ code }) => code)).toEqual([DIAMOND, HONEY]);
    expect(toasts.length).toBe(2);
  });

  it('can be added without being shown, and shown without being added', async () => {
    const keys = reward({ items: [entry(ITEM, KEY, 2)] });
    give([keys, keys], undefined, false);
    expect([owned().keys, UIMgr.Ins.isOpen(CommonRewardView)]).toEqual([4, false]);
    give(keys, undefined, true, false);
    await screenLoaded();
    UIMgr.Ins.close(CommonRewardView, false);
    expect(owned().keys).toBe(4);
  });

  it('can be previewed, without the things that only get a toast', () => {
    const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
    const preview = Object.assign(new SClientRewardPreview_GameDef_S2C(), {
      rewards: [entry(ITEM, CRUMB, 3), entry(ITEM, KEY, 2), entry(MONEY, GOLD, 9)],
    });
    const allRewards = EntityDataParser.Ins.handleClientRewardPreviewAndCost(preview) as RewardList;
    const codes = ({ entites }: RewardList) => [...entites].map(({ code }) => code);
    const [[view, , data]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
    expect([view, codes(data.entityList), codes(allRewards)]).toEqual([
      CommonRewardPreviewView,
      [KEY, GOLD],
      [CRUMB, KEY, GOLD],
    ]);
    expect(EntityDataParser.Ins.processRewardList(allRewards)).toMatchObject({
      showOnViewParserIndexList: [1, 2],
      showOnPopParserIndexList: [0],
    });
    expect(owned()).toEqual({ diamonds: 0, keys: 0, crumbs: 0 });
  });

  it('is added even if the tables don’t know it', () => {
    const warnings = vi.spyOn(LogMgr, 'logWarning').mockReturnValue();
    const gained = vi.spyOn(PlayerModule.Ins, 'onGetExp').mockReturnValue();
    give(reward({ exp: [entry(EXP, 1, 40)], items: [entry(ITEM, UNKNOWN, 7)] }));
    expect(BagModule.Ins.getItemNumByID(UNKNOWN)).toBe(7);
    expect(gained.mock.calls).toEqual([[40]]);
    expect([toasts, UIMgr.Ins.isOpen(CommonRewardView)]).toEqual([[], false]);
    expect(warnings).toHaveBeenCalled();
  });

  it('is shown and added completely when another reward arrives before its screen has loaded', async () => {
    UIMgr.Ins.clearInstanceCacheStore();
    give(reward({ items: [entry(ITEM, KEY, 2)] }));
    give(reward({ money: [entry(MONEY, DIAMOND, 5)] }));
    await screenLoaded();
    const cells = find('commonRewardView').find('list')!.getComponent(ListView)!
      .dataProvider as ArrayLike<RewardCellData>;
    expect(Array.from(cells, ({ entityLoader }) => entityLoader.code)).toEqual([KEY, DIAMOND]);
    UIMgr.Ins.close(CommonRewardView, false);
    expect(owned()).toMatchObject({ keys: 2, diamonds: 5 });
  });

  it('is added when the screen closes before it has loaded', () => {
    UIMgr.Ins.clearInstanceCacheStore();
    give(reward({ items: [entry(ITEM, KEY, 2)] }));
    UIMgr.Ins.close(CommonRewardView);
    expect(owned().keys).toBe(2);
  });
});

describe('a reward that a feature shows by itself', () => {
  const present = () => {
    const items = [entry(ITEM, UNKNOWN, 7), entry(ITEM, KEY, 2), entry(ITEM, CRUMB, 1)];
    const serverReward = EntityDataParser.Ins.getRewardFromSClientReward(reward({ items }))!;
    UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList: serverReward.rewardList, serverReward });
    return serverReward;
  };

  it('is added once, even if the screen never loads', () => {
    UIMgr.Ins.clearInstanceCacheStore();
    present();
    BagModule.Ins.updateItemInfo([{ code: KEY, num: 2 }]);
    UIMgr.Ins.close(CommonRewardView);
    expect(owned().keys).toBe(2);
    present();
    UIMgr.Ins.close(CommonRewardView);
    expect([owned().keys, BagModule.Ins.getItemNumByID(UNKNOWN)]).toEqual([4, 7]);
  });

  it('has its entries in the order of their parsers, even if the tables lack one', () => {
    const { parsers, rewardList } = present();
    expect(parsers.map(({ entity }) => entity.code)).toEqual(rewardList.entites.map(({ code }) => code));
  });
});

describe('a reward that is still on its screen is not added twice', () => {
  const playerMoney = { money: [150, 0] };
  const items = [{ code: KEY, num: 12 }];

  it.each<[string, () => void]>([
    [
      'after a reconnect',
      () => {
        const info = new PlayerInfo_PlayerInfo_S2C();
        const reply = Object.assign(new GetLoginGameCommonInfoR_LoginGame_S2C(), {
          playerInfo: { info, playerMoney },
          playerItem: { items },
        });
        // The fourth step of a reconnect fills the stores from within the callback.
        const fill = () => {
          WalletModule.Ins.updateForm(playerMoney);
          CommonModule.Ins.updateModuleData(reply as never);
        };
        line.receive(reply, {}, [fill]);
      },
    ],
    [
      'when the server has corrected the counts',
      () => line.receive(new SyncItemMoneyP_Bag_S2C(), { playerMoney, items }),
    ],
    [
      'when items and money were requested again',
      () => {
        line.receive(new GetPlayerItemR_Bag_S2C(), { items });
        line.receive(new GetPlayerInfoR_PlayerInfo_S2C(), { playerMoney });
      },
    ],
  ])('%s', async (_when, refill) => {
    WalletModule.Ins.updateForm({ money: [100, 0] });
    BagModule.Ins.updateItemInfo([{ code: KEY, num: 10 }]);
    const clientReward = reward({ money: [entry(MONEY, DIAMOND, 50)], items: [entry(ITEM, KEY, 2)] });
    line.receive(new UsePropR_Bag_S2C(), { clientReward });
    await screenLoaded();
    expect(owned()).toMatchObject({ diamonds: 100, keys: 10 });
    refill();
    expect(owned()).toMatchObject({ diamonds: 150, keys: 12 });
    UIMgr.Ins.close(CommonRewardView, false);
    expect(owned()).toMatchObject({ diamonds: 150, keys: 12 });
  });
});
