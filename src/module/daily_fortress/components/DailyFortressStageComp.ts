import { beckon } from '#component/effect/motions';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import type { Tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { CommonStageInfoView } from '#module/common/views';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { DailyFortressModule } from '../DailyFortressModule';
import type { DailyFortressStageCompVo } from '../dreams';
import type { DailyFortressRewardCompVo } from './DailyFortressRewardComp';

/** Chance of a certain reward; chances are in ten-thousandths. */
const FULL_CHANCE = 10_000;
const [NAME_COLOR, LOCKED_NAME_COLOR] = ['#5a3b23', '#a98459'];
/** Frame of a stage. Its quality rises after every three stages. */
const frameOf = (index: number) => `kit/cell_${Math.min(8, 3 + Math.floor(index / 3))}`;

/** A stage with its rewards, and a button to fight for it, or to sweep it once it is passed. */
export class DailyFortressStageComp extends BaseItemRender<DailyFortressStageCompVo> {
  private readonly ui = this.parts({
    ground: GameSprite,
    stage_frame: GameSprite,
    stage_icon: GameSprite,
    stage_lock: Node,
    stage_name_lb: Label,
    stage_help_btn: GameButton,
    reward_list: ListView,
    recommend_img: Node,
    first_pass_img: Node,
    go_btn: CommonButtonComponent,
    cond_tip_lb: Label,
  });
  private shaking: Tween<Node> | undefined;

  override onEnable(): void {
    super.onEnable();
    const { go_btn, stage_help_btn, recommend_img } = this.ui;
    this.onTap(go_btn, this.onGo);
    this.onTap(stage_help_btn, this.onLook);
    this.shaking = beckon(recommend_img, 4).start();
  }

  override onDisable(): void {
    super.onDisable();
    this.shaking?.stop();
  }

  override dataChanged(): void {
    const { stageCfg, isPass, unlock, recommend, index } = this.data;
    const { ui } = this;
    const isLast = index === (this.data.chapterCfg.stageL?.length ?? 0) - 1;
    ui.ground.source = recommend ? 'kit/card_gold' : unlock ? 'kit/card' : 'kit/card_sunk';
    ui.stage_frame.source = frameOf(index);
    ui.stage_icon.source = stageCfg.typeIcon && `daily_fortress/ui/ui_atlas/${stageCfg.typeIcon}`;
    ui.stage_lock.active = !unlock;
    ui.stage_name_lb.string = i18n(stageCfg.stageName);
    ui.stage_name_lb.node.color = unlock ? NAME_COLOR : LOCKED_NAME_COLOR;
    ui.reward_list.setData(this.rewards);
    ui.recommend_img.active = recommend || (isLast && isPass);
    ui.first_pass_img.active = !isPass;
    ui.go_btn.color = unlock ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    ui.go_btn.string = isPass ? i18n('扫 荡') : i18n('挑 战');
    ui.cond_tip_lb.string = this.lockReason;
    for (const node of [ui.stage_frame.node, ui.reward_list.node]) UIUtils.setGrey(node, !unlock);
  }

  private get rewards(): DailyFortressRewardCompVo[] {
    const { stageCfg, isPass } = this.data;
    if (isPass) {
      return [...stageCfg.commonReward.entites].map((entityData) => ({ entityData, isShowPro: false }));
    }
    return readJson(stageCfg.firstReward).map(([[type, code, num, chance]]) => ({
      entityData: { type, code, num },
      isShowPro: chance < FULL_CHANCE,
    }));
  }

  private get lockReason(): string {
    const { stageCfg, unlock, index } = this.data;
    if (unlock) return '';
    const { hangUpSystemId: stage } = stageCfg;
    const section = HangUpModule.Ins.section;
    return index === 0 || stage >= section ? i18n('通过挂机${0}关开启', stage) : i18n('通关上一难度副本开启');
  }

  private onGo(): void {
    const { chapterCfg, stageCfg, isPass, unlock } = this.data;
    if (!unlock) PopMgr.Ins.show(this.lockReason);
    else if (isPass) DailyFortressModule.Ins.sweep(chapterCfg.code, stageCfg.code);
    else DailyFortressModule.Ins.challenge(chapterCfg.code, stageCfg.code);
  }

  private onLook(): void {
    const { creep1, creep2, creep3, creep4, creep5 } = this.data.stageCfg;
    const creeps = [creep1, creep2, creep3, creep4, creep5];
    UIMgr.Ins.open(CommonStageInfoView, UILayerType.View, {
      creeps: new Map(creeps.map((creep, i) => [i + 1, creep])),
      isNoShowBottom: true,
    });
  }
}
