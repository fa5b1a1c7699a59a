import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import type { AudioClip } from '../assets/AudioClip';
import { Voice } from './Voice';

/** Stands for "no sound" among the ids. */
export const NO_SOUND = -1;

/** What browsers take for the player's consent to sound. */
const TOUCHES = ['pointerup', 'touchend', 'keydown'] as const;

/** Milliseconds of silence before the sound device sleeps. Taps, and the sounds that they make, come in quick succession. */
const SILENCE = 3000;
/** It wakes up within this time, unless a call or another app holds it. */
const WAKING = 1000;

/**
 * Plays clips. Browsers allow no sound before the first touch: music waits for it, single sounds pass unheard. All
 * else goes its way, also where there is no sound at all.
 */
export class AudioEngine {
  private readonly voices = new Map<number, Voice>();
  private lastId = 0;
  private context: AudioContext | undefined;
  /** A touch has allowed sound, and nobody has taken it away since. */
  private isAllowed = false;
  /** We have put the device to sleep. */
  private isAsleep = false;
  private isMuted = false;
  private restTimer = 0;

  constructor() {
    if (typeof AudioContext === 'undefined') return;
    // Calls and other apps can take the sound away at any time, and a touch brings it back.
    for (const touch of TOUCHES)
      addEventListener(touch, () => this.unlock(), { capture: true, passive: true });
  }

  /** On while nobody listens: whatever plays only keeps its time, and music goes on afterwards. */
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

  /** Answers the id of this playing. A higher rate is a higher pitch. */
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
    this.restLater();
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
    this.restLater();
  }

  /** Where sound can go. What starts while the device still wakes up is heard a moment later, from its beginning. */
  private wake(): AudioContext | undefined {
    const { context } = this;
    if (!context || !this.isAllowed || this.isMuted) return undefined;
    if (this.isAsleep) {
      this.isAsleep = false;
      void context.resume();
      // Sounds would gather, and come all at once with the next touch.
      clock.after(WAKING, () => {
        if (!this.isAsleep && context.state !== 'running') this.isAllowed = false;
      });
    }
    return context;
  }

  private restLater(): void {
    clock.cancel(this.restTimer);
    if (!this.context || this.isAsleep) return;
    this.restTimer = clock.after(SILENCE, () => {
      if (![...this.voices.values()].some((voice) => voice.isHeard)) this.sleep();
    });
  }

  /** Awake, the device wakes the processor hundreds of times a second, also when it plays nothing. */
  private sleep(): void {
    // What nobody has allowed yet doesn't run.
    if (!this.context || !this.isAllowed || this.isAsleep) return;
    this.isAsleep = true;
    void this.context.suspend();
  }

  /** At each touch: a call or another app may have taken the sound away. */
  private unlock(): void {
    if (this.context && (this.isAsleep || this.context.state === 'running')) return;
    try {
      this.context ??= this.open();
      void this.context.resume();
    } catch (error) {
      LogMgr.logWarning('The device gives no sound', error);
    }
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
    this.restLater();
  }
}

export const audioEngine = new AudioEngine();
