import { AudioClip } from '#engine/assets/AudioClip';
import { audioEngine, NO_SOUND } from '#engine/audio/AudioEngine';
import { type Tween, tween } from '#engine/motion/Tween';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { RefClass } from '#runtime/ClassUtils';
import { Listener } from '#runtime/Listener';
import { Mathf } from '#runtime/Mathf';
import { PoolMgr } from '#runtime/PoolMgr';
import { RandomUtils } from '#runtime/RandomUtils';
import { AudioEventType } from './AudioEventType';

/** Maximum seconds of a fade. */
export const MAX_FADE_TIME = 10;

/** Sounds shorter than this many seconds vary in pitch, as hits and clicks repeat too often to sound alike. */
const VARIED_DURATION = 0.3;
/** Maximum deviation of their playback rate from 1. */
const MAX_DETUNE = 0.04;

/** One playing sound: loads its clip, fades in and out, and sends an event at its end. Instances are pooled. */
@RefClass
export class AudioPlayer extends Listener<Record<AudioEventType, []>> {
  private _path = '';
  private loop = false;
  private playing = false;
  private audioId = NO_SOUND;
  private readonly clip = new AssetSlot<AudioClip>();
  private _volume = 1;
  private fadeTime = 0;
  /** Volume at this moment; a fade moves it towards `volume`. */
  private currentVolume = 1;
  private fade: Tween | undefined;

  get path(): string {
    return this._path;
  }

  get isPlaying(): boolean {
    return this.playing;
  }

  get volume(): number {
    return this._volume;
  }
  set volume(value: number) {
    this._volume = value;
    if (this.audioId === NO_SOUND) return;
    this.stopFade();
    this.fadeVolume = value;
  }

  /** Volume at this moment, for tweens: unlike `volume`, setting it doesn't stop a running fade. */
  get fadeVolume(): number {
    return this.currentVolume;
  }
  set fadeVolume(value: number) {
    this.currentVolume = value;
    if (this.audioId !== NO_SOUND) audioEngine.setVolume(this.audioId, value);
  }

  preload(path: string): void {
    this.stop();
    this.clip.clear();
    this._path = path;
    this.clip.load(path, AudioClip, (_error, clip) => this.onLoaded(clip));
  }

  playPath(path: string, volume?: number, loop?: boolean, fadeTime?: number): void {
    this.preload(path);
    this.play(volume, loop, fadeTime);
  }

  /** Plays at once, or as soon as the clip has arrived. */
  play(volume = 1, loop = true, fadeTime = 0): void {
    this.stop();
    this._volume = volume;
    this.loop = loop;
    this.fadeTime = Mathf.clamp(fadeTime, 0, MAX_FADE_TIME);
    this.playing = true;
    this.start();
  }

  stop(): void {
    const id = this.audioId;
    this.playing = false;
    this.audioId = NO_SOUND;
    if (id === NO_SOUND) return;
    audioEngine.setVolume(id, 0);
    audioEngine.stop(id);
  }

  /** Also holds back a sound whose clip hasn't arrived yet. */
  pause(): void {
    this.playing = false;
    audioEngine.pause(this.audioId);
  }

  resume(): void {
    if (this.playing) return;
    this.playing = true;
    if (this.audioId === NO_SOUND) this.start();
    else {
      audioEngine.resume(this.audioId);
      this.fadein();
    }
  }

  fadein(): void {
    if (this.audioId === NO_SOUND || !this.fadeTime) return;
    this.fadeVolume = 0;
    this.fadeTo(this._volume, this.fadeTime);
  }

  /** Fades out, then returns to the pool if `recover` is true. */
  fadeout(recover = true): void {
    const end = () => {
      if (recover) PoolMgr.recover(this);
    };
    if (this.audioId === NO_SOUND || !this.fadeTime) end();
    else this.fadeTo(0, this.fadeTime * this.currentVolume, end);
  }

  init(): void {}

  impl(): void {}

  recover(): void {
    this.stopFade();
    this.clearListeners();
    this.stop();
    this.clip.clear();
    this._path = '';
    this.loop = false;
  }

  private onLoaded(clip: AudioClip | null): void {
    if (!clip) {
      this.dispatchEvent(AudioEventType.LoadFailed);
      return;
    }
    if (this.playing) this.start();
    this.dispatchEvent(AudioEventType.LoadComplete);
  }

  private start(): void {
    const clip = this.clip.asset;
    if (!clip) return;
    this.stopFade();
    this.currentVolume = this._volume;
    const isVaried = !this.loop && clip.duration < VARIED_DURATION;
    const rate = isVaried ? RandomUtils.getRandomNumber(1 - MAX_DETUNE, 1 + MAX_DETUNE) : 1;
    this.audioId = audioEngine.play(clip, this.loop, this._volume, rate);
    if (!this.loop) audioEngine.setFinishCallback(this.audioId, () => this.onFinished());
    this.fadein();
  }

  private onFinished(): void {
    this.audioId = NO_SOUND;
    this.playing = false;
    this.dispatchEvent(AudioEventType.Finished);
  }

  private fadeTo(volume: number, seconds: number, done?: () => void): void {
    this.stopFade();
    this.fade = tween<AudioPlayer>(this)
      .to(seconds, { fadeVolume: volume })
      .call(() => {
        this.fade = undefined;
        done?.();
      })
      .start();
  }

  private stopFade(): void {
    this.fade?.stop();
    this.fade = undefined;
  }
}
