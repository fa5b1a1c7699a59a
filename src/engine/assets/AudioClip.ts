import { Asset } from './Asset';

/** A decoded sound. Without samples it is silent and ends at once. */
export class AudioClip extends Asset {
  constructor(readonly samples?: AudioBuffer) {
    super();
  }

  /** In seconds. */
  get duration(): number {
    return this.samples?.duration ?? 0;
  }

  /** Number of samples per channel. */
  get sampleCount(): number {
    return this.samples?.length ?? 0;
  }

  get channelCount(): number {
    return this.samples?.numberOfChannels ?? 0;
  }
}
