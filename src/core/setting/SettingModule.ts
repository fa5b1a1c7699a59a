import { AgentConfig } from '#core/agent/AgentConfig';
import type { LanguageType } from '#core/constant/LanguageType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { SafeStorage } from '#engine/host/SafeStorage';
import { AudioEventType } from '#extension/audio/AudioEventType';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import type { List } from '#runtime/List';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { AccountVo, SettingModuleVo } from './SettingModuleVo';

export enum SettingModuleEventType {
  BgmEnableUpdate = 1,
  SoundEnableUpdate = 2,
  BgmVolumeUpdate = 3,
  VoiceVolumeUpdate = 4,
  ShakeUpdate = 5,
  PowerSaveIdleTimeUpdate = 6,
  LanguageUpdate = 7,
}

/** Storage key of the tab's last account. */
const ACCOUNT_KEY = 'last-account';

/** The device's settings. Each change is saved, dispatched as an event and, if it concerns sound, applied at once. */
@MVCRegister
export class SettingModule extends BaseModule<Record<SettingModuleEventType, []>> {
  static get Ins(): SettingModule {
    return single(SettingModule);
  }

  override get moduleName(): string {
    return 'SettingModule';
  }

  private record = new SettingModuleVo();
  /** The browser keeps it until the tab closes, also when the page reloads. */
  private readonly session = new SafeStorage(() => globalThis.sessionStorage);
  /** The player has been told that this device can't save the account. */
  private hasWarned = false;

  override onLoad(): void {
    this.loadCacheData();
  }

  override onEnterGame(): void {
    this.hear(AudioMgr.Ins, AudioEventType.VibrateShort, this.onVibrate);
  }

  override loadCacheData(): void {
    this.record = this.readStored() ?? new SettingModuleVo();
    const hostLanguage = this.getDefaultLanguage();
    if (hostLanguage !== this.record.hostLanguage) {
      Object.assign(this.record, { hostLanguage, language: hostLanguage });
    }
    this.dispatchEvent(SettingModuleEventType.PowerSaveIdleTimeUpdate);
  }

  /** Returns whether the device could save the settings. */
  override saveCacheData(): boolean {
    this.mergeStoredAccounts();
    return this.write();
  }

  getDefaultLanguage(): LanguageType {
    return AgentConfig.Ins.language;
  }

  get bgmEnable(): boolean {
    return this.record.bgmEnable;
  }
  set bgmEnable(value: boolean) {
    if (this.change('bgmEnable', value, SettingModuleEventType.BgmEnableUpdate))
      AudioMgr.Ins.bgmEnabled = value;
  }

  get soundEnable(): boolean {
    return this.record.soundEnable;
  }
  set soundEnable(value: boolean) {
    if (this.change('soundEnable', value, SettingModuleEventType.SoundEnableUpdate))
      AudioMgr.Ins.soundEnabled = value;
  }

  get bgmVolume(): number {
    return this.record.bgmVolume;
  }
  set bgmVolume(value: number) {
    if (this.change('bgmVolume', value, SettingModuleEventType.BgmVolumeUpdate))
      AudioMgr.Ins.bgmVolume = value;
  }

  get voiceVolume(): number {
    return this.record.voiceVolume;
  }
  set voiceVolume(value: number) {
    if (this.change('voiceVolume', value, SettingModuleEventType.VoiceVolumeUpdate))
      AudioMgr.Ins.voiceVolume = value;
  }

  get soundVolume(): number {
    return this.record.soundVolume;
  }
  set soundVolume(value: number) {
    if (this.change('soundVolume', value, SettingModuleEventType.SoundEnableUpdate))
      AudioMgr.Ins.soundVolume = value;
  }

  get shakeEnable(): boolean {
    return this.record.shakeEnable;
  }
  set shakeEnable(value: boolean) {
    this.change('shakeEnable', value, SettingModuleEventType.ShakeUpdate);
  }

