/** The rate of nearly all sound hardware. */
const SAMPLE_RATE = 48_000;

/** The samples of a sound file; nothing where there is no sound. It needs no speakers, so it works before a touch. */
export async function decodeSound(content: ArrayBuffer): Promise<AudioBuffer | undefined> {
  if (typeof OfflineAudioContext === 'undefined') return undefined;
  // Decoding takes the content away from whoever gave it.
  return new OfflineAudioContext(1, 1, SAMPLE_RATE).decodeAudioData(content.slice(0));
}
