import { type MenuState, menuStates } from '#module/common/menuStates';
import '#module/features';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ModuleOpenLO, UnlockLO } from '#config/table/guide';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { app } from '#engine/host/App';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { type Moment, MomentMgr } from '#framework/view/MomentMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { viewRef } from '#framework/view/viewRef';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { handOver, LoginPart, takeAtLogin } from '#module/common/loginParts';
import { type OrderCommand, OrderCommendType } from '#module/common/OrderCommands';
import { Feature, UnlockType } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';
import { forgetSingles } from '#runtime/single';
import { muteLog } from '../../muteLog';
import { fillTable } from './view/stage';

let shell: CommonModule;
/** All screens that were opened, with their data. */
let opened: [name: string, data: unknown][];
/** Names of the screens that are open now. */
let openScreens: Set<string>;

const nameOf = (key: unknown) => (typeof key === 'string' ? key : (key as { name: string }).name);

beforeEach(() => {
  clock.takeOver();
  forgetSingles();
  muteLog();
  opened = [];
  openScreens = new Set();
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation(((key: unknown, _layer: UILayerType, data: unknown) => {
    opened.push([nameOf(key), data]);
    openScreens.add(nameOf(key));
  }) as never);
  vi.spyOn(UIMgr.Ins, 'isOpen').mockImplementation((key) => openScreens.has(nameOf(key)));
  vi.spyOn(UIMgr.Ins, 'closeByLayerType').mockReturnValue();
  vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  shell = CommonModule.Ins;
  shell.onLoad();
});
afterEach(() => {
  shell.onExitGame();
  app.setHidden(false);
  vi.restoreAllMocks();
});

describe('main screens', () => {
  it('close the screens over them when they open, open again only by force, and not while locked', () => {
    const events: unknown[][] = [];
    for (const event of [
      CommonModuleEventType.MainViewBtnClick,
      CommonModuleEventType.SwitchMainViewSubView,
    ]) {
      shell.addListener(event, (_, values) => events.push([event, ...values]));
    }
    shell.switchMainState(Feature.Risk);
    shell.switchMainState(Feature.Risk);
    shell.switchMainState(Feature.Risk, true, 7);
    expect(opened).toEqual([
      ['HangUpView', undefined],
      ['HangUpView', [7]],
    ]);
    expect(UIMgr.Ins.closeByLayerType).toHaveBeenCalledWith(UILayerType.View);
    vi.spyOn(menuStates.get(Feature.Hero) as MenuState, 'isLock', 'get').mockReturnValue(true);
    shell.switchMainState(Feature.Hero);
    expect([shell.state, shell.isStateValid(Feature.Hero), shell.isStateValid(Feature.Risk)]).toEqual([
      Feature.Risk,
      false,
      true,
    ]);
    expect(PopMgr.Ins.show).toHaveBeenCalledWith('暂未开启');
    expect(events.map(([event, from]) => [event, from])).toEqual([
      [6, 0],
      [5, Feature.Risk],
      [6, Feature.Risk],
      [5, Feature.Risk],
      [6, Feature.Risk], // biome-ignore format: one line for one switch
    ]);
  });

  it('that can’t load leave the last one in place, and the next tap on the menu tries again', () => {
    shell.onEnterGame();
    const chosen: number[] = [];
    shell.addListener(CommonModuleEventType.SwitchMainViewSubView, (_, [state]) =>
      chosen.push(state as number),
    );
    const place = vi.spyOn(UIMgr.Ins, 'place', 'get');
    /** `remaining` is the main screen that was opened last of those that are left. */
    const fail = (name: string, remaining?: string) => {
      place.mockReturnValue({ covers: [], front: undefined, mainScreen: remaining });
      UIMgr.Ins.dispatchEvent(UIEventType.OpenFailed, name);
    };
    const { CrystalTower, Risk, Bag } = Feature;
    for (const state of [CrystalTower, Bag]) {
      vi.spyOn(menuStates.get(state) as MenuState, 'isLock', 'get').mockReturnValue(false);
      shell.switchMainState(state);
    }
    fail('CrystalTowerMainView', 'BagView');
    expect(shell.state).toBe(Bag);
    fail('BagView', 'HangUpView');
    expect(shell.state).toBe(Risk);
    shell.switchMainState(Bag);
    // The screen of a mode, which the menu doesn't list.
    fail('BagView', 'ChampionView');
    expect(chosen).toEqual([CrystalTower, Bag, Risk, Bag, Feature.Campaign]);
    shell.switchMainState(Bag);
    // The first screen after the login.
    fail('BagView');
    expect(shell.state).toBe(0);
  });
});

