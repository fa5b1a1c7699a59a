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
    drawFlag(value, this.ui.avatarBgImg, this.ui.avatarIconImg);
  }
}

/** Leaves the sprites empty while their pictures load: another guild's flag would stand beside the name. */
export function drawFlag(flag: Flag | undefined, background: GameSprite, emblem: GameSprite): void {
  const pictures = flagPictures(flag);
  replacePicture(background, pictures.ground);
  replacePicture(emblem, pictures.emblem);
}

function replacePicture(sprite: GameSprite, path: string): void {
  if (path !== sprite.source) sprite.spriteFrame = undefined;
  sprite.source = path;
}
