import { LogMgr } from '#runtime/LogMgr';
import type { AudioClip } from '../assets/AudioClip';
import { Voice } from './Voice';

/** Stands for "no sound" among the ids. */
export const NO_SOUND = -1;

/** What browsers take for the player's consent to sound. */
const TOUCHES = ['pointerup', 'touchend', 'keydown'] as const;

/**
 * Plays clips. Browsers allow no sound before the first touch: music waits for it, single sounds pass unheard. All
 * else goes its way, also where there is no sound at all.
 */
export class AudioEngine {
  private readonly voices = new Map<number, Voice>();
  private lastId = 0;
  private context: AudioContext | undefined;

  constructor() {
    if (typeof AudioContext === 'undefined') return;
    // Calls and other apps can take the sound away at any time, and a touch brings it back.
    for (const touch of TOUCHES)
      addEventListener(touch, () => this.unlock(), { capture: true, passive: true });
  }

  /** Answers the id of this playing. A higher rate is a higher pitch. */
  play(clip: AudioClip, loop: boolean, volume: number, rate = 1): number {
    const id = ++this.lastId;
    const voice = new Voice(clip, loop, volume, rate);
    this.voices.set(id, voice);
    voice.onFinish = () => this.voices.delete(id);
    voice.play(this.output);
    return id;
  }

  /** Runs when the sound has ended by itself. */
  setFinishCallback(id: number, callback: () => void): void {
    const voice = this.voices.get(id);
    if (!voice) return;
    voice.onFinish = () => {
      this.voices.delete(id);
      callback();
    };
  }

  setVolume(id: number, volume: number): void {
    const voice = this.voices.get(id);
    if (voice) voice.volume = volume;
  }

  pause(id: number): void {
    this.voices.get(id)?.pause();
  }

  resume(id: number): void {
    this.voices.get(id)?.play(this.output);
  }

  stop(id: number): void {
    this.voices.get(id)?.pause();
    this.voices.delete(id);
  }

  private get output(): AudioContext | undefined {
    return this.context?.state === 'running' ? this.context : undefined;
  }

  private unlock(): void {
    if (this.output) return;
    try {
      this.context ??= this.open();
      void this.context.resume();
    } catch (error) {
      LogMgr.logWarning('The device gives no sound', error);
    }
  }

  private open(): AudioContext {
    const context = new AudioContext();
    context.onstatechange = () => {
      if (context.state === 'running') for (const voice of this.voices.values()) voice.unlock(context);
    };
    return context;
  }
}

export const audioEngine = new AudioEngine();
