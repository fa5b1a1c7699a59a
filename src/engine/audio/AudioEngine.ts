import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import type { AudioClip } from '../assets/AudioClip';
import { Voice } from './Voice';

/** The id that stands for "no sound". */
export const NO_SOUND = -1;

/** Events after which browsers allow sound. */
const UNLOCK_EVENTS = ['pointerup', 'touchend', 'keydown'] as const;

/** Seconds of silence before the sound device is suspended. Taps and their sounds come in quick succession. */
const SUSPEND_DELAY = 3;
/** Seconds within which the sound device resumes, unless a call or another app holds it. */
const RESUME_TIMEOUT = 1;

/**
 * Plays clips. Browsers allow no sound before the first touch: music waits for it, single sounds pass unheard. Sounds
 * report their end in any case, also on hosts without sound.
 */
export class AudioEngine {
  private readonly voices = new Map<number, Voice>();
  private lastId = 0;
  private context: AudioContext | undefined;
  /** Whether a touch has unlocked sound, and no call or other app has taken it away since. */
  private isAllowed = false;
  /** Whether `sleep` has suspended the sound device. */
  private isAsleep = false;
  private isMuted = false;
  private sleepTimer = 0;

  constructor() {
    if (typeof AudioContext === 'undefined') return;
    // Calls and other apps can take the sound away at any time, and a touch brings it back.
    for (const touch of UNLOCK_EVENTS)
      addEventListener(touch, () => this.unlock(), { capture: true, passive: true });
  }

  /** While muted, single sounds run on unheard, and music waits until it is unmuted. */
  get muted(): boolean {
    return this.isMuted;
  }
  set muted(value: boolean) {
    if (value === this.isMuted) return;
    this.isMuted = value;
    if (value) {
      for (const voice of this.voices.values()) voice.lock();
      this.sleep();
    } else this.unlockVoices();
  }

  /** Plays a clip and returns the id of this playback. A higher rate is a higher pitch. */
  play(clip: AudioClip, loop: boolean, volume: number, rate = 1): number {
    const id = ++this.lastId;
    const voice = new Voice(clip, loop, volume, rate);
    this.voices.set(id, voice);
    voice.onFinish = () => this.drop(id);
    voice.play(this.wake());
    return id;
  }

  /** Runs when the sound has ended by itself. */
  setFinishCallback(id: number, callback: () => void): void {
    const voice = this.voices.get(id);
    if (!voice) return;
    voice.onFinish = () => {
      this.drop(id);
      callback();
    };
  }

  setVolume(id: number, volume: number): void {
    const voice = this.voices.get(id);
    if (voice) voice.volume = volume;
  }

  pause(id: number): void {
    this.voices.get(id)?.pause();
    this.sleepWhenSilent();
  }

  resume(id: number): void {
    this.voices.get(id)?.play(this.wake());
  }

  stop(id: number): void {
    this.voices.get(id)?.pause();
    this.drop(id);
  }

  private drop(id: number): void {
    this.voices.delete(id);
    this.sleepWhenSilent();
  }

  /**
   * The output for sounds, undefined while none can be heard. Resumes a suspended device; a sound that starts meanwhile
   * is heard a moment later, from its beginning.
   */
  private wake(): AudioContext | undefined {
    const { context } = this;
    if (!context || !this.isAllowed || this.isMuted) return undefined;
    if (this.isAsleep) {
      this.isAsleep = false;
      void context.resume();
      // Sounds would queue up in a device that stays suspended, and all play at the next touch.
      clock.after(RESUME_TIMEOUT, () => {
        if (!this.isAsleep && context.state !== 'running') this.isAllowed = false;
      });
    }
    return context;
  }

  private sleepWhenSilent(): void {
    clock.cancel(this.sleepTimer);
    if (!this.context || this.isAsleep) return;
    this.sleepTimer = clock.after(SUSPEND_DELAY, () => {
      if (![...this.voices.values()].some((voice) => voice.isHeard)) this.sleep();
    });
  }

  /** Suspends the device, which else wakes the processor hundreds of times a second, even in silence. */
  private sleep(): void {
    // Before the first touch the device isn't running.
    if (!this.context || !this.isAllowed || this.isAsleep) return;
    this.isAsleep = true;
    void this.context.suspend();
  }

  /** Opens or resumes the device. Runs at each touch, as a call or another app may have taken the sound away. */
  private unlock(): void {
    if (this.context && (this.isAsleep || this.context.state === 'running')) return;
    this.prepare();
    void this.context?.resume();
  }

  /** Opens the device before the first touch, which else would have to wait for it. */
  prepare(): void {
    if (typeof AudioContext === 'undefined') return;
    try {
      this.context ??= this.open();
    } catch (error) {
      LogMgr.logWarning('The device gives no sound', error);
    }
  }

  private open(): AudioContext {
    const context = new AudioContext();
    context.onstatechange = () => {
      if (this.isAsleep) return;
      this.isAllowed = context.state === 'running';
      if (!this.isAllowed) return;
      if (this.isMuted) this.sleep();
      else this.unlockVoices();
    };
    return context;
  }

  private unlockVoices(): void {
    const output = this.wake();
    if (output) for (const voice of this.voices.values()) voice.unlock(output);
    this.sleepWhenSilent();
  }
}

export const audioEngine = new AudioEngine();
