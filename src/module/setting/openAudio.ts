import { SettingModule } from '#core/setting/SettingModule';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

/** Starts music and sounds with the volumes from the settings. */
export function openAudio(): void {
  const settings = SettingModule.Ins;
  AudioMgr.Ins.init(ResPathUtils.getBgmPath(''), ResPathUtils.getSoundPath(''), {
    bgmEnabled: settings.bgmEnable,
    soundEnabled: settings.soundEnable,
    bgmVolume: settings.bgmVolume,
    soundVolume: settings.soundVolume,
  });
}
