import { clock } from '#runtime/Clock';
import type { AudioClip } from '../assets/AudioClip';

/** One playback of a clip. It measures time by itself, so that it also ends where nothing can be heard. */
export class Voice {
  onFinish: (() => void) | undefined;
  private loudness: number;
  private source: AudioBufferSourceNode | undefined;
  private gain: GainNode | undefined;
  private isPlaying = false;
  /** Position in the clip at the last start, in seconds. */
  private offset = 0;
  /** Time of the last start, in milliseconds. */
  private startedAt = 0;
  private endTimer = 0;

  constructor(
    private readonly clip: AudioClip,
    private readonly loop: boolean,
    volume: number,
    /** Playback speed: 1.04 is a little higher, and shorter. */
    private readonly rate = 1,
  ) {
    this.loudness = volume;
  }

  set volume(value: number) {
    this.loudness = value;
    if (this.gain) this.gain.gain.value = value;
  }

  /** Starts, or goes on after a pause. Without an output it stays silent. */
  play(output: AudioContext | undefined): void {
    if (this.isPlaying) return;
    this.isPlaying = true;
    this.startedAt = clock.now();
    if (output) this.startSource(output);
    if (!this.loop)
      this.endTimer = clock.after((this.clip.duration - this.offset) / this.rate, () => this.onFinish?.());
  }

  /** Called when sound becomes possible. Music that was waiting starts; single sounds from before stay unheard. */
  unlock(output: AudioContext): void {
    if (this.isPlaying && this.loop && !this.source) this.startSource(output);
  }

  get isHeard(): boolean {
    return this.source !== undefined;
  }

  pause(): void {
    if (!this.isPlaying) return;
    this.isPlaying = false;
    clock.cancel(this.endTimer);
    this.saveOffset();
    this.silence();
  }

  /** Silences the playback. Music waits at its position until `unlock`; a single sound runs on unheard. */
  lock(): void {
    if (!this.isPlaying) return;
    if (this.loop) this.saveOffset();
    this.silence();
  }

  private saveOffset(): void {
    // Music without a source is still waiting to start.
    if (this.source || !this.loop) {
      // The device's clock may have been set back, and no sound starts before its beginning.
      this.offset += (Math.max(clock.now() - this.startedAt, 0) / 1000) * this.rate;
    }
    if (this.loop && this.clip.duration) this.offset %= this.clip.duration;
  }

  private silence(): void {
    this.source?.stop();
    this.source?.disconnect();
    this.gain?.disconnect();
    this.source = undefined;
    this.gain = undefined;
  }

  private startSource(output: AudioContext): void {
    const { samples } = this.clip;
    if (!samples) return;
    const source = output.createBufferSource();
    const gain = output.createGain();
    source.buffer = samples;
    source.loop = this.loop;
    if (this.rate !== 1) source.playbackRate.value = this.rate;
    gain.gain.value = this.loudness;
    source.connect(gain).connect(output.destination);
    source.start(0, this.offset);
    this.source = source;
    this.gain = gain;
    this.startedAt = clock.now();
  }
}