  get powerSaveIdleTime(): number {
    return this.record.powerSaveIdleTime;
  }
  set powerSaveIdleTime(value: number) {
    this.change('powerSaveIdleTime', value, SettingModuleEventType.PowerSaveIdleTimeUpdate);
  }

  get language(): LanguageType {
    return this.record.language;
  }
  set language(value: LanguageType) {
    this.change('language', value, SettingModuleEventType.LanguageUpdate);
  }

  /** Accounts used on this device, the most recent first. */
  get userStore(): List<string> {
    return this.record.userStore;
  }

  /** The account for the next login: the last one of this tab, as another tab may have used another one since. */
  get lastAccount(): string {
    const own = this.session.getItem(ACCOUNT_KEY) ?? '';
    return this.userStore.includes(own) ? own : (this.userStore.get(0) ?? '');
  }

  addAccountRecord(name: string | undefined): void {
    if (!name) return;
    this.session.setItem(ACCOUNT_KEY, name);
    this.mergeStoredAccounts();
    this.userStore.remove(name);
    this.userStore.insert(0, name);
    if (this.write() || this.hasWarned) return;
    this.hasWarned = true;
    PopMgr.Ins.show(i18n('本设备无法保存数据，不会记住该账号'));
  }

  /** Password of an account without a platform. Old records have none; the name serves as the password then. */
  getPassword(name: string): string {
    return this.record.passwords.find((account) => account.name === name)?.password || name;
  }

  setPassword(name: string, password: string): void {
    this.mergeStoredAccounts();
    const old = this.record.passwords.find((account) => account.name === name);
    const account = old ?? new AccountVo();
    Object.assign(account, { name, password });
    if (!old) this.record.passwords.add(account);
    this.write();
  }

  /** Name of the player whom an account without a platform played last; empty if the device doesn't know it. */
  getPlayerName(account: string): string {
    return this.record.passwords.find(({ name }) => name === account)?.playerName ?? '';
  }

  setPlayerName(account: string, playerName: string): void {
    this.mergeStoredAccounts();
    const record = this.record.passwords.find(({ name }) => name === account);
    if (!record || record.playerName === playerName) return;
    record.playerName = playerName;
    this.write();
  }

  private readStored(): SettingModuleVo | undefined {
    return UserCacheMgr.Ins.getGlobalData(this.moduleName, SettingModuleVo);
  }

  /** Adds the saved accounts to the record: another page of the game may have saved new ones. */
  private mergeStoredAccounts(): void {
    const stored = this.readStored();
    if (!stored) return;
    const { userStore, passwords } = this.record;
    this.record.userStore = stored.userStore.addAll(
      userStore.filter((name) => !stored.userStore.includes(name)),
    );
    const isNew = ({ name }: AccountVo) => !stored.passwords.some((account) => account.name === name);
    this.record.passwords = stored.passwords.addAll(passwords.filter(isNew));
  }

  /** Saves the accounts and the changed settings. All others stay as another page of the game may have saved them. */
  private write(changes: Partial<SettingModuleVo> = {}): boolean {
    const { userStore, passwords, hostLanguage } = this.record;
    const stored = this.readStored();
    const isUsable = stored?.hostLanguage === hostLanguage;
    const record = isUsable ? Object.assign(stored, { userStore, passwords }, changes) : this.record;
    return UserCacheMgr.Ins.saveGlobalData(this.moduleName, record);
  }

  private change<K extends keyof SettingModuleVo>(
    key: K,
    value: SettingModuleVo[K],
    event: SettingModuleEventType,
  ): boolean {
    if (this.record[key] === value) return false;
    this.record[key] = value;
    this.mergeStoredAccounts();
    this.write({ [key]: value });
    this.dispatchEvent(event);
    return true;
  }

  private onVibrate(): void {
    if (this.shakeEnable) SDKMgr.Ins.sdk.vibrateShort();
  }
}
