import { ActView88 } from './ActView88';

/** Bazaar: the Diamonds shop with tabs in its head. The window's bar shows what it takes, so the page doesn't. */
export class ActView122 extends ActView88 {
  protected override showToken(): void {}
}
