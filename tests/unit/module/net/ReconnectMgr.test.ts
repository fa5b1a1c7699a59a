import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { SentRequest } from '#extension/socket/PendingRequests';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { ReconnectMgr } from '#module/net/ReconnectMgr';
import { Protocol } from '#proxy/define/Protocol';
import { ProxyLauncher } from '#proxy/ProxyLauncher';
import * as BagProto from '#proxy/proto/BagProto';
import * as GashaponProto from '#proxy/proto/GashaponProto';
import * as GuildSkillProto from '#proxy/proto/GuildSkillProto';
import * as PlayerInfoProto from '#proxy/proto/PlayerInfoProto';
import * as RuneProto from '#proxy/proto/RuneProto';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { FakeLine } from '../FakeLine';

let line: FakeLine;

const sent = (type: new () => object, c2s?: object, args: unknown[] = []): SentRequest => {
  const { module, cmd } = Protocol.infoOf(type);
  return { module, cmd, c2s, args };
};

beforeEach(async () => {
  new ProxyLauncher().init();
  for (const file of [BagProto, GashaponProto, GuildSkillProto, PlayerInfoProto, RuneProto])
    await SocketMgr.Ins.loadMessages(Protocol.of(file).id);
  line = new FakeLine();
  vi.spyOn(ModuleMgr.Ins, 'updateData').mockReturnValue();
});
afterEach(() => vi.restoreAllMocks());

it('on a fresh line everything is asked for again that the stocks have come from, and nobody hears twice', () => {
  const pending = vi.spyOn(SocketMgr.Ins, 'pending', 'get');
  const isHigh = { type: 2 };
  pending.mockReturnValue([
    sent(GashaponProto.GetUserGashaponInfo_Gashapon_C2S, isHigh, [isHigh, () => {}]),
    sent(BagProto.UseProp_Bag_C2S, { code: 1 }),
    sent(RuneProto.GetRuneInfo_Rune_C2S),
  ]);
  ReconnectMgr.Ins.noteQuestions();
  SocketMgr.Ins.onSent(sent(GuildSkillProto.GetGuildSkillInfo_GuildSkill_C2S));
  SocketMgr.Ins.onSent(sent(PlayerInfoProto.GetPublicPlayer_PlayerInfo_C2S, { playerId: 7 }));
  // This store has asked by itself.
  pending.mockReturnValue([sent(RuneProto.GetRuneInfo_Rune_C2S)]);
  ReconnectMgr.Ins.refresh(
    () => {},
    () => {},
  );
  expect(line.sent.map(([name, , args]) => [name, args.slice(0, 2)])).toEqual([
    ['GetUserGashaponInfo', [isHigh, undefined]],
    ['GetGuildSkillInfo', []],
    ['GetLoginGameCommonInfo', expect.anything()],
  ]);
  ReconnectMgr.Ins.stop();
});
