import { GuildFlag } from '#component/guild/GuildFlag';
import { type NodeSpec, use } from '#engine/prefab/build';
import { at, type Place, picture } from '../kit';

/** As high as it is wide, and how wide the emblem is on it. */
const [FORM, EMBLEM] = [6 / 5, 0.56];

/** A guild's flag. Its `GuildFlag` takes the guild, or anything else with `icon` and `avatar`. */
export function guildFlag(name: string, width: number, place: Omit<Place, 'size'> = {}): NodeSpec {
  const size = [width, width * FORM] as const;
  return {
    name,
    ...at({ ...place, size }),
    parts: [use(GuildFlag)],
    children: [
      picture('avatarBgImg', '', { size }),
      picture('avatarIconImg', '', { size: [width * EMBLEM, width * EMBLEM], y: width * 0.04 }),
    ],
  };
}