it('the crystals’ screen can open before its feature is unlocked, other main screens can’t', () => {
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: false, ext: {}, isCurLevelUnlock: false });
  viewRef('CrystalTowerMainView', () => Promise.reject(new Error('never loaded')));
  expect([Feature.CrystalTower, Feature.Risk].map((state) => shell.isStateValid(state))).toEqual([
    true,
    false,
  ]);
});

describe('features that open', () => {
  const [TASK, SHOP, MAIL, UNBUILT] = [301, 401, 2201, 601];
  const onBoth = JSON.stringify(['HangUpView', 'BagView']);
  fillTable(ModuleOpenLO, [
    { id: 1, moduleId: TASK, isOpen: 1, flyView: onBoth },
    { id: 2, moduleId: SHOP, isOpen: 1, flyView: '["HangUpView"]' },
    { id: 3, moduleId: MAIL, isOpen: 1, flyView: onBoth },
    { id: 4, moduleId: UNBUILT, isOpen: 1, flyView: onBoth },
  ]);
  fillTable(
    UnlockLO,
    [TASK, SHOP, MAIL, UNBUILT].map((id, i) => ({ id, condition: `[15,${Math.min(3, i + 1)}]` })),
  );
  let section: number;

  beforeEach(() => {
    section = 1;
    UnlockMgr.Ins.registerCondition(UnlockType.HangUpSection, ([needed]) => ({
      allow: section >= Number(needed),
    }));
    for (const feature of [TASK, SHOP, MAIL]) JumpMgr.Ins.addModuleJumpConfig(feature, () => {});
    shell.onEnterGame();
    opened = [];
  });

  it('are announced once on each screen that gets their button, unless they were open before or aren’t built', () => {
    const moments = new Map<string | undefined, Moment<unknown>>();
    vi.spyOn(MomentMgr.Ins, 'show').mockImplementation(
      (_, moment) => void moments.set(moment.over?.name, moment as Moment<unknown>),
    );
    const announced = () => [...moments].map(([screen, { data }]) => [screen, data?.()]);
    shell.onHangUpLayerUpdate();
    expect(announced()).toEqual([]);
    section = 3;
    shell.onHangUpLayerUpdate();
    expect(announced()).toEqual(['HangUpView', 'BagView'].map((viewName) => [viewName, { viewName }]));
    const waiting = (view?: string) => shell.getNextModuleIds(view)?.map(({ id }) => id);
    expect([waiting('HangUpView'), waiting('BagView'), waiting()]).toEqual([[2, 3], [3], [2, 3]]);
    shell.addHasShowModule(3);
    expect([waiting('HangUpView'), waiting('BagView')]).toEqual([[2], []]);
    expect(announced()).toEqual([
      ['HangUpView', { viewName: 'HangUpView' }],
      ['BagView', undefined],
    ]);
  });
});

