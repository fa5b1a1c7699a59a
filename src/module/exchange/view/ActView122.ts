import { ActView88 } from './ActView88';

/** Bazaar: a shop whose currency shows in the window's resource bar, and not on the page. */
export class ActView122 extends ActView88 {
  protected override showToken(): void {}
}
