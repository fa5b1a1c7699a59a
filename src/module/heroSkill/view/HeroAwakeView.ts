import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { HeroHandbookLO, HeroLO } from '#config/table/heroes';
import { SkillBaseLO } from '#config/table/skills';
import { SKILL_CODE } from '#core/constant/ClientEnum';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { awakeningOf, awakeningStars } from '#rules/growth/heroStars';
import { typeOfSkill } from '../typeOfSkill';

/** Gap between two stars, which overlap. */
const STAR_GAP = -15;

/** Shows how a hero's next awakening will change one of its skills. */
export class HeroAwakeView extends BasePanel<Hero_GameDef_S2C> {
  override skinName = 'hero/prefabs/heroAwakeView';
  private readonly ui = this.parts({
    touchNode: Node,
    skillItem: SkillItemComponent,
    skillName1: Label,
    skillType: Label,
    skillDesc: Label,
    skillDesc_show: Label,
    starsAfter: HeroStarComponent,
  });

  override initRunData({ code, awakeLevel = 0 }: Hero_GameDef_S2C): void {
    const { ui } = this;
    const kind = HeroLO.get(code)?.subType ?? 0;
    const stars = awakeningStars();
    const next = Math.min(awakeLevel, stars.length - 1);
    const slot = SKILL_CODE[(next + 1) as 1];
    ui.starsAfter.setGap(STAR_GAP);
    ui.starsAfter.setData(stars[next] ?? 0);
    const base = this.find(HeroLO.get(HeroHandbookLO.get(kind)?.code ?? 0)?.[slot]);
    if (base) {
      ui.skillItem.data = { code: base.id, showSkillType: false };
      ui.skillName1.string = base.name;
      ui.skillType.string = typeOfSkill(base);
      ui.skillDesc.string = base.desc;
    }
    const awakened = this.find(awakeningOf(kind, next + 1)?.[slot]);
    if (awakened) ui.skillDesc_show.string = awakened.desc;
  }

  override addEvents(): void {
    this.hear(this.ui.touchNode, TouchType.TOUCH_END, this.onMaskerTap);
  }

  private find(code = 0): SkillBaseLO | undefined {
    const skill = SkillBaseLO.get(code);
    if (!skill) this.logError(`技能详情界面找不到对应技能配置，code：${code}`);
    return skill;
  }
}
