import { SkillBaseLO } from '#config/table/skills';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PopMgr } from '#framework/view/PopMgr';
import type { entryInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { giftValue, lineGift } from '../gifts';
import { playOnce } from './playOnce';

export interface EngraveLine {
  index: number;
  pos: number;
  info: entryInfo_GameDef_S2C;
  isSkill: boolean;
  canSelect: boolean;
  selected: boolean;
  cantSelectTips: string;
  onSelect: (pos: number, index: number) => void;
}

/** Row on the engraving page: one of the artifact's lines, or the first free place. */
export class MagicalEngraveSubViewAttrItem extends BaseItemRender<EngraveLine> {
  private readonly ui = this.parts({
    attrIcon: GameSprite,
    attrName: Label,
    attrValue: Label,
    selectImg: Node,
    checkOn: Node,
    updateEffect: GameSpine,
  });

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, this.handleTap);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info, selected } = this.data;
    const gift = lineGift(info, info.level);
    const skill = SkillBaseLO.get(gift?.skillId ?? 0);
    const { type = 0 } = gift ?? {};
    ui.selectImg.active = ui.checkOn.active = selected;
    if (skill) ui.attrIcon.source = ResPathUtils.getShuzhiPath(skill.iconName);
    else ui.attrIcon.source = gift ? GeneralConfig.getAttrIcon(type) : 'kit/plus';
    ui.attrName.string = skill?.name ?? (gift ? GeneralConfig.getAttrName(type) : i18n('新增属性'));
    ui.attrValue.string = skill ? `Lv.${skill.level}` : gift ? giftValue(gift) : '';
  }

  /** Shows the new line under an effect, and calls `done` when the effect has ended. */
  playUpdateEffect(source: string, animation: string, line: EngraveLine, done: () => void): void {
    this.ui.updateEffect.node.active = true;
    playOnce(this.ui.updateEffect, source, animation, () => {
      this.ui.updateEffect.node.active = false;
      done();
    });
    this.data = line;
  }

  private handleTap(): void {
    const { canSelect, cantSelectTips, onSelect, pos, index } = this.data;
    if (canSelect) onSelect(pos, index);
    else PopMgr.Ins.show(i18n(cantSelectTips));
  }
}
