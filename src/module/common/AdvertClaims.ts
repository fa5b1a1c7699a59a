import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';

interface Claim {
  readonly key: number;
  /** The server's count before the claim. */
  readonly count: number;
  isLost: boolean;
}

/**
 * Claims the rewards of watched advertisements. If the answer to a claim is lost, the claim is repeated, unless the
 * server has counted it. The device keeps unanswered claims, as the player may have to log in again, or close the game.
 */
export class AdvertClaims {
  /** Claims without an answer. */
  private open: readonly Claim[] = [];

  /**
   * `name` is the key under which the device keeps the claims. `key` tells what an advertisement was watched for.
   * `countOf` returns the last known number or time of the server's rewards for it, which each reward raises.
   */
  constructor(
    private readonly name: string,
    private readonly send: (key: number, args: unknown[]) => void,
    private readonly countOf: (key: number) => number,
  ) {}

  /** To be called when the player enters the game, before the server's counts are known. */
  begin(): void {
    const unanswered = UserCacheMgr.Ins.getData<unknown>(this.name);
    const claims: readonly Claim[] = Array.isArray(unanswered) ? unanswered : [];
    this.open = claims.map(({ key, count }) => ({ key, count, isLost: true }));
  }

  /** Whether the server hasn't paid yet for an advertisement that was watched. */
  isOpen(key = 0): boolean {
    return this.open.some((claim) => claim.key === key);
  }

  claim(key = 0): void {
    const claim = { key, count: this.countOf(key), isLost: false };
    this.keep([...this.open, claim]);
    const end = () => this.remove([claim]);
    const waiter = new RequestWaiter(end, ({ reason }) => {
      if (reason === 'refused') end();
      else claim.isLost = true;
    });
    this.send(key, [waiter]);
  }

  /** To be called when the server has sent its present count. */
  onCounted(key = 0): void {
    const lost = this.open.filter((claim) => claim.key === key && claim.isLost);
    this.remove(lost);
    for (const { count } of lost) if (this.countOf(key) <= count) this.claim(key);
  }

  /** To be called when the player leaves the game. */
  clear(): void {
    this.open = [];
  }

  private remove(claims: readonly Claim[]): void {
    const left = this.open.filter((claim) => !claims.includes(claim));
    if (left.length < this.open.length) this.keep(left);
  }

  private keep(claims: readonly Claim[]): void {
    this.open = claims;
    UserCacheMgr.Ins.saveData(this.name, claims);
  }
}
