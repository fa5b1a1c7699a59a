/** Pixels between the field and the keyboard, so that a button beside the field shows as a whole. */
const MARGIN = 12;
/** Milliseconds until a closed keyboard has given its place back to the page. */
const CLOSING_TIME = 1000;

/** The page's size. A keyboard that only covers the page doesn't change it. */
const widthOfPage = () => document.documentElement.clientWidth;
const heightOfPage = () => document.documentElement.clientHeight;

/**
 * Keeps the game at its size while the player types. Some browsers make the page lower for their keyboard, and the whole
 * game would shrink to fit. Instead, it moves up until the field shows, as on phones whose keyboard covers the page.
 */
export class KeyboardRoom {
  private static last: KeyboardRoom | undefined;

  private readonly width = widthOfPage();
  private readonly height = heightOfPage();
  private readonly gameHeight: string;
  private shift = 0;
  private timer = 0;

  private constructor(private readonly game: HTMLElement) {
    this.gameHeight = `${game.clientHeight}px`;
    game.style.height = this.gameHeight;
    window.addEventListener('resize', this.onResize);
  }

  /** To be called when a field opens. `game`: the element that the canvas fills. */
  static around(game: HTMLElement): KeyboardRoom {
    if (KeyboardRoom.last?.isTurned) KeyboardRoom.last.end();
    const last = KeyboardRoom.last ?? new KeyboardRoom(game);
    KeyboardRoom.last = last;
    // The player may have gone on from another field, and the keyboard stays open.
    last.stopTimer();
    return last;
  }

  /** Moves the game so that the field stays above the keyboard. `bottom`: the field's lower edge on the page. */
  show(bottom: number): void {
    if (KeyboardRoom.last !== this || this.isTurned) return;
    const height = heightOfPage();
    const shift = height < this.height ? Math.max(0, Math.round(bottom + this.shift + MARGIN - height)) : 0;
    if (shift !== this.shift) this.move(shift);
  }

  /** To be called when the field closes. The game returns to its place once the keyboard has closed, too. */
  leave(): void {
    if (KeyboardRoom.last !== this) return;
    if (heightOfPage() >= this.height) this.end();
    else this.timer = window.setTimeout(() => this.end(), CLOSING_TIME);
  }

  /** Whether the phone lies on its side, or the window has another width. The game then fits the page. */
  private get isTurned(): boolean {
    return widthOfPage() !== this.width;
  }

  private move(shift: number): void {
    this.shift = shift;
    this.game.style.top = shift ? `${-shift}px` : '';
  }

  private readonly onResize = () => {
    const { isTurned } = this;
    const fits = isTurned || heightOfPage() >= this.height;
    if (this.timer && fits) {
      this.end();
      return;
    }
    // Turned back, the page may still be low, as the keyboard has stayed open.
    this.game.style.height = fits ? '' : this.gameHeight;
    if (isTurned) this.move(0);
  };

  private stopTimer(): void {
    clearTimeout(this.timer);
    this.timer = 0;
  }

  private end(): void {
    this.stopTimer();
    KeyboardRoom.last = undefined;
    window.removeEventListener('resize', this.onResize);
    this.game.style.height = '';
    this.move(0);
  }
}
