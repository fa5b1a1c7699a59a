import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { SkillBaseLO } from '#config/table/skills';
import { SKILL_CODE } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { HeroSkillAwakeComp, type HeroSkillAwakeData } from '#module/hero/items/HeroSkillAwakeComp';
import { awakeningOf, awakeningStars } from '#rules/growth/heroStars';
import { i18n } from '#runtime/i18n';
import { SkillBubble, type SkillBubbleData } from './SkillBubble';

export type HeroSkillAwakeDetailData = HeroSkillAwakeData & SkillBubbleData;

/** Text colours of an awakened skill, and of a basic one. */
const AWAKENED_COLOR = '#b0338c';
const BASIC_COLORS = { title: '#b3540f', words: '#5a3b23' };
const ALL_AWAKENINGS = 4;

/** Describes a hero's skill, and in the handbook also the awakened skill. */
export class HeroSkillAwakeDetailView extends SkillBubble<HeroSkillAwakeDetailData> {
  override skinName = 'hero/prefabs/heroSkillAwakeDetail';
  private readonly ui = this.parts({
    heroSkillAwakeItem: HeroSkillAwakeComp,
    skill_tittle: Label,
    descInfo_show: Node,
    starsAfter: HeroStarComponent,
    skillDesc_show: Label,
  });

  protected override draw(data: HeroSkillAwakeDetailData): void {
    const { posInfo: _, unlockTips: __, decorateDescFunc: ___, ...icon } = data;
    const { heroCurAwakedLevel = 0, skillAwakeLevel = 0, isHandBook = false } = data;
    const { ui } = this;
    ui.heroSkillAwakeItem.data = icon;
    const isAwake = skillAwakeLevel > 0 && heroCurAwakedLevel >= skillAwakeLevel;
    const glows = isAwake && !isHandBook;
    ui.skill_tittle.string = glows ? i18n('【觉醒技能】') : i18n('【基础技能】');
    ui.skill_tittle.node.color = glows ? AWAKENED_COLOR : BASIC_COLORS.title;
    this.words.skillDesc.node.color = glows ? AWAKENED_COLOR : BASIC_COLORS.words;
    this.drawAwakened(isAwake && isHandBook ? data : undefined);
  }

  private drawAwakened(data: HeroSkillAwakeDetailData | undefined): void {
    const { ui } = this;
    const { heroSubType = 0, skillAwakeLevel = 0 } = data ?? {};
    const row = data && awakeningOf(heroSubType, ALL_AWAKENINGS);
    const skill = row && SkillBaseLO.get(row[SKILL_CODE[skillAwakeLevel as 1]]);
    ui.descInfo_show.active = skill !== undefined;
    if (!skill) return;
    ui.skillDesc_show.string = skill.desc;
    ui.starsAfter.setData(awakeningStars()[skillAwakeLevel - 1] ?? 0);
  }
}
