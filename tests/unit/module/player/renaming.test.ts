import { afterEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { EditBox } from '#engine/text/edit/EditBox';
import { HttpMgr } from '#extension/http/HttpMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { playerRequests } from '#module/player/playerRequests';
import { ChangeRoleNamePanel } from '#module/player/views';
import { find, openStage, show, tap } from '../common/view/stage';

afterEach(() => {
  UIMgr.Ins.close(ChangeRoleNamePanel, false);
  vi.restoreAllMocks();
});

const write = (name: string) => {
  (find('ed_input').getComponent(EditBox) as EditBox).string = name;
};
const cancel = () => UIMgr.Ins.close(ChangeRoleNamePanel, false);

it.each<[string, () => unknown, string[]]>([
  ['goes on if the player waits', () => {}, ['Panda']],
  ['ends if he chooses another name', () => write('Tiger'), []],
  ['ends if he cancels', cancel, []],
  ['ends if he cancels and begins again', () => Promise.all([cancel(), show(ChangeRoleNamePanel)]), []],
])('a rename whose check by the host takes long %s', async (_, act, sent) => {
  openStage();
  vi.spyOn(PlayerModule.Ins, 'getRandomName').mockReturnValue('Fox');
  const check = vi.spyOn(PlayerModule.Ins, 'checkTextVaild').mockImplementation(() => {});
  const change = vi.spyOn(playerRequests, 'changeName').mockImplementation(() => {});
  await show(ChangeRoleNamePanel);
  write('Panda');
  tap('btn_comfirm2');
  await act();
  check.mock.calls[0][1]?.();
  expect(change.mock.calls.flat()).toEqual(sent);
});

it.each([
  [7, ['Panda']],
  [8, []],
])('a rename of player 7 whose check ends when player %i is in the game is sent as %j', async (id, sent) => {
  openStage();
  AgentConfig.Ins.checkConfig = { ChatDetect: 1 };
  SDKMgr.Ins.clearCache();
  const present = vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7 } as never);
  vi.spyOn(PlayerModule.Ins, 'getRandomName').mockReturnValue('Panda');
  const ask = vi.spyOn(HttpMgr.Ins, 'get').mockReturnValue();
  const change = vi.spyOn(playerRequests, 'changeName').mockReturnValue();
  await show(ChangeRoleNamePanel);
  tap('btn_comfirm2');
  present.mockReturnValue({ playerId: id } as never);
  ask.mock.calls[0][1]?.(undefined, '{"code":200,"data":{"evil_type":100}}');
  expect(change.mock.calls.flat()).toEqual(sent);
});
