import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { SettingModule } from '#core/setting/SettingModule';
import type { SocketMgr } from '#extension/socket/SocketMgr';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { PlayerModule } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { sms } from '#server/http/Phones';
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

declare const game: {
  UIMgr: typeof UIMgr;
  PlayerModule: typeof PlayerModule;
  SettingModule: typeof SettingModule;
  SocketMgr: typeof SocketMgr;
  WalletModule: typeof WalletModule;
  pace: number;
};

const NAME = 'ModifyRoleNameSkin/ed_input';
const [FOX, ROSETTE] = [30000701, 30000721];

const host = new GameHost();
let player: Player;

beforeAll(async () => {
  player = await host.join(
    (newcomer) => {
      Object.assign(adventureOf(newcomer), { section: 30, record: 29, claimed: 29 });
      give(newcomer, [
        [EntityType.EEntityTypeItem, FOX, 1],
        [EntityType.EEntityTypeItem, ROSETTE, 1],
      ]);
    },
    { touch: true },
  );
});
beforeEach(() => player.run(() => game.UIMgr.Ins.closeByLayerType(0)));

/** Name, pictures and phone of the player, as the client's store holds them. */
const clientState = () =>
  player.run(() => {
    const { name = '', avatar = '', frame = '', bindPhoneNum = '' } = game.PlayerModule.Ins.playerInfo ?? {};
    return { name, avatar, frame, bindPhoneNum };
  });
const diamonds = () => player.run(() => game.WalletModule.Ins.getCurrency(1));
const open = (name: string) => player.run((view) => game.UIMgr.Ins.open(view, 0), name);
const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

/** Waits until the client has these values and otherwise those of the server. */
async function expectSync(wanted: Partial<Awaited<ReturnType<typeof clientState>>>): Promise<void> {
  await agree(clientState, () => {
    const { name, avatar, frame } = host.serverPlayer.role;
    return expect.objectContaining({ name, avatar, frame, ...wanted });
  });
}

/** Replaces the text in a field. */
async function type(path: string, text: string): Promise<void> {
  await player.tap(path);
  await player.page.keyboard.press('ControlOrMeta+A');
  if (text) await player.page.keyboard.type(text);
  else await player.page.keyboard.press('Delete');
}

/** Taps a button whose request is refused, or whose answer gets lost. */
const tapWithFault = (fault: 'refuse' | 'drop', path: string) =>
  host.actWithFault(player, fault, () => player.tap(path));

it('the player’s card leads to a change of name, and invalid names are refused with a message', async () => {
  const { accounts } = host.serverPlayer.world;
  await accounts.register('bobby', 'secret');
  const { role } = await accounts.enter(accounts.get('bobby')!, 1);
  role.name = 'Bobby';

  await player.tap('hangupView/playerHead', TIMEOUT);
  await player.find('playerInfoPanel/btn_changeName');
  await player.savePicture('player-own');
  await player.tap('playerInfoPanel/btn_changeName');
  const { name: before } = await clientState();
  for (const [name, words] of [
    ['', '请输入角色名字'],
    ['a b', '不能包含特殊字符'],
    ['Annabellissima', '名字最多12个字'],
    [before, '该名称已存在'],
  ]) {
    await type(NAME, name);
    await player.tap('ModifyRoleNameSkin/btn_comfirm2');
    await player.waitForText(words);
  }
  // Only the server can refuse these names.
  for (const [name, words] of [
    ['GameMaster', '存在敏感词汇，修改失败'],
    ['bobby', '该名称已存在'],
  ]) {
    await type(NAME, name);
    await player.tap('ModifyRoleNameSkin/btn_comfirm2');
    await player.waitForText(words);
    await player.tap('playerInfoPanel/btn_changeName');
  }
  expect([host.serverPlayer.role.isNamed, await clientState()]).toMatchObject([false, { name: before }]);
});

it('a new name counts although its answer gets lost; the next one has its price, and a refused one is free', async () => {
  await open('PlayerInfoPanel');
  await player.tap('playerInfoPanel/btn_changeName');
  await type(NAME, 'Anna7');
  await tapWithFault('drop', 'ModifyRoleNameSkin/btn_comfirm2');
  await expectSync({ name: 'Anna7' });
  await player.waitForAnswers();
  const before = await diamonds();
  await player.tap('playerInfoPanel/btn_changeName');
  await type(NAME, 'Anna8');
  await tapWithFault('refuse', 'ModifyRoleNameSkin/btn_comfirm');
  await player.tap('playerInfoPanel/btn_changeName');
  expect([await clientState(), await diamonds()]).toMatchObject([{ name: 'Anna7' }, before]);
  await player.savePicture('player-rename');
  await type(NAME, 'Anna8');
  await player.tap('ModifyRoleNameSkin/btn_comfirm');
  await expectSync({ name: 'Anna8' });
  await expect.poll(diamonds).toBe(before - 500);
});

