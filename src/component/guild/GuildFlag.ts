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
    this.draw();
  }

  override onLoad(): void {
    super.onLoad();
    this.draw();
  }

  private draw(): void {
    const { ui, shown } = this;
    // The parts are missing until the component has loaded.
    if (!ui.avatarBgImg) return;
    const { ground, emblem } = flagPictures(shown);
    ui.avatarBgImg.source = ground;
    ui.avatarIconImg.source = emblem;
  }
}
