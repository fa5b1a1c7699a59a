import { PopMgr } from '#framework/view/PopMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { heroRequests } from '#module/hero/heroRequests';
import { i18n } from '#runtime/i18n';

/** Claims the next reward of the star score, or tells the player which score it needs. */
export function claimScore(): void {
  const heroes = HeroModule.Ins;
  const next = heroes.nextStarTarget;
  if (!next || !heroes.handBookRewardRedPoint()) {
    PopMgr.Ins.show(next ? i18n`积分达到${next.id}可领取` : i18n('已领取'));
    return;
  }
  heroRequests.claimScore(next.id, (failure) => failure || heroes.markStarTarget(next.id));
}
