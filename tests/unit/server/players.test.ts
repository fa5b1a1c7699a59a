import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { GetLoginGameCommonInfo_LoginGame_C2S } from '#proxy/proto/LoginGameProto';
import type { Role_Login_S2C } from '#proxy/proto/LoginProto';
import { MailType } from '#proxy/proto/MailProto';
import {
  ChangeAvatar_PlayerInfo_C2S,
  ChangeFrame_PlayerInfo_C2S,
  ChangeName_PlayerInfo_C2S,
  GetPlayerInfo_PlayerInfo_C2S,
  GetPublicPlayer_PlayerInfo_C2S,
  SureBindPhoneSuccess_PlayerInfo_C2S,
} from '#proxy/proto/PlayerInfoProto';
import { LogMgr } from '#runtime/LogMgr';
import { ErrorCode } from '#server/ErrorCode';
import { give } from '#server/game/entities';
import type { Player } from '#server/game/Player';
import { beforeLogin } from '#server/game/player/loginInfo';
import { lettersOf } from '#server/game/world/mail';
import { sms } from '#server/http/Phones';
import { type RunningServer, startServer } from '#server/startServer';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { settings, TestClient } from './TestClient';

const [HERO, ITEM] = [4, 3];
const [FOX, ROSETTE] = [30000701, 30000721];

const data = mkdtempSync(join(tmpdir(), 'players-'));
let server: RunningServer;
let client: TestClient;
let served: Player;
let anna: Role_Login_S2C;
let bella: Role_Login_S2C;

beforeAll(async () => {
  LogMgr.enabled = false;
  readGame(main, preload);
  server = await startServer({ settings, data });
  client = new TestClient(server.port);
  for (const username of ['anna', 'bella']) await client.ask('register', { username, password: username });
  beforeLogin((player) => {
    served = player;
    give(player, [[ITEM, FOX, 1]]);
  });
  const enter = async (name: string) => {
    const role = await client.play(name);
    await client.send(new GetLoginGameCommonInfo_LoginGame_C2S());
    return role;
  };
  bella = await enter('bella');
  await client.send(new ChangeName_PlayerInfo_C2S(), { name: 'Bella' });
  anna = await enter('anna');
});
afterAll(async () => {
  client.socket.close();
  await server.close();
  rmSync(data, { recursive: true });
});

const ownInfo = async () => (await client.send(new GetPlayerInfo_PlayerInfo_C2S())).info;

it.each([
  ['', ErrorCode.BadRequest],
  ['Anna B', ErrorCode.BadRequest],
  ['Annabellissima', ErrorCode.BadRequest],
  ['bella', ErrorCode.NameTaken],
  ['GameMaster1', ErrorCode.ForbiddenWords],
])('refuses the name "%s"', async (name, err) => {
  expect(await client.send(new ChangeName_PlayerInfo_C2S(), { name })).toEqual({ err });
  expect(await ownInfo()).not.toMatchObject({ name });
});

it('players can use only the portraits and frames that they own', async () => {
  const first = HeroLO.store.getValues().filter(({ initStar }) => initStar === 1);
  const portrait = ({ avatarCode }: HeroLO) => AvatarLO.get(avatarCode)?.avatar2 ?? '';
  const team = (await client.send(new GetPublicPlayer_PlayerInfo_C2S(), { playerId: anna.playerId }))
    .publicPlayer as { heroList: { code: number }[] };
  const mine = first.find(({ code }) => team.heroList.some((hero) => hero.code === code)) ?? first[0];
  const other = first.at(-1) ?? mine;
  const wear = (values: object) => client.send(new ChangeAvatar_PlayerInfo_C2S(), values);
  const refused = { err: ErrorCode.BadRequest };

  const good = { type: HERO, code: mine.subType, avatar: portrait(mine) };
  expect(await wear(good)).toEqual({});
  for (const bad of [
    { type: HERO, code: other.subType, avatar: portrait(other) },
    { ...good, avatar: 'https://elsewhere.example/fox' },
    { type: ITEM, code: FOX, avatar: 'https://elsewhere.example/shuzhi/fox' },
    { type: ITEM, code: FOX + 1, avatar: 'shuzhi/panda' },
    { avatar: 'javascript:alert(1)' },
  ]) {
    expect([bad, await wear(bad)]).toEqual([bad, refused]);
  }
  expect(await ownInfo()).toMatchObject({ avatar: good.avatar });
  expect(await wear({ type: ITEM, code: FOX, avatar: 'shuzhi/fox' })).toEqual({});
  expect(await client.send(new ChangeFrame_PlayerInfo_C2S(), { code: ROSETTE })).toEqual(refused);
  expect(await client.send(new ChangeFrame_PlayerInfo_C2S(), { code: FOX })).toEqual(refused);
});

it('other players are shown with their team, and so are neighbours', async () => {
  for (const playerId of [bella.playerId, 7]) {
    const { publicPlayer } = await client.send(new GetPublicPlayer_PlayerInfo_C2S(), { playerId });
    const { baseInfo, heroList } = publicPlayer as { baseInfo: object; heroList: { pos: number }[] };
    expect(baseInfo).toMatchObject({ playerId });
    expect(heroList.length).toBeGreaterThan(0);
    expect(heroList.every(({ pos }) => pos > 0)).toBe(true);
    // Neighbour 7 is at a late stage, and has a portrait.
    if (playerId === 7)
      expect(baseInfo).toMatchObject({ riskLayer: 296, avatar: expect.stringMatching(/./) });
  }
});

it('only the owner of both the account and the phone can bind them', async () => {
  const sent: string[] = [];
  vi.spyOn(sms, 'send').mockImplementation((_world, _phone, code) => void sent.push(code));
  const mobile = '13800138000';
  const key = { player_id: anna.playerId, session_key: anna.sessionkey, mobile };
  const code = () => client.ask('mobile_code', key);
  const bind = (values: object) => client.ask('mobile_bind', { ...key, ...values });

  expect(await client.send(new SureBindPhoneSuccess_PlayerInfo_C2S())).toEqual({ err: ErrorCode.BadRequest });
  expect(await client.ask('mobile_code', { ...key, session_key: bella.sessionkey })).toMatchObject({
    code: 400,
  });
  expect(await client.ask('mobile_code', { ...key, mobile: '123' })).toMatchObject({ code: 400 });
  expect(await code()).toEqual({ code: 200 });
  // A second code is refused right after the first.
  expect(await code()).toMatchObject({ code: 400 });
  expect(sent.length).toBe(1);
  const wrong = sent[0] === '000000' ? '111111' : '000000';
  expect(await bind({ mobile_code: wrong })).toMatchObject({ code: 400 });
  expect(await bind({ mobile_code: sent[0], mobile: '13900139000' })).toMatchObject({ code: 400 });
  expect(await bind({ mobile_code: sent[0] })).toEqual({ code: 200 });
  expect(await bind({ mobile_code: sent[0] })).toMatchObject({ code: 400 });
  expect(await client.ask('mobile_api', { openid: 'anna' })).toMatchObject({ data: { bind: 1 } });

  for (const bindPhoneNum of ['1', '2']) {
    await client.send(new SureBindPhoneSuccess_PlayerInfo_C2S(), { bindPhoneNum });
  }
  expect(await ownInfo()).toMatchObject({ bindPhoneNum: mobile });
  const gifts = lettersOf(served, anna.playerId).filter(({ kind }) => kind === MailType.EMailTypeBindPhone);
  expect(gifts).toHaveLength(1);
});
