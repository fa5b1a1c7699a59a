/** Picture names of a guild's flag: `icon` is the background, `avatar` the emblem. */
export interface Flag {
  readonly icon?: string;
  readonly avatar?: string;
}

/** Flag of guilds that haven't chosen one. */
const DEFAULT_FLAG = { icon: 'gonghui_img_tuan1', avatar: 'gonghui_img_qizi1' };

const pictureOf = (name: string) => `guild/ui/guild/${name}`;

/** Picture paths of a flag, empty without a guild. */
export function flagPictures(flag: Flag | undefined): { ground: string; emblem: string } {
  if (!flag) return { ground: '', emblem: '' };
  return {
    ground: pictureOf(flag.icon || DEFAULT_FLAG.icon),
    emblem: pictureOf(flag.avatar || DEFAULT_FLAG.avatar),
  };
}
