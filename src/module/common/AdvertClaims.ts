import { RequestWaiter } from '#extension/socket/RequestWaiter';

interface LostClaim {
  readonly key: number;
  /** The server's count before the claim. */
  readonly count: number;
}

/**
 * Claims the rewards of watched advertisements. If the answer to a claim is lost, the claim is repeated, unless the
 * server has counted it.
 */
export class AdvertClaims {
  private lost: readonly LostClaim[] = [];

  /**
   * `key` tells what an advertisement was watched for. `countOf` returns the last known number or time of the server's
   * rewards for it, which each reward raises.
   */
  constructor(
    private readonly send: (key: number, args: unknown[]) => void,
    private readonly countOf: (key: number) => number,
  ) {}

  claim(key = 0): void {
    const count = this.countOf(key);
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason !== 'refused') this.lost = [...this.lost, { key, count }];
    });
    this.send(key, [waiter]);
  }

  /** To be called when the server has sent its present count. */
  onCounted(key = 0): void {
    const due = this.lost.filter((claim) => claim.key === key && this.countOf(key) <= claim.count);
    this.lost = this.lost.filter((claim) => claim.key !== key);
    for (const _ of due) this.claim(key);
  }

  clear(): void {
    this.lost = [];
  }
}
