/** What a guild's flag is made of: the names of its ground and of its emblem. */
export interface Flag {
  readonly icon?: string;
  readonly avatar?: string;
}

/** Of guilds that have chosen none. */
const PLAIN = { icon: 'gonghui_img_tuan1', avatar: 'gonghui_img_qizi1' };

const pictureOf = (name: string) => `guild/ui/guild/${name}`;

/** The pictures of a flag; without a guild there are none. */
export function flagPictures(flag: Flag | undefined): { ground: string; emblem: string } {
  if (!flag) return { ground: '', emblem: '' };
  return {
    ground: pictureOf(flag.icon || PLAIN.icon),
    emblem: pictureOf(flag.avatar || PLAIN.avatar),
  };
}
