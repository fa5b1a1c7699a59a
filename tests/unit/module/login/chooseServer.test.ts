import { afterEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import type { ServerRecord } from '#core/agent/servers';
import { GameMgr } from '#core/manager/GameMgr';
import { HttpMgr } from '#extension/http/HttpMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { chooseServer } from '#module/login/chooseServer';
import { chooseAccount, followLoginLink } from '#module/login/followLoginLink';

afterEach(() => vi.restoreAllMocks());

const role = { name: 'a', head: '', power: 1 };

it.each([
  { health: 1, playerList: undefined, refusal: '该服已满！' },
  { health: 1, playerList: [], refusal: '该服已满！' },
  { health: 1, playerList: role, refusal: undefined },
  { health: 2, playerList: undefined, refusal: undefined },
  { health: 3, playerList: undefined, refusal: undefined },
  { health: 4, playerList: role, refusal: '维护中' },
  { health: 6, playerList: undefined, refusal: undefined },
])('server status $health with the role $playerList: $refusal', ({ health, playerList, refusal }) => {
  const show = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  const go = vi.spyOn(AgentMgr.Ins, 'swicthServer').mockReturnValue();
  vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
  chooseServer({ s_healthStatus: health, playerList } as unknown as ServerRecord);
  expect(show.mock.calls).toEqual(refusal ? [[refusal]] : []);
  expect(go).toHaveBeenCalledTimes(refusal ? 0 : 1);
});

it('from within the game the client restarts at once, and the login leads to the chosen server', () => {
  const restart = vi.spyOn(GameMgr.Ins, 'restart').mockReturnValue();
  const connect = vi.spyOn(AgentMgr.Ins, 'connectLoginServer').mockReturnValue();
  vi.spyOn(HttpMgr.Ins, 'get').mockReturnValue();
  for (const type of [HostType.Login, HostType.GetServer]) AgentConfig.Ins.allHost[type] = 'http://a/';
  AgentMgr.Ins.account = 'me';
  const chosen = { s_id: 7, s_healthStatus: 2 } as ServerRecord;
  chooseServer(chosen);
  expect([restart.mock.calls.length, connect.mock.calls.length]).toEqual([1, 0]);
  AgentMgr.Ins.login('me');
  const calls = vi.mocked(HttpMgr.Ins.get).mock.calls;
  const [, answer] = calls.find(([, , params]) => params?.get('action') === 'login') ?? [];
  answer?.(undefined, JSON.stringify({ success: 0, token: 5, svrListT: [{ s_id: 1 }] }), undefined);
  expect([AgentMgr.Ins.selectServer, AgentMgr.Ins.tokenFromPhp]).toEqual([chosen, '5']);
});

it('loading the server list doesn’t change the player’s server', () => {
  AgentConfig.Ins.allHost[HostType.GetServer] = 'http://a/';
  Object.assign(AgentMgr.Ins, { account: 'me', selectServer: { s_id: 7 } });
  const get = vi.spyOn(HttpMgr.Ins, 'get').mockReturnValue();
  AgentMgr.Ins.getServerList();
  const servers = [{ s_id: 9, s_healthStatus: 3 }, { s_id: '7', s_name: 'Here' }, { s_id: 8 }];
  get.mock.calls[0][1]?.(undefined, JSON.stringify(servers), undefined);
  expect(AgentMgr.Ins.serverName).toBe('Here');
});

it.each([
  ['', undefined],
  ['agentCode=a&PtId=2', undefined],
  ['agentCode=a&PtId=2&account=', undefined],
  ['agentCode=here&PtId=1&account=me', undefined],
  ['agentCode=here&PtId=1&account=you', { agentCode: 'here', PtId: '1', account: 'you' }],
  ['agentCode=a&PtId=2&account=b=c&x=%20', { agentCode: 'a', PtId: '2', account: 'b', x: '%20' }],
])('the address "?%s" names the login %j', (query, link) => {
  Object.assign(AgentConfig.Ins, { AGENT_CODE: 'here', PtId: '1' });
  AgentMgr.Ins.account = 'me';
  const update = vi.spyOn(AgentConfig.Ins, 'updateAgent').mockReturnValue(true);
  const login = vi.spyOn(AgentMgr.Ins, 'login').mockReturnValue();
  expect(followLoginLink(query)).toBe(link !== undefined);
  expect([update.mock.calls, login.mock.calls]).toEqual(link ? [[[link]], [[link.account]]] : [[], []]);
});

it('an account that the player has chosen replaces the one in the address, also if its login has failed', () => {
  vi.spyOn(AgentConfig.Ins, 'updateAgent').mockReturnValue(true);
  const login = vi.spyOn(AgentMgr.Ins, 'login').mockReturnValue();
  chooseAccount('me');
  AgentMgr.Ins.account = '';
  followLoginLink('agentCode=here&PtId=1&account=you');
  expect(login).toHaveBeenCalledWith('me');
});
