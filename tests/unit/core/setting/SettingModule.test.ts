import { beforeEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { LanguageType } from '#core/constant/LanguageType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModuleEventType as SettingEvent, SettingModule } from '#core/setting/SettingModule';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { storage } from '#engine/host/storage';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';

const storageIn = (entries: Map<string, string>) => ({
  getItem: (key: string) => entries.get(key),
  setItem: (key: string, text: string) => void entries.set(key, text),
  removeItem: (key: string) => void entries.delete(key),
});
/** The device's own storage. */
const stored = new Map<string, string>();
vi.stubGlobal('localStorage', storageIn(stored));

/** Loads the settings as after a restart of the client. */
function restart(): SettingModule {
  forgetSingles();
  SettingModule.Ins.loadCacheData();
  return SettingModule.Ins;
}

beforeEach(() => {
  vi.spyOn(LogMgr, 'logWarning').mockReturnValue();
  stored.clear();
});

it('starts with the defaults, without storing them', () => {
  const save = vi.spyOn(UserCacheMgr.prototype, 'saveGlobalData');
  expect(restart()).toMatchObject({
    bgmEnable: true,
    soundEnable: true,
    shakeEnable: true,
    bgmVolume: 1,
    voiceVolume: 1,
    soundVolume: 0.7,
    language: LanguageType.Chinese,
    powerSaveIdleTime: 600,
  });
  expect(save).not.toHaveBeenCalled();
  save.mockRestore();
});

it.each([
  ['bgmEnable', false, SettingEvent.BgmEnableUpdate, 'bgmEnabled'],
  ['soundEnable', false, SettingEvent.SoundEnableUpdate, 'soundEnabled'],
  ['bgmVolume', 0.3, SettingEvent.BgmVolumeUpdate, 'bgmVolume'],
  ['voiceVolume', 0.3, SettingEvent.VoiceVolumeUpdate, 'voiceVolume'],
  ['soundVolume', 0.3, SettingEvent.SoundEnableUpdate, 'soundVolume'],
  ['shakeEnable', false, SettingEvent.ShakeUpdate, undefined],
  ['language', LanguageType.English, SettingEvent.LanguageUpdate, undefined],
  ['powerSaveIdleTime', Number.MAX_SAFE_INTEGER, SettingEvent.PowerSaveIdleTimeUpdate, undefined],
] as const)(
  'a change of %s triggers one event, takes effect, and is there at the next start',
  (key, value, event, sound) => {
    const settings = restart();
    const listener = vi.fn();
    settings.addListener(event, listener);
    Object.assign(settings, { [key]: value });
    Object.assign(settings, { [key]: value });
    expect(listener).toHaveBeenCalledOnce();
    if (sound) expect(AudioMgr.Ins[sound]).toBe(value);
    expect(restart()[key]).toBe(value);
  },
);

it('starts in the host’s language, and keeps the player’s choice until the host’s language changes', () => {
  const { Chinese, English } = LanguageType;
  const start = (host: LanguageType, chosen?: LanguageType) => {
    const settings = restart();
    AgentConfig.Ins.language = host;
    settings.loadCacheData();
    const { language } = settings;
    settings.bgmVolume = settings.bgmVolume / 2;
    if (chosen) settings.language = chosen;
    return language;
  };
  const languages = [start(English), start(English, Chinese), start(English), start(Chinese), start(English)];
  expect(languages).toEqual([English, English, Chinese, Chinese, English]);
});

it('lists each account once, the last one used first', () => {
  const settings = restart();
  for (const name of ['a', 'b', undefined, 'a']) settings.addAccountRecord(name);
  expect([...restart().userStore]).toEqual(['a', 'b']);
});

it('two pages open at the same time keep the accounts of both', () => {
  const first = restart();
  const second = restart();
  first.setPassword('a', 'pass a');
  first.addAccountRecord('a');
  second.setPassword('b', 'pass b');
  second.addAccountRecord('b');
  // A change of the volume keeps the order of the accounts.
  first.bgmVolume = 0.2;
  const next = restart();
  expect([...next.userStore]).toEqual(['b', 'a']);
  expect(['a', 'b'].map((name) => next.getPassword(name))).toEqual(['pass a', 'pass b']);
});

it('a login or a change of the volume in one page keeps the language that was chosen in another', () => {
  const first = restart();
  first.addAccountRecord('a');
  restart().language = LanguageType.English;
  first.addAccountRecord('a');
  first.bgmVolume = 0.2;
  expect(restart()).toMatchObject({ language: LanguageType.English, bgmVolume: 0.2 });
});

it('a tab stays with its own account, also when it reloads, and a new one takes the last of the device', () => {
  const tabs = [1, 2, 3].map(() => storageIn(new Map()));
  const open = (tab: object) => {
    vi.stubGlobal('sessionStorage', tab);
    return restart();
  };
  open(tabs[0]).addAccountRecord('a');
  open(tabs[1]).addAccountRecord('b');
  expect(tabs.map((tab) => open(tab).lastAccount)).toEqual(['a', 'b', 'b']);
  // The browser's data may have been deleted since.
  stored.clear();
  expect(open(tabs[0]).lastAccount).toBe('');
});

it('keeps the readable part of a damaged record', () => {
  const fields =
    '"userStore":{"$":"@list","v":["a",7]},"passwords":{"$":"@list","v":[null]},"bgmVolume":"loud"';
  const key = UserCacheMgr.Ins.getGlobalKey('SettingModule');
  stored.set(key, `{"$":"SettingModuleVo","v":{${fields}}}`);
  const settings = restart();
  expect([[...settings.userStore], settings.getPassword('a'), settings.bgmVolume]).toEqual([['a'], 'a', 1]);
  expect([...restart().userStore]).toEqual(['a']);
});

it("tells the player once that the device won't remember the account", () => {
  const show = vi.spyOn(PopMgr.prototype, 'show').mockReturnValue();
  const settings = restart();
  settings.addAccountRecord('a');
  expect(show).not.toHaveBeenCalled();
  vi.spyOn(storage, 'setItem').mockReturnValue(false);
  settings.addAccountRecord('b');
  settings.addAccountRecord('b');
  expect(show).toHaveBeenCalledOnce();
  vi.restoreAllMocks();
});

it('vibrates only in the game, and only if the setting allows it', () => {
  const settings = restart();
  const vibrate = vi.spyOn(SDKMgr.Ins.sdk, 'vibrateShort').mockReturnValue();
  const count = () => {
    AudioMgr.Ins.vibrateShort();
    return vibrate.mock.calls.length;
  };
  const counts = [count()];
  settings.onEnterGame();
  counts.push(count());
  settings.shakeEnable = false;
  counts.push(count());
  settings.shakeEnable = true;
  settings.hearing.end();
  counts.push(count());
  expect(counts).toEqual([0, 1, 1, 1]);
});
