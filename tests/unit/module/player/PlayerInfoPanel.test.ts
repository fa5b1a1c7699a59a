import { afterEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { GameHttp } from '#core/http/GameHttp';
import { UIMgr } from '#framework/view/UIMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { OtherPlayerInfoPanel, PlayerInfoPanel } from '#module/player/views';
import { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { PlayerInfo_PlayerInfo_S2C, PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { setGetCodeFun } from '#runtime/i18n';
import { find, openStage, show, textOf } from '#tests/unit/module/common/view/stage';
import { FakeLine } from '../FakeLine';

afterEach(() => {
  vi.restoreAllMocks();
  setGetCodeFun(undefined);
});

it('buttons stay below the finger when the answer about the phone arrives after the card has opened', async () => {
  openStage();
  new FakeLine();
  vi.spyOn(GameHttp, 'get').mockReturnValue();
  // With this channel's buttons, the one for the phone begins a new row.
  AgentConfig.Ins.checkConfig = { BindPhone: 1, HideKefuBtn: 1 };
  const player = PlayerModule.Ins;
  player.onRequestPlayerInfo(Object.assign(new PlayerInfo_PlayerInfo_S2C(), { playerId: 7 }));
  const positions = () => ['btn_changeName', 'btn_setting'].map((name) => find(name).toWorld({ x: 0, y: 0 }));
  await show(PlayerInfoPanel);
  await clock.advance(500);
  const before = positions();
  player.hasBindPhoneQualification = true;
  await clock.advance(500);
  expect(positions()).toEqual(before);

  UIMgr.Ins.close(PlayerInfoPanel, false);
  await show(PlayerInfoPanel);
  expect(find('btn_bindPhone').active).toBe(true);
  UIMgr.Ins.close(PlayerInfoPanel, false);
});

it('the card of another player names their server in the reader’s language', async () => {
  openStage();
  new FakeLine();
  setGetCodeFun((text) => (text === '星光大陆3服' ? 'Starlight Land 3' : text));
  await show(OtherPlayerInfoPanel, { playerId: 200_000 });
  const baseInfo = Object.assign(new BaseInfo_GameDef_S2C(), {
    playerId: 200_000,
    serverName: '星光大陆3服',
  });
  const card = Object.assign(new PublicPlayerInfo_PlayerInfo_S2C(), { baseInfo });
  PlayerModule.Ins.onPublicPlayerInfoR(card, []);
  await clock.advance(500);
  expect(textOf('lb_server')).toBe('Starlight Land 3');
});
