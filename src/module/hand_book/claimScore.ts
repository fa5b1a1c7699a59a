import { PopMgr } from '#framework/view/PopMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { heroRequests } from '#module/hero/heroRequests';
import { i18n } from '#runtime/i18n';

let isPending = false;

/** Claims the next reward of the star score, or says what it still takes. One request at a time. */
export function claimScore(): void {
  const heroes = HeroModule.Ins;
  const next = heroes.nextStarTarget;
  if (!next || isPending) return;
  if (!heroes.handBookRewardRedPoint()) {
    PopMgr.Ins.show(i18n`积分达到${next.id}可领取`);
    return;
  }
  isPending = true;
  heroRequests.claimScore(next.id, (isDone) => {
    isPending = false;
    if (isDone) heroes.markStarTarget(next.id);
    // The answer may be lost, and the reward paid.
    else heroes.heroStarHandBookReward();
  });
}
