import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import type { AdvertRecord } from '#core/sdk/SdkInterface';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { Hearing } from '#runtime/Hearing';
import { OpenReports } from './OpenReports';

interface Claim {
  /** The server's count before the claim. */
  readonly count: number;
}

/** Plays a feature's advertisements and claims their rewards, each once, even if the answer to the claim is lost. */
export class Adverts {
  private readonly hearing = new Hearing(this);
  /** `key` of the last advertisement that was played. */
  private watchedFor = 0;
  private readonly claims: OpenReports<Claim>;

  /**
   * `place` names the feature to the host. `key` tells what an advertisement is watched for, such as one of several shops.
   * `countOf` returns the last known number or time of the server's rewards for it, which each reward raises.
   */
  constructor(
    private readonly place: string,
    send: (key: number, args: unknown[]) => void,
    private readonly countOf: (key: number) => number,
  ) {
    this.claims = new OpenReports({
      name: `Adverts_${place}`,
      send: (_, end, key) => send(key, [new RequestWaiter(() => end(), end)]),
      again: ({ count }, key) => (countOf(key) > count ? undefined : { count: countOf(key) }),
    });
  }

  /** To be called when the player enters the game. */
  begin(): void {
    // Not in a screen, which the player may close before the advertisement ends.
    this.hearing.hear(SDKMgr.Ins, SDKMgrEvents.AdWatchDone, this.onWatched);
  }

  watch(key = 0): void {
    this.watchedFor = key;
    SDKMgr.Ins.sdk.playAds({ ad_position: this.place });
  }

  /** Whether the server hasn't paid yet for an advertisement that was watched. */
  isOpen(key = 0): boolean {
    return this.claims.isOpen(key);
  }

  /** To be called when the server has sent its present count. */
  onCounted(key = 0): void {
    this.claims.repeat(key);
  }

  /** To be called when the player leaves the game. */
  clear(): void {
    this.hearing.end();
  }

  private onWatched({ ad_position }: AdvertRecord): void {
    const { watchedFor: key } = this;
    if (ad_position === this.place) this.claims.send({ count: this.countOf(key) }, key);
  }
}
