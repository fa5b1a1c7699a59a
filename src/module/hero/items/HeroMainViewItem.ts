import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { BaseItemType } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node, NodeEvent } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { PopMgr } from '#framework/view/PopMgr';
import { MathLabel } from '#framework/view/text/MathLabel';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { canWearRune } from '#module/rune/runeValues';
import { raiseSummoner } from '#module/summoner/items/raiseSummoner';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { stepOfSummoner, summonerState } from '#module/summoner/summonerStep';
import { SummonerMainPanel } from '#module/summoner/views';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { EaseType } from '#runtime/EaseType';
import { i18n } from '#runtime/i18n';
import { GrowthKind, type GrowthStep, stepOfHero } from '../growthStep';
import { HeroModule } from '../HeroModule';
import { HeroUtils } from '../HeroUtils';
import { loaderOf } from '../loaderOf';
import { HeroQuickTrainView } from '../views';
import { drawStep } from './growthButton';
import { openFormation } from './openFormation';
import { raiseHero } from './raiseHero';

/** The summoner (`isSelf`), a hero of the team, or a free place. */
export interface HeroMainViewRecord {
  isSelf?: boolean;
  heroInfo?: Hero_GameDef_S2C;
}

const FILL_TIME = 0.3;
/** Jump of a figure after a level-up: its height, and the seconds up and down. */
const HOP = { height: 26, up: 0.12, down: 0.1 };
const MIN_CARD_HEIGHT = 384;
/** Scale of the figure in the lowest card. */
const MIN_FIGURE_SCALE = 0.72;
/** Scale added for each unit of further card height. */
const SCALE_PER_HEIGHT = 0.32 / (540 - MIN_CARD_HEIGHT);

