import type { SkillItemData } from '#component/attr/SkillItemComponent';
import { SkillBaseLO } from '#config/table/skills';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { TouchType } from '#engine/input/EventTouch';
import type { Vec4 } from '#engine/math/geometry';
import { Node, NodeEvent } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import { toastLayers, UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { typeOfSkill } from '../typeOfSkill';

export interface SkillBubbleData extends SkillItemData {
  /** World place and size of the icon that was tapped. */
  posInfo?: Vec4;
}

/** Describes a skill in a bubble above the icon that was tapped. Closes when another view opens, except for toasts. */
export abstract class SkillBubble<D extends SkillBubbleData> extends BasePanel<D> {
  override useDefaultAnimation = false;
  override isPlayDefaultCloseSound = false;
  protected shown: D | undefined;
  protected readonly words = this.parts({
    touchNode: Node,
    bigBgImg: Node,
    skillName1: Label,
    skillType: Label,
    skillDesc: Label,
    unockInfo: Node,
    unlockTxt: Label,
  });

  override updateView(data?: D): void {
    if (data) this.shown = data;
    const { code, unlock, unlockTips = '', decorateDescFunc } = this.shown ?? {};
    if (!this.shown || !code) return;
    const skill = SkillBaseLO.get(code);
    if (!skill) {
      this.logError(`技能详情界面找不到对应技能配置，code：${code}`);
      return;
    }
    const { words } = this;
    words.skillName1.string = skill.name;
    words.skillType.string = typeOfSkill(skill);
    words.skillDesc.string = decorateDescFunc?.(skill.desc) ?? skill.desc;
    words.unockInfo.active = unlock === false;
    words.unlockTxt.string = unlockTips;
    this.draw(this.shown);
    this.place();
  }

  override addEvents(): void {
    this.hear(this.words.touchNode, TouchType.TOUCH_END, this.onMaskerTap);
    this.hear(this.words.bigBgImg, NodeEvent.SizeChanged, this.place);
    this.hear(UIMgr.Ins, UIEventType.Open, (name, layer) => {
      if (!toastLayers.includes(layer) && UIMgr.Ins.getView(name) !== (this as unknown)) this.close();
    });
  }

  override onOpenAnimationCompleted(): void {
    this.place();
  }

  /** Shows the icon and whatever else the subclass adds. */
  protected abstract draw(data: D): void;

  private place(): void {
    const { posInfo } = this.shown ?? {};
    if (posInfo) GeneralConfig.setItemDetailViewPos(posInfo, this.words.bigBgImg);
  }
}
