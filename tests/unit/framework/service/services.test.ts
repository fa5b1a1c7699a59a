import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { PublicBuyCostLO } from '#config/table/shops';
import { ConfigMgr } from '#framework/service/ConfigMgr';
import { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader, RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType, EntityLO } from '#framework/service/entity/EntityTypes';
import { RewardList } from '#framework/service/entity/RewardList';
import { JumpMgr } from '#framework/service/JumpMgr';
import { type UnlockInfo, UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { fillTable } from '../../config/fillTable';

beforeEach(() => forgetSingles());
afterEach(() => vi.restoreAllMocks());

describe('unlocks', () => {
  const LEVEL = 1;
  let level = 10;
  let unlocks: UnlockMgr;
  const checkLevel = vi.fn(([needed]: readonly unknown[]) => ({
    allow: level >= (needed as number),
    isCurLevelUnlock: level === needed,
    ext: { tips: `${needed}级解锁`, requestLevel: needed as number },
  }));

  beforeEach(() => {
    level = 10;
    checkLevel.mockClear();
    unlocks = UnlockMgr.Ins;
    unlocks.conditionOf = (feature) => (feature ? [LEVEL, feature] : undefined);
    unlocks.showTip = vi.fn();
    unlocks.registerCondition(LEVEL, checkLevel, true);
  });

  it('check the condition of a feature, and show what it requires', () => {
    expect(unlocks.checkPass(0)).toEqual({ allow: true, isCurLevelUnlock: false, ext: {} });
    expect(unlocks.checkPass(10).isCurLevelUnlock).toBe(true);
    expect(unlocks.checkPass(20)).toEqual({
      allow: false,
      isCurLevelUnlock: false,
      ext: { tips: '20级解锁', requestLevel: 20, lockType: LEVEL },
    });
    expect(unlocks.showTip).not.toHaveBeenCalled();
    unlocks.checkPass(20, true);
    expect(unlocks.showTip).toHaveBeenCalledWith('20级解锁');
  });

  it('cache an answer that allows a feature, until its condition type is cleared', () => {
    const first = unlocks.checkPass(10);
    expect([unlocks.checkPass(10), checkLevel.mock.calls.length]).toEqual([first, 1]);
    unlocks.checkPass(11);
    level = 11;
    expect(unlocks.checkPass(11).allow).toBe(true);
    level = 5;
    expect(unlocks.checkPass(10).allow).toBe(true);
    unlocks.clearCacheByType([LEVEL]);
    expect(unlocks.checkPass(10).allow).toBe(false);
  });

  it('check a condition given directly, with or without a record to fill', () => {
    const info: Partial<UnlockInfo> = {};
    expect([unlocks.checkPassForInfo([LEVEL, 20], info), info.allow]).toEqual([false, false]);
    expect([unlocks.checkPassForInfo([LEVEL, 5]), unlocks.checkPassForInfo(undefined)]).toEqual([true, true]);
  });

  it('stay locked for an unknown condition type, and report the open period separately', () => {
    const warning = vi.spyOn(LogMgr, 'logWarning').mockImplementation(() => {});
    expect(unlocks.checkPassForInfo([99, 1])).toBe(false);
    expect(warning).toHaveBeenCalledTimes(1);
    unlocks.isPeriodOpen = (feature) => feature !== 10;
    expect([unlocks.getOpenInfo(10), unlocks.getOpenInfo(5).isOpen]).toMatchObject([
      { allow: true, isOpen: false },
      true,
    ]);
  });
});

describe('jumps', () => {
  it('run the handler of a feature on its store until it is removed', () => {
    const warning = vi.spyOn(LogMgr, 'logWarning').mockImplementation(() => {});
    const store = { went: [] as unknown[], go(data: unknown) { this.went.push(data); } }; // biome-ignore format: one line reads best
    const jumps = JumpMgr.Ins;
    jumps.addModuleJumpConfig(7, store.go, store);
    jumps.jumpTo(7, 'x');
    jumps.remoModuleJumpConfig(7, () => {});
    jumps.jumpTo(7, 'y');
    jumps.remoModuleJumpConfig(7, store.go);
    jumps.jumpTo(7, 'z');
    expect([store.went, warning.mock.calls.length]).toEqual([['x', 'y'], 1]);
  });

  it('open a view with the data', () => {
    class Target extends BaseView<number> {}
    const open = vi.spyOn(UIMgr.Ins, 'open').mockImplementation(() => {});
    JumpMgr.Ins.jumpTo(Target, 5);
    expect(open).toHaveBeenCalledWith(Target, UILayerType.View, 5);
  });
});

describe('entities', () => {
  const owned: Record<number, number> = { 1: 100, 2: 5 };
  const requestedWays = vi.fn();

  @RegisterEntityLoader(4)
  class Thing extends BaseEntityDataLoader {
    get config(): object {
      if (this.code > 3) throw new Error('no row');
      return { code: this.code };
    }
    name = 'thing';
    desc = '';
    icon = '';
    color = 1;
    get hasNum(): number {
      return owned[this.code] ?? 0;
    }
    override showGetWay(way?: EntityGetWayType): void {
      requestedWays(this.code, way);
    }
    getItemRenderData(): object {
      return {};
    }
  }

  beforeEach(() => requestedWays.mockClear());

  it('have a loader for their type, when there is a row', () => {
    vi.spyOn(LogMgr, 'logWarning').mockImplementation(() => {});
    const loader = EntityDataLoader.Ins.getDataLoader({ type: 4, code: 2, num: 7, uuid: 'u' });
    expect(loader).toBeInstanceOf(Thing);
    expect(loader).toMatchObject({ type: 4, code: 2, num: 7, uuid: 'u', hasNum: 5 });
    expect(
      [
        [4, 9],
        [5, 1],
      ].map(([type, code]) => EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code)),
    ).toEqual([undefined, undefined]);
  });

  it.each<[string, [number, number, number][], boolean, number | undefined]>([
    ['nothing', [], true, undefined],
    ['nothing of something', [[4, 3, 0]], true, undefined],
    [
      'all that is owned',
      [
        [4, 1, 100],
        [4, 2, 5],
      ],
      true,
      undefined,
    ],
    [
      'one too many',
      [
        [4, 1, 5],
        [4, 2, 6],
        [4, 3, 1],
      ],
      false,
      2,
    ],
    ['what does not exist', [[5, 1, 1]], false, undefined],
  ])('are enough for %s', (_title, costs, enough, missingCode) => {
    expect(EntityDataLoader.Ins.checkEnough(costs)).toBe(enough);
    expect(requestedWays).not.toHaveBeenCalled();
    EntityDataLoader.Ins.checkEnough(costs, true, EntityGetWayType.Panel);
    expect(requestedWays.mock.calls).toEqual(missingCode ? [[missingCode, EntityGetWayType.Panel]] : []);
  });

  it('make a reward list of what can be shown, also from a table column', () => {
    vi.spyOn(LogMgr, 'logWarning').mockImplementation(() => {});
    const list = EntityDataLoader.Ins.getRewardList([
      new EntityLO(4, 1, 10),
      new EntityLO(4, 9, 1),
      new EntityLO(4, 2, 6),
    ]);
    expect(list.entites).toBeInstanceOf(List);
    expect([list.length, list.checkEnough(true), requestedWays.mock.calls]).toEqual([
      2,
      false,
      [[2, undefined]],
    ]);
    list.addList(RewardList.parserData([[4, 3, 1]]));
    expect(list.entites.map(({ code }) => code)).toEqual(List.of(1, 2, 3));
  });
});

it('the wallet reports each currency that changes', () => {
  const wallet = WalletModule.Ins;
  const changes: unknown[] = [];
  for (const code of [1, 2, 3]) wallet.addListener(code, (_, [amount]) => changes.push([code, amount]));
  wallet.setCurrency(2, 50);
  wallet.updateForm({ money: [10, 50, 0] });
  expect([changes, wallet.getCurrency(1), wallet.getCurrency(9)]).toEqual([
    [
      [2, 50],
      [1, 10],
    ],
    10,
    0,
  ]);
});

it('constants are read as numbers, and the price of a purchase depends on the number of earlier ones', () => {
  fillTable(ConstLO, [{ key: 'BattleRound', constValue: '15' }]);
  expect(['BattleRound', 'Nothing'].map((key) => ConfigMgr.Ins.getConstValue(key))).toEqual([15, 0]);
  const prices = [[7, 1], [8, 1], [8, 2]]; // biome-ignore format: one line reads best
  fillTable(
    PublicBuyCostLO,
    prices.map(([type, num]) => ({ type, num })),
  );
  const next = [0, 1, 2].map((bought) => ConfigMgr.Ins.publicBuyCostConfig(8, bought)?.num);
  expect(next).toEqual([1, 2, 2]);
});
