import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentMgr } from '#core/agent/AgentMgr';
import type { EventTouch } from '#engine/input/EventTouch';
import { callWithin } from '#engine/input/TouchDispatcher';
import type { SentRequest } from '#extension/socket/PendingRequests';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { Game } from '#Game';
import { LostAnswers } from '#module/net/LostAnswers';
import { ReconnectMgr } from '#module/net/ReconnectMgr';
import { Protocol } from '#proxy/define/Protocol';
import { ProxyLauncher } from '#proxy/ProxyLauncher';
import * as BagProto from '#proxy/proto/BagProto';
import * as GashaponProto from '#proxy/proto/GashaponProto';
import * as GuildSkillProto from '#proxy/proto/GuildSkillProto';
import * as PlayerInfoProto from '#proxy/proto/PlayerInfoProto';
import * as RuneProto from '#proxy/proto/RuneProto';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { FakeLine } from '../FakeLine';

let line: FakeLine;

const requestOf = (type: new () => object, c2s?: object, args: unknown[] = []): SentRequest => {
  const { module, cmd } = Protocol.infoOf(type);
  return { module, cmd, c2s, args };
};

/** Runs the timers for some seconds. */
const pass = (seconds: number) => {
  for (let frame = 0; frame < 10 * seconds; frame++) TimeMgr.Ins.onUpdate(0.1);
};

beforeEach(async () => {
  new ProxyLauncher().init();
  for (const file of [BagProto, GashaponProto, GuildSkillProto, PlayerInfoProto, RuneProto])
    await SocketMgr.Ins.loadMessages(Protocol.of(file).id);
  line = new FakeLine();
  vi.spyOn(ModuleMgr.Ins, 'updateData').mockReturnValue();
});
afterEach(() => vi.restoreAllMocks());

it('a new connection repeats the queries that fill the stores, and those whose answers were lost', () => {
  const pending = vi.spyOn(SocketMgr.Ins, 'pending', 'get');
  const highPool = { type: 2 };
  pending.mockReturnValue([
    requestOf(GashaponProto.GetUserGashaponInfo_Gashapon_C2S, highPool, [highPool, () => {}]),
    requestOf(BagProto.UseProp_Bag_C2S, { code: 1 }),
    requestOf(RuneProto.GetRuneInfo_Rune_C2S),
  ]);
  ReconnectMgr.Ins.noteQuestions();
  for (const call of SocketMgr.Ins.onSent) {
    call(requestOf(GuildSkillProto.GetGuildSkillInfo_GuildSkill_C2S));
    call(requestOf(PlayerInfoProto.GetPublicPlayer_PlayerInfo_C2S, { playerId: 7 }));
  }
  const showPlayer = () => {};
  SocketMgr.Ins.onCut(
    requestOf(PlayerInfoProto.GetPublicPlayer_PlayerInfo_C2S, { playerId: 8 }, [showPlayer]),
  );
  SocketMgr.Ins.onCut(requestOf(BagProto.UseProp_Bag_C2S, { code: 2 }));
  // This store has already sent its query itself.
  pending.mockReturnValue([requestOf(RuneProto.GetRuneInfo_Rune_C2S)]);
  ReconnectMgr.Ins.refresh(
    () => {},
    () => {},
  );
  expect(line.sent.map(([name, , args]) => [name, args.slice(0, 2)])).toEqual([
    ['GetPublicPlayer', [showPlayer]],
    // The answer to the first query has called its callback.
    ['GetUserGashaponInfo', [highPool, undefined]],
    ['GetGuildSkillInfo', []],
    ['GetLoginGameCommonInfo', expect.anything()],
  ]);
  ReconnectMgr.Ins.stop();
});

it('what is bought while the data load stays blocked until they have been loaded again, if its answer is lost', () => {
  const { unknownResults } = SocketMgr.Ins;
  const connect = vi.spyOn(AgentMgr.Ins, 'connectGameServer').mockReturnValue();
  vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
  vi.spyOn(Game.Ins, 'takePlayer').mockReturnValue();
  const isOpen = vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  LostAnswers.Ins.onEnterGame();
  const load = () =>
    ReconnectMgr.Ins.refresh(
      () => isOpen.mockReturnValue(false),
      () => {},
    );
  const answer = () => (line.sent[line.sent.length - 1][2][0] as RequestWaiter).reply({});
  load();
  const purchase = requestOf(BagProto.UseProp_Bag_C2S, { code: 1 });
  unknownResults.add(purchase);
  SocketMgr.Ins.onLost(purchase);
  pass(2);
  answer();
  expect(unknownResults.refuse(purchase)).toBe(true);
  pass(2);
  expect(connect).toHaveBeenCalledTimes(1);
  load();
  answer();
  expect(unknownResults.refuse(purchase)).toBe(false);
  const refusesTap = () => {
    let isRefused = false;
    callWithin({} as EventTouch, () => {
      isRefused = unknownResults.refuse(purchase);
    });
    return isRefused;
  };
  expect(refusesTap(), 'before the player can see the new price').toBe(true);
  pass(1.1);
  expect(refusesTap()).toBe(false);
  LostAnswers.Ins.onExitGame();
});
