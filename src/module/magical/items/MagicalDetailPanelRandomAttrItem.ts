import { SkillBaseLO } from '#config/table/skills';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { GameRichText } from '#extension/game/GameRichText';
import type { GameSprite } from '#extension/game/GameSprite';
import { RichTextStyle, RichTextUtils } from '#framework/view/text/RichTextUtils';
import { giftValue, type MagicalGift, SKILL_ICON } from '../gifts';

const MIN_HEIGHT = 40;
const SKILL_COLOR = '#8a3f9e';

/** Row for an attribute, or for a skill with its description. */
export class MagicalDetailPanelRandomAttrItem extends BaseComponent {
  static settings: readonly string[] = [
    'iconSprite',
    'attrName',
    'attrValue',
    'attrValueAppendTxt',
    'skillDesc',
  ];

  iconSprite!: GameSprite;
  attrName!: Label;
  attrValue!: Label;
  attrValueAppendTxt: Label | undefined;
  skillDesc!: GameRichText;

  set data(gift: MagicalGift | undefined) {
    this.setData(gift);
  }

  setData(gift: MagicalGift | undefined): void {
    if (!gift) return;
    const { skillId, type = 0 } = gift;
    const { iconSprite, attrName, attrValue, attrValueAppendTxt, skillDesc } = this;
    for (const label of [attrName, attrValue, attrValueAppendTxt]) if (label) label.node.active = !skillId;
    skillDesc.node.active = Boolean(skillId);
    iconSprite.source = skillId ? SKILL_ICON : GeneralConfig.getAttrIcon(type);
    if (skillId) {
      const { name = '', desc = '' } = SkillBaseLO.get(skillId) ?? {};
      skillDesc.string = `${RichTextUtils.decorateLabel(RichTextStyle.Color, name, [SKILL_COLOR])}: ${desc}`;
      skillDesc.refresh();
      this.node.height = Math.max(MIN_HEIGHT, skillDesc.node.height);
      return;
    }
    attrName.string = GeneralConfig.getAttrName(type);
    attrValue.string = giftValue(gift);
    if (attrValueAppendTxt) attrValueAppendTxt.string = gift.appendTxt ?? '';
    this.node.height = MIN_HEIGHT;
  }
}
