import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameHttp } from '#core/http/GameHttp';
import { type RequestFailure, tellWaiters } from '#extension/socket/RequestWaiter';
import { PlayerModule } from '#module/player/PlayerModule';
import { phoneService } from '#module/player/phoneService';
import {
  GetBindPhoneCheckInfoR_PlayerInfo_S2C,
  PlayerInfo_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { FakeLine } from '../FakeLine';

let player: PlayerModule;
let line: FakeLine;
/** Action types of the requests to the account service. */
let requests: string[];
/** The account service's answers by action type. */
let answers: Record<string, string>;

beforeEach(() => {
  clock.takeOver(1_800_000_000_000);
  forgetSingles();
  for (const kind of ['log', 'logWarning'] as const) vi.spyOn(LogMgr, kind).mockReturnValue();
  AgentConfig.Ins.checkConfig = { BindPhone: 0, BindPhoneKefu: '12345' };
  line = new FakeLine();
  requests = [];
  answers = { 1: '{"data":{"star":"5","payT":2}}', 2: '{"ret":"success"}' };
  vi.spyOn(GameHttp, 'get').mockImplementation((_host, params, done) => {
    const kind = String(params.get('actionType'));
    requests.push(kind);
    done?.(undefined, answers[kind]);
  });
  player = PlayerModule.Ins;
  player.onLoad();
  player.onRequestPlayerInfo(Object.assign(new PlayerInfo_PlayerInfo_S2C(), { playerId: 7 }));
});
afterEach(() => vi.restoreAllMocks());

const receiveCheckInfo = (values: object) =>
  line.receive(new GetBindPhoneCheckInfoR_PlayerInfo_S2C(), values);

it('a qualified player binds a phone, and the game server is told so', () => {
  player.hasBindPhone = false;
  expect([requests, line.sent.map(([name, message]) => [name, message])]).toEqual([
    ['1'],
    [['GetBindPhoneCheckInfo', { maxCheckRechargeDay: 2 }]],
  ]);
  receiveCheckInfo({ hHeroStar: 4, continueRechargeDay: 9 });
  expect(player.hasBindPhoneQualification).toBe(false);
  receiveCheckInfo({ hHeroStar: 5, continueRechargeDay: 2 });
  expect([player.hasBindPhoneQualification, requests]).toEqual([true, ['1', '2']]);
  player.hasBindPhone = true;
  const [name, message] = line.sent.at(-1) ?? [];
  expect(name).toBe('SureBindPhoneSuccess');
  expect(message).toMatchObject({ hHeroStar: 5, continueRechargeDay: 2, bindPhoneNum: '00000000000' });
});

it('repeats a lost confirmation, but not a refused one or one after leaving the game', () => {
  player.hasBindPhone = false;
  receiveCheckInfo({ hHeroStar: 5, continueRechargeDay: 2 });
  player.hasBindPhone = true;
  const requests = () => line.requests('SureBindPhoneSuccess');
  const fail = (failure: RequestFailure) => {
    tellWaiters(requests().at(-1)?.[2] ?? [], (waiter) => waiter.fail(failure));
    TimeMgr.Ins.onUpdate(6);
    return requests().length;
  };
  expect([
    fail({ reason: 'timeout' }),
    fail({ reason: 'closed' }),
    fail({ reason: 'refused', err: 1 }),
  ]).toEqual([2, 3, 3]);
  player.hasBindPhone = true;
  player.onExitGame();
  expect(fail({ reason: 'closed' })).toBe(4);
});

it('repeats a request to the account service after five minutes, but not after leaving the game', async () => {
  answers[1] = '{}';
  player.hasBindPhone = false;
  player.hasBindPhone = false;
  expect(requests).toEqual(['1']);
  await clock.advance(301_000);
  TimeMgr.Ins.onUpdate(301);
  expect(requests).toEqual(['1', '1']);
  player.onExitGame();
  await clock.advance(400_000);
  TimeMgr.Ins.onUpdate(400);
  expect(requests.length).toBe(2);
});

it('another player isn’t held up by the five minutes of the last one', () => {
  player.hasBindPhone = false;
  player.onExitGame();
  player.onRequestPlayerInfo(Object.assign(new PlayerInfo_PlayerInfo_S2C(), { playerId: 8 }));
  player.hasBindPhone = false;
  expect(requests).toEqual(['1', '1']);
});

it.each([
  [7, '13800138000'],
  [8, '00000000000'],
])('after a restart, player %i has the number %s, as player 7 has bound one', (playerId, bindPhoneNum) => {
  player.cacheBindPhone = '13800138000';
  player.onExitGame();
  player.onRequestPlayerInfo(Object.assign(new PlayerInfo_PlayerInfo_S2C(), { playerId }));
  player.hasBindPhone = true;
  receiveCheckInfo({ hHeroStar: 5, continueRechargeDay: 2 });
  expect(line.sent.at(-1)?.slice(0, 2)).toMatchObject(['SureBindPhoneSuccess', { bindPhoneNum }]);
});

it('sends no request for a player whose record has a phone number', () => {
  player.onPlayerInfoPush(Object.assign(new PlayerInfo_PlayerInfo_S2C(), { playerId: 7, bindPhoneNum: '1' }));
  player.hasBindPhone = false;
  expect(requests).toEqual([]);
});

it('ignores an answer that isn’t JSON', () => {
  answers[1] = '<html>';
  player.hasBindPhone = false;
  expect(line.sent).toEqual([]);
});

it('a late answer about one player’s phone doesn’t count for the next one', () => {
  const role = { playerId: 7 };
  vi.spyOn(AgentMgr.Ins, 'loginR', 'get').mockImplementation(() => ({ role: { ...role } }) as never);
  const faults: (string | undefined)[] = [];
  const ask = () => {
    phoneService.bind({ real_name: 'A', mobile: '13800138000', mobile_code: '1' }, (fault) =>
      faults.push(fault),
    );
    return vi.mocked(GameHttp.get).mock.calls.at(-1)?.[2];
  };
  ask()?.(undefined, '{"code":200}', undefined);
  const answer = ask();
  role.playerId = 8;
  answer?.(undefined, '{"code":200}', undefined);
  expect([faults.at(1), faults.at(-1)]).toEqual([undefined, '请求失败，请重试']);
});