describe('what follows a reward', () => {
  it('runs in its order, each command after the end of the last one', () => {
    const ran: number[] = [];
    const command = (order: number, mayRun = true): OrderCommand => ({
      order,
      judgeFunc: () => mayRun,
      commendFunc: () => ran.push(order),
    });
    const type = OrderCommendType.OnRewardGet;
    expect(shell.callOrderCommend(type, 0)).toBe(false);
    const third = command(3);
    for (const each of [third, third, command(1, false), command(2)]) shell.addOrderCommend(type, each);
    shell.callOrderCommend(type, 0);
    shell.callOrderCommend(type, 0);
    expect(ran).toEqual([2]);
    shell.callOrderCommend(type, 3, {}, true);
    shell.callOrderCommend(type, 1, { blockBubble: true }, true);
    expect(ran).toEqual([2, 3]);
    shell.blockOrderCommend(type, true);
    expect(shell.callOrderCommend(type, 0, {}, true)).toBe(false);
    expect([shell.removeOrderCommend(type, third), shell.removeOrderCommend(type, third)]).toEqual([
      true,
      false,
    ]);
    shell.onExitGame();
    expect(shell.blockOrderCommend(type, false), 'the next player has none').toBe(false);
  });
});

describe('a player who goes to another app', () => {
  let isConnected: boolean;
  const leave = async (seconds: number) => {
    app.setHidden(true);
    await clock.advance(seconds * 1000);
    app.setHidden(false);
  };

  beforeEach(() => {
    isConnected = true;
    vi.spyOn(SocketMgr.Ins, 'isConnecting').mockImplementation(() => isConnected);
    vi.spyOn(SocketMgr.Ins, 'close').mockImplementation(() => {
      isConnected = false;
    });
    vi.spyOn(AgentMgr.Ins, 'manualClose').mockReturnValue();
    vi.spyOn(GameMgr.Ins, 'stopPingSche').mockReturnValue();
    shell.onEnterGame();
    opened = [];
  });

  it.each([
    [30, true, []],
    [100, false, [['NetRecontentView', undefined]]],
    [290, false, [['NetRecontentView', undefined]]],
    [300, false, [['NetRecontentView', { manualConnect: true }]]],
  ])('for %i s keeps or loses the connection, and sees the right screen', async (seconds, isKept, views) => {
    const away = leave(seconds);
    expect(SocketMgr.Ins.blockConnect).toBe(true);
    await away;
    expect([isConnected, SocketMgr.Ins.blockConnect, opened]).toEqual([isKept, false, views]);
    await clock.advance(100_000);
    expect(isConnected).toBe(isKept);
  });

  it('during a reconnect finds it continued', async () => {
    const connect = vi.spyOn(AgentMgr.Ins, 'connectGameServer').mockReturnValue();
    openScreens.add('NetRecontentView');
    isConnected = false;
    await leave(5);
    expect([connect.mock.calls.length, opened]).toEqual([1, []]);
  });

  it.each([
    ['the account plays on another device', () => shell.leaveToOtherDevice()],
    ['only a new login leads back', () => leave(300)],
  ])('does not reconnect once %s', async (_, end) => {
    const connect = vi.spyOn(AgentMgr.Ins, 'connectGameServer').mockReturnValue();
    await end();
    opened = [];
    isConnected = false;
    await leave(5);
    expect([connect.mock.calls, opened, SocketMgr.Ins.blockConnect]).toEqual([[], [], false]);
  });
});

it('a question that was answered for today is not asked again', () => {
  UserCacheMgr.Ins.login('7');
  const onConfirm = vi.fn();
  const tip = { cb: true, source: 'rename', onConfirm };
  shell.showCommonTip(tip);
  expect([opened, onConfirm.mock.calls]).toEqual([[['CommonTipsDialog', tip]], []]);
  UserCacheMgr.Ins.saveTodayData('rename', { isSkip: true });
  shell.showCommonTip(tip);
  shell.showCommonTip({ ...tip, source: 'other' });
  expect([opened.length, onConfirm.mock.calls]).toEqual([2, [[]]]);
});

it('the stores take their parts of the login data in a fixed order, even if one of them fails', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const took: string[] = [];
  for (const part of [LoginPart.Task, LoginPart.HangUp, LoginPart.Equip]) {
    takeAtLogin(part, () => {
      took.push(LoginPart[part]);
      if (part === LoginPart.Equip) throw new Error('on purpose');
    });
  }
  handOver({} as never);
  expect(took).toEqual(['HangUp', 'Equip', 'Task']);
});
