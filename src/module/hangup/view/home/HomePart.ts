import { SubView } from '#framework/view/base/SubView';

/** A part of the adventure screen. It listens while the screen is open, and is drawn again with it. */
export class HomePart extends SubView {
  open(): void {
    this.addEvents();
  }

  close(): void {
    this.removeEvents();
    this.hearing.end();
  }
}
