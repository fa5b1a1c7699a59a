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
  private shift = 0;
  private timer = 0;

  private constructor(private readonly game: HTMLElement) {
    game.style.height = `${game.clientHeight}px`;
    window.addEventListener('resize', this.onResize);
  }

  /** To be called when a field opens. `game`: the element that the canvas fills. */
  static around(game: HTMLElement): KeyboardRoom {
    const last = KeyboardRoom.last ?? new KeyboardRoom(game);
    KeyboardRoom.last = last;
    // The player may have gone on from another field, and the keyboard stays open.
    last.stopTimer();
    return last;
  }

  /** Moves the game so that the field stays above the keyboard. `bottom`: the field's lower edge on the page. */
  show(bottom: number): void {
    if (KeyboardRoom.last !== this) return;
    const height = heightOfPage();
    const shift = height < this.height ? Math.max(0, Math.round(bottom + this.shift + MARGIN - height)) : 0;
    if (shift === this.shift) return;
    this.shift = shift;
    this.game.style.top = `${-shift}px`;
  }

  /** To be called when the field closes. The game returns to its place once the keyboard has closed, too. */
  leave(): void {
    if (KeyboardRoom.last !== this) return;
    if (heightOfPage() >= this.height) this.end();
    else this.timer = window.setTimeout(() => this.end(), CLOSING_TIME);
  }

  private readonly onResize = () => {
    const isTurned = widthOfPage() !== this.width;
    if (isTurned || (this.timer && heightOfPage() >= this.height)) this.end();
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
    this.game.style.top = '';
  }
}