/** One of the six cards of the hero tab. */
export class HeroMainViewItem extends BaseItemRender<HeroMainViewRecord> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    hero_icon: RoleSpine,
    hero_icon2: Node,
    emptyWords: Node,
    figure: Node,
    heroName: Label,
    heroStart: HeroStarComponent,
    some_bg: Node,
    fightNum: MathLabel,
    levelBar: ProgressBar,
    levelNum: MathLabel,
    levelNum2: Label,
    upLevelBtn: ColorCostBtnComponent,
    upSectionEffect: Node,
    upLevelRed: Node,
    upStarRed: Node,
  });
  private lastLevel: number | undefined;
  private lastCap = 0;
  private filling: Tween | undefined;

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.upLevelBtn, this.onUpLevelBtnClick);
    const card = this.getComponent(GameButton);
    if (card) this.onTap(card, this.onClickHero);
    this.hear(this.node, NodeEvent.SizeChanged, this.fitFigure);
    this.fitFigure();
  }

  override onDisable(): void {
    super.onDisable();
    this.filling?.stop();
  }

  override dataChanged(): void {
    const { isSelf, heroInfo } = this.data;
    const { ui } = this;
    const isEmpty = !isSelf && !heroInfo;
    ui.some_bg.active = !isEmpty;
    ui.figure.active = !isEmpty;
    ui.hero_icon2.active = isEmpty;
    ui.emptyWords.active = isEmpty;
    ui.heroStart.node.active = !isSelf && !isEmpty;
    if (isSelf) this.drawSummoner();
    else if (heroInfo) this.drawHero(heroInfo);
    else this.drawEmpty();
    this.updateRed();
  }

  updateRed(): void {
    const { isSelf, heroInfo } = this.data;
    const { upLevelRed, upStarRed } = this.ui;
    const [heroes, summoner] = [HeroModule.Ins, SummonerModule.Ins];
    if (isSelf) {
      upLevelRed.active = summoner.checkCanUpLevelOrUpSection();
      upStarRed.active = summoner.checkDestinyActive() || summoner.canActiveSkin();
      return;
    }
    upLevelRed.active = heroes.isHeroCanUpLevelOrUpSection(heroInfo);
    upStarRed.active =
      heroInfo !== undefined &&
      (heroes.isHeroCanUpStar(heroInfo) || canWearRune(heroInfo.uuid) || heroes.canActiveSkin(heroInfo.code));
  }

  private fitFigure(): void {
    this.ui.figure.setScale(MIN_FIGURE_SCALE + SCALE_PER_HEIGHT * (this.node.height - MIN_CARD_HEIGHT));
  }

  private drawSummoner(): void {
    const { ui } = this;
    const { level, section } = summonerState();
    ui.itemBg.source = 'kit/cell_7';
    ui.heroName.string = i18n`召唤师${HeroUtils.getHeroNameSuffix(section)}`;
    this.drawFigure(SummonerUtils.getSummonerSkinPath(), SummonerUtils.getSummonerModelQuality());
    this.drawPower(i18n('点击伤害:'), SummonerModule.Ins.clickAttack);
    const [cap, start] = [section, section - 1].map((each) => SummonerUtils.getSectionMaxLevel(each));
    this.doLevelTween(level, cap, start);
    this.drawButton(stepOfSummoner());
  }

  private drawHero(hero: Hero_GameDef_S2C): void {
    const { ui } = this;
    const { level, sectionLevel, fightCap } = hero;
    const loader = loaderOf(hero);
    if (!loader) return;
    const { starInfo } = loader.getItemRenderData(BaseItemType.Plus) as BaseItemRenderData;
    ui.itemBg.source = `kit/cell_${loader.color}`;
    ui.heroName.string = loader.name + HeroUtils.getHeroNameSuffix(hero);
    ui.heroStart.data = starInfo;
    this.drawFigure(loader.model, 0);
    this.drawPower(i18n('战力:'), fightCap);
    this.doLevelTween(
      level,
      HeroUtils.getHeroMaxLevel(hero),
      HeroUtils.getMaxLevelBySecLevel(sectionLevel - 1),
    );
    this.drawButton(stepOfHero(hero));
  }

  private drawEmpty(): void {
    const { ui } = this;
    ui.itemBg.source = 'kit/card_sunk';
    ui.heroName.string = '';
    ui.hero_icon.source = '';
    ui.upSectionEffect.active = false;
    this.lastLevel = undefined;
  }

  private drawFigure(path: string, quality: number): void {
    const { hero_icon: figure } = this.ui;
    if (figure.source === path) return;
    figure.qualityLevel = quality;
    figure.source = path;
    figure.play(ROLE_ACTION.DJ, true);
  }

  private drawPower(prefix: string, power: number): void {
    NumberFormatUtils.formatNumStyleToMathValue(power, this.ui.fightNum, prefix);
  }

  private drawButton(step: GrowthStep): void {
    const { upLevelBtn, upSectionEffect } = this.ui;
    drawStep(upLevelBtn, step, (levels) => (levels > 1 ? i18n`升级${levels}次` : i18n('升级')));
    upSectionEffect.active = step.kind === GrowthKind.Section;
  }

  /** Shows the level and its progress through the section; only changes are animated, not the first value. */
  doLevelTween(level: number, cap: number, start: number): void {
    const { levelNum, levelNum2, levelBar } = this.ui;
    levelNum.value = level;
    levelNum2.string = `/${cap}`;
    const progress = cap > start ? (level - start) / (cap - start) : 1;
    const { lastLevel, lastCap } = this;
    if (level === lastLevel && cap === lastCap) return;
    this.lastLevel = level;
    this.lastCap = cap;
    this.filling?.stop();
    if (lastLevel === undefined) {
      levelBar.progress = progress;
      return;
    }
    this.filling = tween(levelBar).to(FILL_TIME, { progress }, { easing: EaseType.OutCirc }).start();
    if (level > lastLevel) this.hop();
  }

  private hop(): void {
    const { node } = this.ui.hero_icon;
    tween(node)
      .set({ y: 0 })
      .to(HOP.up, { y: HOP.height }, { easing: EaseType.OutQuad })
      .to(HOP.down, { y: 0 }, { easing: EaseType.InQuad })
      .start();
  }

  private onUpLevelBtnClick(): void {
    const { node } = this.ui.upLevelBtn;
    if (this.data.isSelf) raiseSummoner(node);
    else raiseHero(() => this.data.heroInfo, node, '英雄等级不能高于召唤师等级');
  }

  private onClickHero(): void {
    const { isSelf, heroInfo: hero } = this.data;
    if (isSelf) UIMgr.Ins.open(SummonerMainPanel, UILayerType.View);
    else if (hero) UIMgr.Ins.open(HeroQuickTrainView, UILayerType.View, { hero });
    else if (HeroModule.Ins.checkPutOnHero()) openFormation();
    else PopMgr.Ins.addMidMsg(i18n('请去获取宠物后再前来布阵'));
  }
}
