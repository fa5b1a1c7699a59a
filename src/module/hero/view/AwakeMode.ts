import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { Pair } from '#config/column/columns';
import { type HeroAwakeLO, HeroLO } from '#config/table/heroes';
import { BTN_COLOR, SKILL_CODE } from '#core/constant/ClientEnum';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { SubView } from '#framework/view/base/SubView';
import { ListView } from '#framework/view/list/ListView';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Costs } from '#rules/growth/costs';
import { awakeningOf } from '#rules/growth/heroStars';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { HeroSkillAwakeComp, type HeroSkillAwakeData } from '../items/HeroSkillAwakeComp';

const LAST_AWAKENING = 4;

/** A skill before and after its awakening, for the success screen. */
export interface AwakenedSkills {
  oldSkill: HeroSkillAwakeData;
  newSkill: HeroSkillAwakeData;
}

/** Part of the star page that shows the next awakening, its price and its gains. */
export class AwakeMode extends SubView {
  skills: AwakenedSkills | undefined;
  private readonly ui = this.parts({
    skillItem: SkillItemComponent,
    heroSkillAwakeItem: HeroSkillAwakeComp,
    heroAttrs_Node: ListView,
    ColorCostBtn_awake: ColorCostBtnComponent,
    resourceBar: ResourceBarComponent,
  });
  private cost: Costs = [];

  draw({ code }: Hero_GameDef_S2C, due: HeroAwakeLO): void {
    const { ui } = this;
    const step = due.awakeLevel;
    const slot = SKILL_CODE[step as 1];
    const oldSkill = { code: HeroLO.get(code)?.[slot], showSkillType: false };
    const newSkill = {
      code: due[slot],
      showSkillType: false,
      unlock: true,
      heroCurAwakedLevel: LAST_AWAKENING,
      skillAwakeLevel: step,
      isShowAwakeLb: true,
    };
    this.skills = { oldSkill, newSkill };
    ui.skillItem.data = oldSkill;
    ui.heroSkillAwakeItem.data = newSkill;
    ui.heroAttrs_Node.setData(gainsOf(due));
    this.cost = readJson(due.cost);
    ui.resourceBar.setData({ data: this.cost.map(([type, code]) => [type, code, true]) });
    this.drawButton();
  }

  /** Sets the button's price, and its colour by whether the player can pay. */
  private drawButton(): void {
    const { cost } = this;
    const { ColorCostBtn_awake: button } = this.ui;
    button.string = i18n('觉醒');
    button.color = EntityDataLoader.Ins.checkEnough(cost) ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    button.costs = cost;
  }

  /** Returns whether the player can pay. If not, opens the panel with ways to get what is missing. */
  checkPrice(): boolean {
    return EntityDataLoader.Ins.checkEnough(this.cost, true, EntityGetWayType.Panel);
  }
}

/** Attributes gained by one awakening. A table row holds the sum of all awakenings up to its own. */
function gainsOf({ subType, awakeLevel, attr }: HeroAwakeLO): HeroAttrItemData[] {
  const before = readJson<readonly Pair[]>(awakeningOf(subType, awakeLevel - 1)?.attr);
  return readJson<readonly Pair[]>(attr).map(([type, value], i) => {
    return { type, value: value - (before[i]?.[1] ?? 0), valuePrefix: '+', toFixed: 2 };
  });
}
