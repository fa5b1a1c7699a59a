import { AudioClip } from '#engine/assets/AudioClip';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { List } from '#runtime/List';
import { Listener } from '#runtime/Listener';
import { LoadUtils } from '#runtime/LoadUtils';
import { Mathf } from '#runtime/Mathf';
import { PoolMgr } from '#runtime/PoolMgr';
import { single } from '#runtime/single';
import { Timers } from '#runtime/Timers';
import { AudioEventType } from './AudioEventType';
import { AudioPlayer, MAX_FADE_TIME } from './AudioPlayer';

/** Seconds until music whose file didn't load is tried again. */
const RETRY_AFTER = 2;

export interface AudioSettings {
  bgmEnabled: boolean;
  soundEnabled: boolean;
  bgmVolume: number;
  soundVolume: number;
}

/**
 * Plays all audio: one looping piece of music, sounds that may overlap, and voices that replace one another. Before
 * `init` it is silent and only remembers which music was requested.
 */
export class AudioMgr extends Listener<Record<AudioEventType, []>> {
  static get Ins(): AudioMgr {
    return single(AudioMgr);
  }

  private musicRoot = '';
  private soundRoot = '';
  private voiceRoot = '';
  private curBgm = '';
  private _bgmVolume = 1;
  private _voiceVolume = 1;
  private _soundVolume = 1;
  private _bgmEnabled = true;
  /** Applies to sounds and voices. */
  private _soundEnabled = true;
  private fadeTime = 1.5;
  private readonly timers = new Timers(this);
  private isInit = false;
  private music: AudioPlayer | undefined;
  private readonly sounds = new List<AudioPlayer>();
  private readonly voices = new List<AudioPlayer>();

  init(musicRoot: string, soundRoot: string, settings: AudioSettings): void {
    this.isInit = true;
    if (musicRoot) this.musicRoot = LoadUtils.folderPathFilter(musicRoot);
    if (soundRoot) {
      this.soundRoot = LoadUtils.folderPathFilter(`${soundRoot}/common/`);
      this.voiceRoot = LoadUtils.folderPathFilter(`${soundRoot}/voices/`);
    }
    this.bgmEnabled = settings.bgmEnabled;
    this.soundEnabled = settings.soundEnabled;
    this.bgmVolume = settings.bgmVolume;
    this.soundVolume = settings.soundVolume;
  }

  get bgmVolume(): number {
    return this._bgmVolume;
  }
  set bgmVolume(value: number) {
    const volume = Mathf.clamp(value, 0, 1);
    if (volume === this._bgmVolume) return;
    this._bgmVolume = volume;
    if (this.music) this.music.volume = volume;
    this.dispatchEvent(AudioEventType.BgmVolumeUpdate);
  }

  get voiceVolume(): number {
    return this._voiceVolume;
  }
  set voiceVolume(value: number) {
    const volume = Mathf.clamp(value, 0, 1);
    if (volume === this._voiceVolume) return;
    this._voiceVolume = volume;
    for (const player of this.voices) player.volume = volume;
    this.dispatchEvent(AudioEventType.VoiceVolumeUpdate);
  }

  get soundVolume(): number {
    return this._soundVolume;
  }
  set soundVolume(value: number) {
    const volume = Mathf.clamp(value, 0, 1);
    if (volume === this._soundVolume) return;
    this._soundVolume = volume;
    for (const player of this.sounds) player.volume = volume;
    this.dispatchEvent(AudioEventType.SoundVolumeUpdate);
  }

  /** Seconds in which music fades in. */
  get dadeTime(): number {
    return this.fadeTime;
  }
  set dadeTime(value: number) {
    this.fadeTime = Mathf.clamp(value, 0, MAX_FADE_TIME);
  }

  get bgmEnabled(): boolean {
    return this._bgmEnabled;
  }
  set bgmEnabled(value: boolean) {
    if (value === this._bgmEnabled) return;
    this._bgmEnabled = value;
    if (value) this.resumeBgm();
    else this.pauseBgm();
    this.dispatchEvent(AudioEventType.BgmEnableUpdate);
  }

