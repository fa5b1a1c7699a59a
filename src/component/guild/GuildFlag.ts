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
    this.ui.avatarBgImg.source = ground;
    this.ui.avatarIconImg.source = emblem;
  }
}
