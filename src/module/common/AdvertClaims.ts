import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';

interface LostClaim {
  readonly key: number;
  /** The server's count before the claim. */
  readonly count: number;
}
interface Claim extends LostClaim {
  isLost: boolean;
}

/**
 * Claims the rewards of watched advertisements. If the answer to a claim is lost, the claim is repeated, unless the
 * server has counted it. The device keeps lost claims until the end of the day, as the player may have to log in again.
 */
export class AdvertClaims {
  /** Claims without an answer. */
  private open: readonly Claim[] = [];

  /**
   * `name` is the key under which the device keeps lost claims. `key` tells what an advertisement was watched for.
   * `countOf` returns the last known number or time of the server's rewards for it, which each reward raises.
   */
  constructor(
    private readonly name: string,
    private readonly send: (key: number, args: unknown[]) => void,
    private readonly countOf: (key: number) => number,
  ) {}

  /** To be called when the player enters the game, before the server's counts are known. */
  begin(): void {
    const lost = UserCacheMgr.Ins.getTodayData<LostClaim[]>(this.name) ?? [];
    this.open = lost.map(({ key, count }) => ({ key, count, isLost: true }));
  }

  /** Whether the server hasn't paid yet for an advertisement that was watched. */
  isOpen(key = 0): boolean {
    return this.open.some((claim) => claim.key === key);
  }

  claim(key = 0): void {
    const claim = { key, count: this.countOf(key), isLost: false };
    this.open = [...this.open, claim];
    const end = () => this.remove([claim]);
    const waiter = new RequestWaiter(end, ({ reason }) => {
      if (reason === 'refused') end();
      else {
        claim.isLost = true;
        this.save();
      }
    });
    this.send(key, [waiter]);
  }

  /** To be called when the server has sent its present count. */
  onCounted(key = 0): void {
    const lost = this.open.filter((claim) => claim.key === key && claim.isLost);
    if (!lost.length) return;
    this.remove(lost);
    this.save();
    for (const { count } of lost) if (this.countOf(key) <= count) this.claim(key);
  }

  /** To be called when the player leaves the game. */
  clear(): void {
    this.open = [];
  }

  private remove(claims: readonly Claim[]): void {
    this.open = this.open.filter((claim) => !claims.includes(claim));
  }

  private save(): void {
    const lost = this.open.filter(({ isLost }) => isLost).map(({ key, count }) => ({ key, count }));
    UserCacheMgr.Ins.saveTodayData(this.name, lost);
  }
}
