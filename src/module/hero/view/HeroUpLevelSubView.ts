import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { HeroDermaLO, HeroLO } from '#config/table/heroes';
import { PROFESSION_CONFIG, SKILL_CODE } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { hearHeld } from '#module/bag/hearHeld';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { awakeningOf } from '#rules/growth/heroStars';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { GrowthKind, stepOfHero } from '../growthStep';
import { EHeroEventType, HeroModule } from '../HeroModule';
import { drawStep, levelWords } from '../items/growthButton';
import type { HeroSkillAwakeData } from '../items/HeroSkillAwakeComp';
import { raiseHero } from '../items/raiseHero';
import { HeroAttrDetailView } from '../views';
import { MAIN_ATTRIBUTES } from './heroValues';

type Hero = Hero_GameDef_S2C;

/** One of the player's own heroes by uuid, or the record of another player's hero. */
export type HeroPageData = { myHeroUuid: string; hero?: undefined } | { hero: Hero; myHeroUuid?: undefined };

const SHOWN_SKILLS = [1, 2, 3, 4] as const;

/** First page of the training screen: a hero's attributes and skills, and the upgrade button. */
export class HeroUpLevelSubView extends BaseView<HeroPageData> {
  override skinName = 'hero/prefabs/subviews/heroUpLevelSubView';
  private readonly ui = this.parts({
    professionIcon: GameSprite,
    heroName: Label,
    heroLevel: Label,
    heroAttrs: ListView,
    heroSkills: ListView,
    heroAllAttrBtn: GameButton,
    upLevelBtn: ColorCostBtnComponent,
    maxLevelTips: Node,
    skinBtn: GameButton,
  });
  private isOwn = false;
  private hero: Hero | undefined;

  override initRunData({ myHeroUuid, hero }: HeroPageData): void {
    this.isOwn = !hero;
    this.hero = hero ?? HeroModule.Ins.getHero(myHeroUuid);
  }

  override updateView(): void {
    this.draw();
    this.drawSkinDot();
  }

  override addEvents(): void {
    const { upLevelBtn, heroAllAttrBtn, skinBtn } = this.ui;
    this.onTap(upLevelBtn, this.onUpLevel);
    this.onTap(heroAllAttrBtn, this.onAllAttributes);
    this.onTap(skinBtn, this.onSkins);
    if (!this.isOwn) return;
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.onHeroes);
    this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, this.drawSkinDot);
    hearHeld(this, this.drawButton);
  }

  private onHeroes(): void {
    this.hero = HeroModule.Ins.getHero(this.hero?.uuid ?? '') ?? this.hero;
    this.draw();
  }

  private draw(): void {
    const { hero, ui } = this;
    const row = HeroLO.get(hero?.code ?? 0);
    if (!hero || !row) return;
    const profession = PROFESSION_CONFIG[row.profession];
    ui.professionIcon.source = profession?.icon ?? '';
    ui.heroName.string = i18n(profession?.name ?? '');
    ui.heroLevel.string = `Lv.${hero.level}`;
    ui.heroAttrs.setData(attributesOf(hero));
    ui.heroSkills.setData(skillsOf(hero, row));
    this.drawButton();
  }

  private drawButton(): void {
    const { hero, isOwn } = this;
    const { upLevelBtn, maxLevelTips, skinBtn } = this.ui;
    const step = isOwn && hero ? stepOfHero(hero) : undefined;
    const isTop = step?.kind === GrowthKind.Top;
    upLevelBtn.node.active = step !== undefined && !isTop;
    maxLevelTips.active = isTop;
    skinBtn.node.active = isOwn && hero !== undefined && hasSkins(hero.code);
    if (step && !isTop) drawStep(upLevelBtn, step, levelWords);
  }

  private drawSkinDot(): void {
    const { node } = this.ui.skinBtn;
    const isLit = this.isOwn && this.hero !== undefined && HeroModule.Ins.canActiveSkin(this.hero.code);
    NoticeMgr.Ins.setNoticeImg(node, isLit);
  }

  private onUpLevel(): void {
    raiseHero(() => this.hero, this.ui.upLevelBtn.node, '英雄等级不能高于主公等级');
  }

  private onAllAttributes(): void {
    if (this.hero) UIMgr.Ins.open(HeroAttrDetailView, UILayerType.Tooltip, { heroPB: this.hero });
  }

  private onSkins(): void {
    if (this.hero) UIMgr.Ins.open('HeroSkinPanel', UILayerType.View, { heroUuid: this.hero.uuid });
  }
}

function attributesOf({ attr }: Hero): HeroAttrItemData[] {
  return MAIN_ATTRIBUTES.flatMap((type) => {
    const value = attr.getValue(type) ?? 0;
    return value ? [{ type, value, formatValue: true }] : [];
  });
}

/** Skills of a hero. Awakenings replace them with better ones. */
function skillsOf({ awakeLevel = 0, skillList }: Hero, row: HeroLO): HeroSkillAwakeData[] {
  const source = awakeningOf(row.subType, awakeLevel) ?? row;
  const sections = readJson<readonly number[]>(row.skillUnlock);
  return SHOWN_SKILLS.flatMap((slot) => {
    const code = source[SKILL_CODE[slot]];
    if (!code) return [];
    const unlock = skillList.some((skill) => skill.code === code);
    const unlockTips = unlock ? '' : i18n`升至第${sections[slot]}阶可解锁该技能`;
    return [{ code, unlock, unlockTips, heroCurAwakedLevel: awakeLevel, skillAwakeLevel: slot }];
  });
}

function hasSkins(code: number): boolean {
  const kind = HeroLO.get(code)?.subType;
  return HeroDermaLO.store.getValues().some(({ subType }) => subType === kind);
}
