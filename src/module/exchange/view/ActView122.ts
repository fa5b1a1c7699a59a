import { ActView88 } from './ActView88';

/** The bazaar. Its tabs stand in the head, and the window's bar shows what it takes. */
export class ActView122 extends ActView88 {
  protected override showToken(): void {}
}
