import { afterEach, expect, it, vi } from 'vitest';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ConstLO } from '#config/table/ConstLO';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { EditBox } from '#engine/text/edit/EditBox';
import { HttpMgr } from '#extension/http/HttpMgr';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import { LostAnswers } from '#module/net/LostAnswers';
import { PlayerModule } from '#module/player/PlayerModule';
import { playerRequests } from '#module/player/playerRequests';
import { nameGate } from '#module/player/renaming';
import { ChangeRoleNamePanel, PlayerInfoPanel } from '#module/player/views';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, tapAt } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

/** The platform's answer that a text may be shown. */
const FINE = '{"code":200,"data":{"evil_type":100}}';

afterEach(() => {
  SocketMgr.Ins.unknownResults.clear();
  UIMgr.Ins.close(ChangeRoleNamePanel, false);
  AgentConfig.Ins.checkConfig = {};
  SDKMgr.Ins.clearCache();
  vi.restoreAllMocks();
});

const write = (name: string) => {
  (find('ed_input').getComponent(EditBox) as EditBox).string = name;
};
const cancel = () => UIMgr.Ins.close(ChangeRoleNamePanel, false);

it.each<[string, () => unknown, string[]]>([
  ['goes on if the player waits', () => {}, ['Panda']],
  ['ends if another name is chosen', () => write('Tiger'), []],
  ['ends if cancelled', cancel, []],
  ['ends if cancelled and begun again', () => Promise.all([cancel(), show(ChangeRoleNamePanel)]), []],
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
  expect(change.mock.calls.map(([name]) => name)).toEqual(sent);
});

it('a name that is chosen while the last one is still on its way stays in the dialog', async () => {
  openStage();
  const line = new FakeLine();
  vi.spyOn(PlayerModule.Ins, 'getRandomName').mockReturnValue('Fox');
  for (const name of ['Panda', 'Tiger']) {
    await show(ChangeRoleNamePanel);
    write(name);
    tap('btn_comfirm2');
  }
  expect([UIMgr.Ins.isOpen(ChangeRoleNamePanel), find('ed_input').getComponent(EditBox)?.string]).toEqual([
    true,
    'Tiger',
  ]);
  line.close();
  LostAnswers.Ins.onReloaded();
  tap('btn_comfirm2');
  expect(line.sent.map(([, message]) => message).slice(-1)).toEqual([{ name: 'Tiger' }]);
  line.close();
});

it('the dialog for a new name opens when the last one is answered, as its price depends on that', async () => {
  openStage();
  await show(PlayerInfoPanel);
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  let end = () => {};
  nameGate.ask(([waiter]) => {
    end = () => (waiter as RequestWaiter).reply({});
  });
  tap('btn_changeName');
  expect(open).not.toHaveBeenCalled();
  end();
  tap('btn_changeName');
  expect(open).toHaveBeenCalledOnce();
});

it.each([
  [7, [{ name: 'Panda' }]],
  [8, []],
])('a rename of player 7 whose check ends when player %i is in the game is sent as %j', async (id, sent) => {
  openStage();
  AgentConfig.Ins.checkConfig = { ChatDetect: 1 };
  SDKMgr.Ins.clearCache();
  const present = vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7 } as never);
  vi.spyOn(PlayerModule.Ins, 'getRandomName').mockReturnValue('Panda');
  const ask = vi.spyOn(HttpMgr.Ins, 'get').mockReturnValue();
  const line = new FakeLine();
  await show(ChangeRoleNamePanel);
  tap('btn_comfirm2');
  present.mockReturnValue({ playerId: id } as never);
  ask.mock.calls[0][1]?.(undefined, FINE);
  expect(line.sent.map(([, message]) => message)).toEqual(sent);
  line.close();
});

it('a name that is chosen while the platform checks the last one stays in the dialog, and isn’t paid as well', async () => {
  openStage();
  AgentConfig.Ins.checkConfig = { ChatDetect: 1 };
  SDKMgr.Ins.clearCache();
  vi.spyOn(PlayerModule.Ins, 'getRandomName').mockReturnValue('Fox');
  const ask = vi.spyOn(HttpMgr.Ins, 'get').mockReturnValue();
  const line = new FakeLine();
  for (const name of ['Panda', 'Tiger']) {
    await show(ChangeRoleNamePanel);
    write(name);
    tap('btn_comfirm2');
  }
  for (const [, answer] of ask.mock.calls) answer?.(undefined, FINE);
  expect([line.sent.map(([, message]) => message), UIMgr.Ins.isOpen(ChangeRoleNamePanel)]).toEqual([
    [{ name: 'Panda' }],
    true,
  ]);
  line.close();
});

it('a free name whose check ends after another one has used up the free change isn’t sent', async () => {
  openStage();
  AgentConfig.Ins.checkConfig = { ChatDetect: 1 };
  SDKMgr.Ins.clearCache();
  vi.spyOn(PlayerModule.Ins, 'getRandomName').mockReturnValue('Panda');
  const login = { isCreated: false } as NonNullable<typeof AgentMgr.Ins.loginGameR>;
  vi.spyOn(AgentMgr.Ins, 'loginGameR', 'get').mockReturnValue(login);
  fillTable(ConstLO, [{ key: 'ChangeNameExpense', constValue: '[[[1,1,500]]]' }]);
  const ask = vi.spyOn(HttpMgr.Ins, 'get').mockReturnValue();
  const line = new FakeLine();
  await show(ChangeRoleNamePanel);
  tap('btn_comfirm2');
  login.isCreated = true;
  ask.mock.calls[0][1]?.(undefined, FINE);
  expect(line.sent).toEqual([]);
});

const CARD = 30000001;

it.each([
  ['free, after the free name was used', false, 'btn_comfirm2'],
  ['one card, after the last card was used', true, 'btn_comfirm'],
])(
  'a dialog that still shows a name as %s, shows the new price before it sends',
  async (_, isCreated, button) => {
    openStage();
    vi.spyOn(PlayerModule.Ins, 'getRandomName').mockReturnValue('Fox');
    const change = vi.spyOn(playerRequests, 'changeName').mockReturnValue();
    const login = { isCreated } as NonNullable<typeof AgentMgr.Ins.loginGameR>;
    vi.spyOn(AgentMgr.Ins, 'loginGameR', 'get').mockReturnValue(login);
    fillTable(ConstLO, [{ key: 'ChangeNameExpense', constValue: `[[[3,${CARD},1]],[[1,1,500]]]` }]);
    let hasCard = true;
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockImplementation(
      ([[, code]]) => code !== CARD || hasCard,
    );
    await show(ChangeRoleNamePanel);
    await clock.advance(1000);
    // The answer to an earlier request arrives.
    login.isCreated = true;
    hasCard = false;
    const place = find(button).toWorld();
    for (let taps = 0; taps < 2; taps++) {
      tapAt(place);
    }
    expect(change.mock.calls.flat()).toEqual([]);
    expect(find('btn_comfirm').getComponent(ColorCostBtnComponent)?.cost).toMatchObject({
      code: 1,
      num: 500,
    });
    await clock.advance(1000);
    tap('btn_comfirm');
    expect(change.mock.calls.map(([name]) => name)).toEqual(['Fox']);
  },
);
