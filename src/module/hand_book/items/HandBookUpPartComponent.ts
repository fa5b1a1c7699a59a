import { BrightButtonComponent } from '#component/button/BrightButtonComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { i18n } from '#runtime/i18n';
import { claimScore } from '../claimScore';
import { HandBookScoreRewardView } from '../views';

export interface Collected {
  haveWillNum: number;
  allWillNum: number;
  /** Name of what is collected. */
  text: string;
}

/** Top of the handbook: the size of the collection, the score of all star points, and its next reward. */
export class HandBookUpPartComponent extends BaseComponent {
  private readonly ui = this.parts({
    collected: Label,
    scoreBar: commonProgressBar,
    btnReview: GameButton,
    btnClaim: BrightButtonComponent,
  });

  set data({ haveWillNum, allWillNum, text }: Collected) {
    this.ui.collected.string = i18n`${i18n(text)}收集：${haveWillNum}/${allWillNum}`;
  }

  /** Node that star points fly to. */
  get goal(): Node {
    return this.ui.btnReview.node;
  }

  override onEnable(): void {
    super.onEnable();
    const { btnReview, btnClaim } = this.ui;
    this.onTap(btnReview, () => UIMgr.Ins.open(HandBookScoreRewardView, UILayerType.View));
    this.onTap(btnClaim, claimScore);
    this.hear(HeroModule.Ins, EHeroEventType.HeroStarHandBookReward, this.updateReward);
  }

  updateReward(): void {
    const { scoreBar, btnClaim } = this.ui;
    const heroes = HeroModule.Ins;
    const score = heroes.getCommonInfo()?.starExp ?? 0;
    const next = heroes.nextStarTarget;
    const isReady = heroes.handBookRewardRedPoint();
    scoreBar.init(score, next?.id ?? score);
    btnClaim.color = isReady ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    btnClaim.string = next ? i18n('领取') : i18n('已领取');
    NoticeMgr.Ins.setNoticeImg(btnClaim.node, isReady);
  }

  /** Animation for a star point that has arrived. */
  pulse(): void {
    const { node } = this.ui.btnReview;
    stopTweens(node);
    tween(node).set({ scale: 1 }).to(0.08, { scale: 1.2 }).to(0.12, { scale: 1 }).start();
  }
}
