import type { AvatarLO } from '#config/table/heroes';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { RandomUtils } from '#runtime/RandomUtils';

/** Plays one of the voice lines of a hero's looks, by default a random one. Returns false if there is none. */
export function playTalk(look: AvatarLO | undefined, index = -1): boolean {
  const talks = [...(look?.talks ?? [])];
  const line = talks[index < 0 ? RandomUtils.getRandomInt(0, talks.length - 1) : index];
  if (line) AudioMgr.Ins.playVoice(line);
  return Boolean(line);
}
