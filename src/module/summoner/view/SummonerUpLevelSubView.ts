import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { HeroStage } from '#component/hero/HeroStage';
import { UnlockLO } from '#config/table/guide';
import { SummonerTitleLO } from '#config/table/player';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { showDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { GrowthKind } from '#module/hero/growthStep';
import { HeroUtils } from '#module/hero/HeroUtils';
import { drawStep, levelWords } from '#module/hero/items/growthButton';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature, UnlockType } from '#proxy/proto/CommonProto';
import { sumPairs } from '#rules/growth/sumPairs';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { showsBattleSkills } from '../battleSkills';
import { raiseSummoner } from '../items/raiseSummoner';
import { SummonerModule, SummonerModuleEventType } from '../SummonerModule';
import { SummonerTitleModule } from '../SummonerTitleModule';
import { SummonerUtils } from '../SummonerUtils';
import { stepOfSummoner, summonerAttributes, summonerState } from '../summonerStep';
import { SummonerBattleSkillSetPanel, SummonerSkinSubView, SummonerTitleView } from '../views';

/** First page of the summoner's panel: attributes, skills, and the button that raises the summoner. */
export class SummonerUpLevelSubView extends BaseView {
  override skinName = 'summoner/prefabs/subViews/summonerUpLevelSubView';
  private readonly ui = this.parts({
    heroStage: HeroStage,
    btn_left: Node,
    btn_right: Node,
    summonerLevel: Label,
    damageNum: Label,
    normalAttrList: ListView,
    skillSetGroup: Node,
    skillSetHint: Node,
    skillSetBtn: GameButton,
    cantOperateTipsGroup: Node,
    cantOperateTips: GameRichText,
    upLevelBtn: ColorCostBtnComponent,
    maxLevelTips: Node,
    skinBtn: GameButton,
    titleBtn: GameButton,
    titleImg: GameSprite,
  });

  override updateView(): void {
    this.ui.btn_left.active = false;
    this.ui.btn_right.active = false;
    this.draw();
  }

  override addEvents(): void {
    const { upLevelBtn, skillSetBtn, skinBtn, titleBtn } = this.ui;
    this.onTap(upLevelBtn, () => raiseSummoner(upLevelBtn.node));
    this.onTap(skillSetBtn, () => UIMgr.Ins.open(SummonerBattleSkillSetPanel, UILayerType.View));
    this.onTap(skinBtn, () => UIMgr.Ins.open(SummonerSkinSubView, UILayerType.View));
    this.onTap(titleBtn, () => UIMgr.Ins.open(SummonerTitleView, UILayerType.View));
    this.hear(SummonerTitleModule.Ins, SummonerModuleEventType.SummonerTitleUpdate, this.drawTitle);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.draw);
    hearHeld(this, this.drawButton);
    showDot(this, NoticeType.Summoner_Skin, skinBtn.node);
    showDot(this, NoticeType.Summoner_Upgrade_And_Upsection, upLevelBtn.node);
  }

  private draw(): void {
    const { ui } = this;
    const { level, section } = summonerState();
    ui.heroStage.model.qualityLevel = SummonerUtils.getSummonerModelQuality();
    ui.heroStage.data = {
      model: SummonerUtils.getSummonerSkinPath(),
      name: i18n`召唤师${HeroUtils.getHeroNameSuffix(section)}`,
    };
    ui.summonerLevel.string = `Lv.${level}`;
    ui.damageNum.string = i18n`点击伤害${SummonerModule.Ins.clickAttack}`;
    const attributes = [...sumPairs(summonerAttributes())];
    ui.normalAttrList.setData(
      attributes.map(([type, value]): HeroAttrItemData => {
        return { type, value, valuePrefix: '+', formatValue: true };
      }),
    );
    this.drawTitle();
    this.drawSkills();
    this.drawButton();
  }

  /** Draws the worn title above the summoner. */
  private drawTitle(): void {
    const { titleImg } = this.ui;
    const { titleIcon } = SummonerTitleLO.get(SummonerTitleModule.Ins.worn) ?? {};
    titleImg.node.active = titleIcon !== undefined;
    if (titleIcon) titleImg.source = ResPathUtils.getShuzhiPath(titleIcon);
  }

  /** Draws the battle skills, which are shown before the player can arrange them. */
  private drawSkills(): void {
    const { skillSetGroup, skillSetBtn, skillSetHint, cantOperateTipsGroup, cantOperateTips } = this.ui;
    const isShown = showsBattleSkills();
    const isFree = SummonerUtils.isCanOperateBattleSkill();
    skillSetGroup.active = isShown;
    skillSetBtn.node.active = isShown && isFree;
    skillSetHint.active = isFree;
    cantOperateTipsGroup.active = !isFree;
    const [kind, section] = readJson(UnlockLO.get(Feature.SummonerDestiny)?.condition) ?? [];
    if (kind !== UnlockType.HangUpSection) return;
    cantOperateTips.string = i18n`通关<color=#ff7866>${section}关</c>，激活<color=#61f2ba>训练手册</c>技能后解锁`;
  }

  private drawButton(): void {
    const { upLevelBtn, maxLevelTips } = this.ui;
    const step = stepOfSummoner();
    const isTop = step.kind === GrowthKind.Top;
    upLevelBtn.node.active = !isTop;
    maxLevelTips.active = isTop;
    if (!isTop) drawStep(upLevelBtn, step, levelWords);
  }
}
