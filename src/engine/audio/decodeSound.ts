/** The rate of nearly all sound hardware. */
const SAMPLE_RATE = 48_000;

/** Decodes a sound file; undefined on hosts without sound. It opens no output, so it works before the first touch. */
export async function decodeSound(content: ArrayBuffer): Promise<AudioBuffer | undefined> {
  if (typeof OfflineAudioContext === 'undefined') return undefined;
  // Decoding empties the buffer, which the caller may still need.
  return new OfflineAudioContext(1, 1, SAMPLE_RATE).decodeAudioData(content.slice(0));
}
