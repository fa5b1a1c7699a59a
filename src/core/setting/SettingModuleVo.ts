import { LanguageType } from '#core/constant/LanguageType';
import { List } from '#runtime/List';
import { StreamMgr } from '#runtime/StreamMgr';

/** An account without a platform. The password is random; accounts of old records have none. */
export class AccountVo {
  name = '';
  password = '';
  /** The player whom it played last: the account's own name is random, too. */
  playerName = '';
}

/** The settings of the device, shared by all its accounts. */
export class SettingModuleVo {
  bgmEnable = true;
  soundEnable = true;
  bgmVolume = 1;
  voiceVolume = 1;
  soundVolume = 0.7;
  shakeEnable = true;
  language = LanguageType.Chinese;
  /** The host's language at the last start. If it has changed since, it replaces the player's choice. */
  hostLanguage = LanguageType.Chinese;
  /** Accounts used on this device, the most recent first. */
  userStore = new List<string>();
  passwords = new List<AccountVo>();
  /** Seconds until the power-save screen. */
  powerSaveIdleTime = 600;
}

StreamMgr.register(AccountVo);
StreamMgr.register(SettingModuleVo, { userStore: 'string', passwords: AccountVo });
