import { GuildFlag } from '#component/guild/GuildFlag';
import { type NodeSpec, use } from '#engine/prefab/build';
import { at, type Place, picture } from '../kit';

/** Height of the flag and width of its emblem, relative to the flag's width. */
const [HEIGHT_RATIO, EMBLEM_RATIO] = [6 / 5, 0.56];

/** A guild's flag. Its `GuildFlag` takes the guild, or anything else with `icon` and `avatar`. */
export function guildFlag(name: string, width: number, place: Omit<Place, 'size'> = {}): NodeSpec {
  const size = [width, width * HEIGHT_RATIO] as const;
  return {
    name,
    ...at({ ...place, size }),
    parts: [use(GuildFlag)],
    children: [
      picture('avatarBgImg', '', { size }),
      picture('avatarIconImg', '', { size: [width * EMBLEM_RATIO, width * EMBLEM_RATIO], y: width * 0.04 }),
    ],
  };
}
