import { SkillBaseLO } from '#config/table/skills';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { entryInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { lineGift } from '../gifts';
import { MagicalUtil } from '../MagicalUtil';

export interface StarLine {
  pos: number;
  info: entryInfo_GameDef_S2C;
  /** Whether the line is one star ahead of its artifact already. */
  actived: boolean;
  /** Whether this line is raised next. */
  selected: boolean;
  onClickItem: (pos: number) => void;
}

/** One of an artifact's lines, with its star. */
export class MagicalUpStarSubViewAttrItem extends BaseItemRender<StarLine> {
  private readonly ui = this.parts({
    attrBg: GameSprite,
    attrIcon: GameSprite,
    attrName: Label,
    activedLine: Node,
    canUpEffect: Node,
  });

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, () => this.data?.onClickItem(this.data.pos));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { pos, info, actived, selected } = this.data;
    const level = info.level;
    const gift = lineGift(info, level);
    const skill = SkillBaseLO.get(gift?.skillId ?? 0);
    const button = this.getComponent(GameButton);
    // A tap explains the gift, if the line has one.
    if (button) button.enabled = gift !== undefined;
    ui.activedLine.active = actived;
    ui.attrBg.source = `kit/card${actived ? '_gold' : '_light'}`;
    ui.canUpEffect.active = selected && MagicalUtil.getMagicalUpStarPosCfg(pos, level + 1) !== undefined;
    ui.attrIcon.source = skill
      ? ResPathUtils.getShuzhiPath(skill.iconName)
      : gift
        ? GeneralConfig.getAttrIcon(gift.type ?? 0)
        : 'kit/plus';
    ui.attrIcon.node.opacity = gift ? 255 : 90;
    ui.attrName.string = skill?.name ?? (gift ? GeneralConfig.getAttrName(gift.type ?? 0) : i18n('无特性'));
  }
}
