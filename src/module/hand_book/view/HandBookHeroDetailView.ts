import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { HeroLO, HeroSectionLO } from '#config/table/heroes';
import { SKILL_CODE } from '#core/constant/ClientEnum';
import { COLOR_2_PAPER_COLOR, PROFESSION_CONFIG } from '#core/constant/display';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { HeroModule } from '#module/hero/HeroModule';
import type { HeroSkillAwakeData } from '#module/hero/items/HeroSkillAwakeComp';
import { loaderOf } from '#module/hero/loaderOf';
import { fightCap, heroAttributes } from '#rules/growth/heroAttributes';
import { heroTopLevel } from '#rules/growth/heroLevels';
import { awakeningOf } from '#rules/growth/heroStars';
import { i18n } from '#runtime/i18n';

export interface HandBookHeroData {
  code: number;
  /** 1: shows the hero at level 1. Otherwise at the highest level. */
  type?: 1 | 2;
}

const ALL_AWAKENINGS = 4;

/** Details of a hero, whether the player has it or not. */
export class HandBookHeroDetailView extends BasePanel<HandBookHeroData> {
  override skinName = 'handBook/prefabs/view/handBookHeroDetailView';
  private readonly ui = this.parts({
    heroQualityItem: HeroColorItem,
    heroDynamicModel: HeroDynamicModel,
    heroStarBig: HeroStarComponent,
    professionIcon: GameSprite,
    heroName: Label,
    heroLevel: Label,
    heroFight: Label,
    heroProfessionTxt: Label,
    heroAttrs: ListView,
    heroSkills: ListView,
  });

  override updateView(data?: HandBookHeroData): void {
    const row = data && HeroLO.get(data.code);
    if (!row) return;
    const isNew = data.type === 1;
    this.updateUpPart(row);
    this.updateDownPart(row, isNew ? 1 : heroTopLevel(), isNew ? 0 : HeroSectionLO.store.length);
    HeroModule.Ins.playHeroVoice(row.code);
  }

  private updateUpPart(row: HeroLO): void {
    const { ui } = this;
    const { code, quality, color, initStar, profession } = row;
    ui.heroQualityItem.quality = quality;
    ui.heroDynamicModel.model = loaderOf({ code })?.model ?? '';
    ui.heroStarBig.setData(initStar);
    ui.heroName.string = HeroModule.Ins.getHeroNameFromLo(row) ?? '';
    ui.heroName.node.color = COLOR_2_PAPER_COLOR[color];
    const { icon, name } = PROFESSION_CONFIG[profession] ?? PROFESSION_CONFIG[0];
    ui.professionIcon.source = icon;
    ui.heroProfessionTxt.string = i18n(name);
    ui.heroSkills.setData(skillsOf(row));
  }

  private updateDownPart({ code }: HeroLO, level: number, section: number): void {
    const { ui } = this;
    const attributes = heroAttributes({ code, level, section });
    ui.heroLevel.string = `LV.${level}`;
    ui.heroFight.string = NumberFormatUtils.formatNumStyle1(fightCap(attributes));
    const rows = Object.entries(attributes).filter(([, value]) => value > 0);
    ui.heroAttrs.setData(
      rows.map(([type, value]): HeroAttrItemData => {
        return { type: Number(type), value, formatValue: true, toFixed: 2 };
      }),
    );
  }
}

function skillsOf(row: HeroLO): HeroSkillAwakeData[] {
  const heroCurAwakedLevel = awakeningOf(row.subType, 1) ? ALL_AWAKENINGS : 0;
  return ([1, 2, 3, 4] as const).flatMap((skillAwakeLevel) => {
    const code = row[SKILL_CODE[skillAwakeLevel]];
    const shown = { isHandBook: true, unlock: true, unlockTips: '', heroSubType: row.subType };
    return code ? [{ ...shown, code, skillAwakeLevel, heroCurAwakedLevel }] : [];
  });
}