  get soundEnabled(): boolean {
    return this._soundEnabled;
  }
  set soundEnabled(value: boolean) {
    if (value === this._soundEnabled) return;
    this._soundEnabled = value;
    if (!value) this.stopSound();
    this.dispatchEvent(AudioEventType.SoundEnableupdate);
  }

  /** Number of sounds playing now. */
  get soundCount(): number {
    return this.sounds.length;
  }

  playBgm(name: string): void {
    this.curBgm = name;
    if (!this.isInit || !this._bgmEnabled) return;
    this.timers.end();
    const path = this.musicRoot + name;
    if (this.music?.path === path) {
      this.music.resume();
      return;
    }
    this.dropMusic();
    const player = PoolMgr.impl(AudioPlayer);
    this.music = player;
    player.addListener(AudioEventType.LoadFailed, this.onMusicFailed, this);
    player.playPath(path, this._bgmVolume, true, this.fadeTime);
  }

  /** Does nothing while `maxPlaying` sounds play, so that frequent sounds don't add up to noise. */
  playSound(name: string, maxPlaying = Number.POSITIVE_INFINITY): void {
    if (!this.isInit || !this._soundEnabled || this.sounds.length >= maxPlaying) return;
    this.playOnce(this.sounds, this.soundRoot + name, this._soundVolume);
  }

  /** Loads sounds ahead of use, so that none plays too late. */
  prepareSounds(names: readonly string[]): void {
    if (!this.isInit || !this._soundEnabled || !names.length) return;
    const paths = names.map((name) => this.soundRoot + name);
    ResourceManager.sInstance.preload(paths, AudioClip);
  }

  playVoice(name: string, stopOthers = true): void {
    if (!this.isInit || !this._soundEnabled) return;
    if (stopOthers) this.stopVoice();
    this.playOnce(this.voices, this.voiceRoot + name, this._voiceVolume);
  }

  stopBgm(): void {
    this.music?.stop();
  }

  /** Stops sounds and voices. */
  stopSound(): void {
    stopPlayers(this.sounds);
    this.stopVoice();
  }

  stopVoice(): void {
    stopPlayers(this.voices);
  }

  stopAll(): void {
    this.stopBgm();
    this.stopSound();
  }

  pauseBgm(): void {
    this.music?.pause();
  }

  /** Resumes the music that was requested last, even if music was switched off then. */
  resumeBgm(): void {
    if (!this._bgmEnabled) return;
    if (this.music && this.music.path === this.musicRoot + this.curBgm) {
      this.music.volume = this._bgmVolume;
      this.music.resume();
    } else if (this.curBgm) this.playBgm(this.curBgm);
  }

  pauseAll(): void {
    this.stopSound();
    this.pauseBgm();
  }

  resumeAll(): void {
    this.resumeBgm();
  }

  /** Only sends the event; its listener knows whether the player has switched vibration on. */
  vibrateShort(): void {
    this.dispatchEvent(AudioEventType.VibrateShort);
  }

  private playOnce(players: List<AudioPlayer>, path: string, volume: number): void {
    const player = PoolMgr.impl(AudioPlayer);
    const end = () => {
      if (players.remove(player)) PoolMgr.recover(player);
    };
    players.add(player);
    player.addListener(AudioEventType.Finished, end);
    player.addListener(AudioEventType.LoadFailed, end);
    player.playPath(path, volume, false);
  }

  private onMusicFailed(): void {
    this.timers.end();
    this.dropMusic();
    this.timers.after(RETRY_AFTER, () => this.playBgm(this.curBgm));
  }

  private dropMusic(): void {
    if (this.music) PoolMgr.recover(this.music);
    this.music = undefined;
  }
}

/** Removes them one at a time, because the end of a sound may start another. */
function stopPlayers(players: List<AudioPlayer>): void {
  for (let player = players.removeAt(0); player; player = players.removeAt(0)) PoolMgr.recover(player);
}
