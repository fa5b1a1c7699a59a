import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import type { AdvertRecord } from '#core/sdk/SdkInterface';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { Hearing } from '#runtime/Hearing';

interface Claim {
  readonly key: number;
  /** The server's count before the claim. */
  readonly count: number;
  isLost: boolean;
}

/**
 * Plays a feature's advertisements and claims their rewards. If the answer to a claim is lost, the claim is repeated,
 * unless the server has counted it. The device keeps unanswered claims, as the player may have to log in again, or close
 * the game.
 */
export class Adverts {
  private readonly hearing = new Hearing(this);
  /** `key` of the last advertisement that was played. */
  private watchedFor = 0;
  /** Claims without an answer. */
  private open: readonly Claim[] = [];

  /**
   * `place` names the feature to the host. `key` tells what an advertisement is watched for, such as one of several shops.
   * `countOf` returns the last known number or time of the server's rewards for it, which each reward raises.
   */
  constructor(
    private readonly place: string,
    private readonly send: (key: number, args: unknown[]) => void,
    private readonly countOf: (key: number) => number,
  ) {}

  /** To be called when the player enters the game, before the server's counts are known. */
  begin(): void {
    const unanswered = UserCacheMgr.Ins.getData<unknown>(this.storageKey);
    const claims: readonly Claim[] = Array.isArray(unanswered) ? unanswered : [];
    this.open = claims.map(({ key, count }) => ({ key, count, isLost: true }));
    // Not in a screen, which the player may close before the advertisement ends.
    this.hearing.hear(SDKMgr.Ins, SDKMgrEvents.AdWatchDone, this.onWatched);
  }

  watch(key = 0): void {
    this.watchedFor = key;
    SDKMgr.Ins.sdk.playAds({ ad_position: this.place });
  }

  /** Whether the server hasn't paid yet for an advertisement that was watched. */
  isOpen(key = 0): boolean {
    return this.open.some((claim) => claim.key === key);
  }

  /** To be called when the server has sent its present count. */
  onCounted(key = 0): void {
    const lost = this.open.filter((claim) => claim.key === key && claim.isLost);
    this.remove(lost);
    for (const { count } of lost) if (this.countOf(key) <= count) this.claim(key);
  }

  /** To be called when the player leaves the game. */
  clear(): void {
    this.hearing.end();
    this.open = [];
  }

  private onWatched({ ad_position }: AdvertRecord): void {
    if (ad_position === this.place) this.claim(this.watchedFor);
  }

  private claim(key: number): void {
    const claim = { key, count: this.countOf(key), isLost: false };
    this.keep([...this.open, claim]);
    const end = () => this.remove([claim]);
    const waiter = new RequestWaiter(end, ({ reason }) => {
      if (reason === 'refused') end();
      else claim.isLost = true;
    });
    this.send(key, [waiter]);
  }

  private remove(claims: readonly Claim[]): void {
    const left = this.open.filter((claim) => !claims.includes(claim));
    if (left.length < this.open.length) this.keep(left);
  }

  private keep(claims: readonly Claim[]): void {
    this.open = claims;
    UserCacheMgr.Ins.saveData(this.storageKey, claims);
  }

  private get storageKey(): string {
    return `Adverts_${this.place}`;
  }
}
