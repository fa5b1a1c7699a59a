import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { PlayerModule } from '#module/player/PlayerModule';
import type { SettingModule } from '#module/setting/SettingModule';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { switches } from '#server/channel';
import { own as adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { beforeLogin } from '#server/game/loginInfo';
import type { Player as ServerPlayer } from '#server/game/Player';
import { sms } from '#server/http/Phones';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

declare const game: {
  UIMgr: typeof UIMgr;
  PlayerModule: typeof PlayerModule;
  SettingModule: typeof SettingModule;
};

const [FOX, ROSETTE] = [30000701, 30000721];

let host: GameHost;
let player: Player;
let served: ServerPlayer;

beforeAll(async () => {
  Object.assign(switches, { BindPhone: 1, BindPhoneKefu: '10000' });
  host = await GameHost.start();
  beforeLogin((newcomer) => {
    served = newcomer;
    if (adventureOf(newcomer).record) return;
    Object.assign(adventureOf(newcomer), { section: 30, record: 29, claimed: 29 });
    give(newcomer, [
      [EntityType.EEntityTypeItem, FOX, 1],
      [EntityType.EEntityTypeItem, ROSETTE, 1],
    ]);
  });
  player = await host.enter({ touch: true });
  await player.tap('announcementPanel/btn_close', PATIENCE);
});
afterAll(async () => {
  await player.leave();
  await host.close();
});
beforeEach(() => player.run(() => game.UIMgr.Ins.closeByLayerType(0)));

const known = () =>
  player.run(() => {
    const { name = '', avatar = '', frame = '', bindPhoneNum = '' } = game.PlayerModule.Ins.playerInfo ?? {};
    return { name, avatar, frame, bindPhoneNum };
  });
const open = (name: string) => player.run((view) => game.UIMgr.Ins.open(view, 0), name);
const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

/** Client and server both say so. */
async function agree(wanted: Partial<Awaited<ReturnType<typeof known>>>): Promise<void> {
  await expect.poll(known, { timeout: PATIENCE }).toMatchObject(wanted);
  const { name, avatar, frame } = served.role;
  expect(await known()).toMatchObject({ name, avatar, frame });
}

/** Types into a field, in place of what it holds. */
async function type(path: string, text: string): Promise<void> {
  await player.tap(path);
  await player.page.keyboard.press('ControlOrMeta+A');
  if (text) await player.page.keyboard.type(text);
  else await player.page.keyboard.press('Delete');
}

it('the head opens the own card, which leads to a new name; bad ones are refused with a word', async () => {
  await player.tap('hangupView/playerHead', PATIENCE);
  await player.find('playerInfoPanel/btn_changeName');
  await player.keep('player-own');
  await player.tap('playerInfoPanel/btn_changeName');
  const field = 'ModifyRoleNameSkin/ed_input';
  for (const [name, words] of [
    ['', '请输入角色名字'],
    ['a b', '不能包含特殊字符'],
    ['Annabellissima', '名字最多12个字'],
    [served.role.name, '该名称已存在'],
  ]) {
    await type(field, name);
    await player.tap('ModifyRoleNameSkin/btn_comfirm2');
    await player.read(words);
  }
  await type(field, 'GameMaster');
  await player.tap('ModifyRoleNameSkin/btn_comfirm2');
  await player.read('存在敏感词汇，修改失败');
  expect(served.role.isNamed).toBe(false);

  await player.tap('playerInfoPanel/btn_changeName');
  await type(field, 'Anna7');
  host.server.faults.plan('drop');
  await player.tap('ModifyRoleNameSkin/btn_comfirm2');
  await expect.poll(() => isOpen('ChangeRoleNamePanel')).toBe(false);
  await player.tap('playerInfoPanel/btn_changeName', PATIENCE);
  await type(field, 'Anna8');
  await player.tap('ModifyRoleNameSkin/btn_comfirm2');
  await agree({ name: 'Anna8' });
});

it('picture and frame are worn as they are chosen', async () => {
  await open('ModifyAvatarPanel');
  await player.find('ModifyAvatarSkin/btn_ope');
  const tabs = await player.texts();
  const tap = async (words: string) => {
    const tab = tabs.find(({ text }) => text === words);
    if (!tab) throw new Error(`No tab says "${words}"`);
    await player.page.touchscreen.tap(tab.x + tab.width / 2, tab.y + tab.height / 2);
  };
  /** One of the first row. */
  const choose = async (place: number) => {
    const { x, y } = await player.find('ModifyAvatarSkin/list_heads');
    await player.page.touchscreen.tap(x + 64 + 124 * place, y + 64);
  };
  await tap('特殊头像');
  await player.page.waitForTimeout(500);
  await choose(0);
  await player.read('头像·狐狸');
  await player.tap('ModifyAvatarSkin/btn_ope');
  await agree({ avatar: 'shuzhi/fox' });

  await open('ModifyAvatarPanel');
  await player.find('ModifyAvatarSkin/btn_ope');
  await tap('头像框');
  await player.read('默认');
  // The plain one stands first.
  await choose(1);
  await player.read('头像框·勋章');
  await player.keep('player-frame');
  await player.tap('ModifyAvatarSkin/btn_ope');
  await agree({ frame: String(ROSETTE) });
});

it("another player's card shows his team, and leads to a fight", async () => {
  await player.run(() => game.UIMgr.Ins.open('OtherPlayerInfoPanel', 0, { playerId: 7 }));
  await expect
    .poll(async () => (await player.texts()).filter(({ name, text }) => name === 'heroName' && text).length)
    .toBeGreaterThan(1);
  await player.keep('player-other');
  await player.tap('otherPlayerInfoPanel/btn_fight');
  await expect.poll(() => isOpen('BattlePVPView'), { timeout: PATIENCE }).toBe(true);
  await player.run(() => game.UIMgr.Ins.close('BattlePVPView'));
});

it('a phone is bound with the code that was sent to it', async () => {
  let code = '';
  vi.spyOn(sms, 'send').mockImplementation((_world, _phone, text) => {
    code = text;
  });
  await expect
    .poll(() => player.run(() => game.PlayerModule.Ins.hasBindPhoneQualification), { timeout: PATIENCE })
    .toBe(true);
  await open('PlayerInfoPanel');
  await player.tap('playerInfoPanel/btn_bindPhone');
  await type('bindPhonePanel/et_name', 'Anna');
  await type('bindPhonePanel/et_phone', '13800138000');
  await player.tap('bindPhonePanel/btn_sendCode');
  await expect.poll(() => code).not.toBe('');
  await type('bindPhonePanel/et_code', code === '000000' ? '111111' : '000000');
  await player.tap('bindPhonePanel/btn_bind');
  await player.read('验证码错误');
  await type('bindPhonePanel/et_code', code);
  await player.tap('bindPhonePanel/btn_bind');
  await player.read('客服QQ：10000');
  await agree({ bindPhoneNum: '13800138000' });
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
  await player.page.waitForSelector('html[data-ready]', { state: 'attached', timeout: PATIENCE });
  await player.find('hangupView/playerName', PATIENCE);
  expect(await settings()).toEqual([false, true, 1800]);
  await open('SettingPanel');
  await player.find('settingPanel/gp_music');
  await player.keep('player-settings');
  // A request that was lost on purpose is told of.
  expect(player.errors.filter((error) => !error.includes('舍弃对象'))).toEqual([]);
});