it('the chosen picture and frame are used, also after a refused request and a lost answer', async () => {
  const WEAR = 'ModifyAvatarSkin/btn_ope';
  /** Selects a picture or frame in the first row of a tab. */
  const choose = async (tab: string, place: number, name: string) => {
    await open('ModifyAvatarPanel');
    await player.find(WEAR);
    const button = (await player.texts()).find(({ text }) => text === tab);
    if (!button) throw new Error(`No tab says "${tab}"`);
    await player.page.touchscreen.tap(button.x + button.width / 2, button.y + button.height / 2);
    await player.waitUntilStill();
    const { x, y } = await player.find('ModifyAvatarSkin/list_heads');
    await player.page.touchscreen.tap(x + 64 + 124 * place, y + 64);
    await player.waitForText(name);
  };
  const fox = () => choose('特殊头像', 0, '头像·狐狸');
  // The default frame is listed first.
  const rosette = () => choose('头像框', 1, '头像框·勋章');

  await fox();
  await tapWithFault('refuse', WEAR);
  await fox();
  await expectSync({ avatar: '' });
  await player.tap(WEAR);
  await expectSync({ avatar: 'shuzhi/fox' });
  await rosette();
  await tapWithFault('refuse', WEAR);
  await rosette();
  await expectSync({ frame: '' });
  await player.savePicture('player-frame');
  await tapWithFault('drop', WEAR);
  await expectSync({ frame: String(ROSETTE) });

  await choose('普通头像', 0, '');
  await tapWithFault('drop', WEAR);
  await expect.poll(async () => (await clientState()).avatar, { timeout: TIMEOUT }).not.toBe('shuzhi/fox');
  await expectSync({});
});

it("another player's card shows their team, and leads to a fight", async () => {
  const countHeroes = async () =>
    (await player.texts()).filter(({ name, text }) => name === 'heroName' && text).length;
  await player.run(() => game.UIMgr.Ins.open('OtherPlayerInfoPanel', 0, { playerId: 6 }));
  await expect.poll(countHeroes).toBeGreaterThan(1);
  await player.run(() => {
    // Another screen has just requested the same player.
    game.PlayerModule.Ins.getPublicPlayerData(7);
    game.UIMgr.Ins.open('OtherPlayerInfoPanel', 0, { playerId: 7 });
  });
  await expect.poll(countHeroes).toBeGreaterThan(1);
  await player.savePicture('player-other');
  await player.tap('otherPlayerInfoPanel/btn_fight');
  await expect.poll(() => isOpen('BattlePVPView'), { timeout: TIMEOUT }).toBe(true);
  await player.run(() => game.UIMgr.Ins.close('BattlePVPView'));
});

it('a phone is bound with the code that was sent to it, also when the answer gets lost', async () => {
  let code = '';
  vi.spyOn(sms, 'send').mockImplementation((_world, _phone, text) => {
    code = text;
  });
  await expect
    .poll(() => player.run(() => game.PlayerModule.Ins.hasBindPhoneQualification), { timeout: TIMEOUT })
    .toBe(true);
  await open('PlayerInfoPanel');
  await player.tap('playerInfoPanel/btn_bindPhone');
  await type('bindPhonePanel/et_name', 'Anna');
  await type('bindPhonePanel/et_phone', '138 0013 8000');
  await player.tap('bindPhonePanel/btn_sendCode');
  await expect.poll(() => code).not.toBe('');
  await type('bindPhonePanel/et_code', code === '000000' ? '111111' : '000000');
  await player.tap('bindPhonePanel/btn_bind');
  await player.waitForText('验证码错误');
  // The service has bound it, but its answer gets lost.
  await player.page.route(/action=mobile_bind/, async (route) => {
    await fetch(route.request().url());
    await route.abort();
  });
  // As copied from the message.
  await type('bindPhonePanel/et_code', ` ${code}`);
  await player.tap('bindPhonePanel/btn_bind');
  await player.waitForText('客服QQ：10000', TIMEOUT);
  await player.savePicture('player-bound');
  await expectSync({ bindPhoneNum: '13800138000' });
});

it('settings outlive a reload', async () => {
  const settings = () =>
    player.run(() => {
      const { bgmEnable, soundEnable, powerSaveIdleTime } = game.SettingModule.Ins;
      return [bgmEnable, soundEnable, powerSaveIdleTime];
    });
  await open('SettingPanel');
  await player.tap('settingPanel/gp_music');
  await player.tap('settingPanel/toggleContainer2');
  await expect.poll(settings).toEqual([false, true, 1800]);
  await player.page.reload();
  await player.page.waitForSelector('html[data-ready]', { state: 'attached', timeout: TIMEOUT });
  await player.find('hangupView/playerName', TIMEOUT);
  expect(await settings()).toEqual([false, true, 1800]);
  await open('SettingPanel');
  await player.find('settingPanel/gp_music');
  await player.savePicture('player-settings');
});
