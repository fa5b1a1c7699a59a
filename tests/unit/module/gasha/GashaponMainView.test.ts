import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TimerManager } from '#core/utils/time/TimerManager';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { fillPools, GashaponConfig } from '#module/gasha/GashaponConfig';
import { GashaponModule } from '#module/gasha/GashaponModule';
import { GashaponMainView, GashaponResultView } from '#module/gasha/views';
import { GashaponInfo_Gashapon_S2C, MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { muteLog } from '../../muteLog';
import { find, openStage, show, tap, tapAt, touches } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

let line: FakeLine;
let forgetPools: () => void;

beforeEach(() => {
  readGame(main, preload);
  openStage();
  line = new FakeLine();
  forgetPools = fillPools();
});
afterEach(() => {
  UIMgr.Ins.close(GashaponMainView, false);
  forgetPools();
  line.close();
  vi.restoreAllMocks();
});

it.each([
  [60, 0],
  [2, 1],
])(
  'a free draw %i seconds before midnight waits for the box only if it still counts for the day',
  async (left, sent) => {
    vi.spyOn(TimerManager.Ins, 'getLeftTime').mockReturnValue(left);
    const info = { type: GashaponConfig.High.Type, freeTimes: 1 };
    GashaponModule.Ins.updateInfo(Object.assign(new GashaponInfo_Gashapon_S2C(), info));
    await show(GashaponMainView);
    tap('btn_1');
    expect(line.requests('MakeGashapon')).toHaveLength(sent);
  },
);

it('a double tap that skips the opening of the box doesn’t reach the reward screen, which may come between its halves', async () => {
  vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
  const info = { type: GashaponConfig.High.Type, freeTimes: 1 };
  GashaponModule.Ins.updateInfo(Object.assign(new GashaponInfo_Gashapon_S2C(), info));
  await show(GashaponMainView);
  await clock.advance(500);
  tapAt(find('btn_1').toWorld());
  await clock.advance(100);
  expect(line.requests('MakeGashapon')).toHaveLength(0);
  const aside = { x: 0, y: 300 };
  tapAt(aside);
  expect(line.requests('MakeGashapon')).toHaveLength(1);
  expect(touches.ownerAt(aside)?.name).toBe('tapBlocker');
});

it('without a connection, a player who draws is told so at once, and the box stays closed', async () => {
  muteLog();
  vi.mocked(SocketMgr.Ins.send).mockRestore();
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'onBlocked');
  const info = { type: GashaponConfig.High.Type, freeTimes: 1 };
  GashaponModule.Ins.updateInfo(Object.assign(new GashaponInfo_Gashapon_S2C(), info));
  await show(GashaponMainView);
  await clock.advance(500);
  tapAt(find('btn_1').toWorld());
  expect([tell.mock.calls, find('moment').active]).toEqual([[[true]], false]);
  await clock.advance(10_000);
  expect(tell).toHaveBeenCalledTimes(1);
});

it('while the box opens, the whole window is dark, also beside the screen of a phone', async () => {
  await show(GashaponMainView);
  const dark = find('dark');
  for (const x of [-1500, 1500]) expect(dark.holds({ x, y: 0 }), `${x}`).toBe(true);
});

it('the new heroes of a draw show until the player taps: a tap that came too late could pay for another draw', async () => {
  await show(GashaponResultView, { s2c: new MakeGashaponR_Gashapon_S2C() });
  await clock.advance(60_000);
  expect(UIMgr.Ins.isOpen(GashaponResultView)).toBe(true);
  tapAt({ x: 0, y: 0 });
  await clock.advance(1000);
  expect(UIMgr.Ins.isOpen(GashaponResultView)).toBe(false);
});
