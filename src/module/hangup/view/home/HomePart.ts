import { SubView } from '#framework/view/base/SubView';

/** A part of the adventure screen, which handles events while the screen is open. */
export class HomePart extends SubView {
  open(): void {
    this.addEvents();
  }

  close(): void {
    this.removeEvents();
    this.hearing.end();
  }
}
