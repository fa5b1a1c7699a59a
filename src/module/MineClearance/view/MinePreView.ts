import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameLabel } from '#extension/game/GameLabel';
import { showDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { TimerComponent, TimerFormat } from '#framework/view/text/TimerComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModuleEventType } from '#module/summoner/SummonerModuleEventType';
import { SummonerSkinModule } from '#module/summoner/SummonerSkinModule';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { Feature } from '#proxy/proto/CommonProto';
import { captioned, i18n } from '#runtime/i18n';
import { MineClearanceModule, MineClearanceModuleEventType } from '../MineClearanceModule';
import { mazeTimeLeft } from '../mazeTime';
import { MineFormationView } from '../views';

const advice = [
  '前方迷宫凶险，请务必准备充分再进行挑战！',
  '当翻开迷宫地块为地雷陷阱时，会造成伤害哦！',
  '挑战BOSS成功，即可前往下一层探索哦！',
];
/** Seconds in which the bubble fades, and in which it stays visible or hidden. */
const [FADE_TIME, STAY_TIME] = [0.3, 4];
const SUMMONER_PLACE = { x: 250, y: -350 };

/** Entrance screen of the maze. */
export class MinePreView extends BaseView {
  override skinName = 'MineClearance/prefabs/mine_preView';
  override isOpaque = true;
  private readonly ui = this.parts({
    hero_model: RoleSpine,
    back_btn: GameButton,
    btn_help: GameButton,
    challenge_btn: GameButton,
    zhujue_tip_node: Node,
    tips_use: GameLabel,
    countdown_lb: TimerComponent,
    countdown_lbPill: Node,
    buyTimes: GameLabel,
  });
  private talk: Tween<Node> | undefined;
  private adviceIndex = 0;

  override initRunData(): void {
    this.ui.hero_model.node.setPosition(SUMMONER_PLACE.x, SUMMONER_PLACE.y);
    this.speak();
    this.updateClock();
  }

  override updateView(): void {
    this.showSummoner();
    const { count = 0 } = MineClearanceModule.Ins.getModuleData() ?? {};
    this.ui.buyTimes.string = captioned(i18n('进入次数:'), count);
  }

  override addEvents(): void {
    const { back_btn, btn_help, challenge_btn } = this.ui;
    this.onTap(back_btn, this.leave);
    this.onTap(btn_help, () => openRules(Feature.AbyssMaze));
    this.onTap(challenge_btn, () => UIMgr.Ins.open(MineFormationView, UILayerType.View));
    this.hear(SummonerSkinModule.Ins, SummonerModuleEventType.SummonerSkinPutOn, this.showSummoner);
    this.hear(MineClearanceModule.Ins, MineClearanceModuleEventType.NextLevel, () => this.updateView());
    showDot(this, NoticeType.AbyssMaze, challenge_btn.node);
  }

  override onClose(): void {
    this.talk?.stop();
    this.ui.countdown_lb.stopTimer();
  }

  private leave(): void {
    CommonModule.Ins.switchMainState(Feature.Campaign, true);
    this.close();
  }

  private showSummoner(): void {
    const { hero_model } = this.ui;
    hero_model.source = SummonerUtils.getSummonerSkinPath();
    hero_model.play(ROLE_ACTION.DJ, true);
  }

  /** Shows the pieces of advice in turn, without end. */
  private speak(): void {
    const { zhujue_tip_node: bubble, tips_use } = this.ui;
    this.talk?.stop();
    this.adviceIndex = 0;
    tips_use.string = i18n(advice[0]);
    bubble.y = 0;
    bubble.opacity = 0;
    this.talk = tween(bubble)
      .to(FADE_TIME, { opacity: 255 })
      .delay(STAY_TIME)
      .to(FADE_TIME, { opacity: 0 })
      .call(() => {
        this.adviceIndex = (this.adviceIndex + 1) % advice.length;
        tips_use.string = i18n(advice[this.adviceIndex]);
      })
      .delay(STAY_TIME)
      .repeatForever()
      .start();
  }

  private updateClock(): void {
    const left = mazeTimeLeft();
    this.ui.countdown_lbPill.active = left !== undefined;
    if (left !== undefined) this.ui.countdown_lb.startTimer(left, this.leave, this, TimerFormat.Hours);
  }
}
