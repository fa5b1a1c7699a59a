import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { type Flag, flagPictures } from './flagPictures';

/** A guild's flag: its emblem on a background. */
export class GuildFlag extends BaseComponent {
  private readonly ui = this.parts({ avatarBgImg: GameSprite, avatarIconImg: GameSprite });
  private shown: Flag | undefined;

  get data(): Flag | undefined {
    return this.shown;
  }
  set data(value: Flag | undefined) {
    this.shown = value;
    const { ground, emblem } = flagPictures(value);
    replacePicture(this.ui.avatarBgImg, ground);
    replacePicture(this.ui.avatarIconImg, emblem);
  }
}

/** Leaves the sprite empty while the new picture loads: another guild's flag would stand beside the name. */
function replacePicture(sprite: GameSprite, path: string): void {
  if (path !== sprite.source) sprite.spriteFrame = undefined;
  sprite.source = path;
}
