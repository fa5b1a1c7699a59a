import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { GearRow } from '#component/ui/row/GearRow';
import { SkillBaseLO } from '#config/table/skills';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { type MagicalGift, SKILL_ICON } from '../gifts';
import { magicalLoader } from './magicalHead';

const attribute = ({ skillId, ...gift }: MagicalGift): HeroAttrItemData =>
  skillId
    ? { directNameTxt: i18n`技能：${SkillBaseLO.get(skillId)?.name ?? ''}`, directIconSource: SKILL_ICON }
    : { ...gift, toFixed: 2 };

export abstract class MagicalRow<T> extends GearRow<T> {
  protected drawMagical(record: Magical_GameDef_S2C, gifts: readonly MagicalGift[]): void {
    this.drawGear(magicalLoader(record.code, record), gifts.map(attribute));
  }
}
