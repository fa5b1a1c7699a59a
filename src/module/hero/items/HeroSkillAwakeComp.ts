import { SkillItemComponent, type SkillItemData } from '#component/attr/SkillItemComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { NodeUtils } from '#framework/view/NodeUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';

export interface HeroSkillAwakeData extends SkillItemData {
  /** Number of the hero's awakenings until now. */
  heroCurAwakedLevel?: number;
  /** Number of the awakening that improves this skill. */
  skillAwakeLevel?: number;
  isShowAwakeLb?: boolean;
  isHandBook?: boolean;
  heroSubType?: number;
}

const AWAKENED_FRAME = 'hero/ui/mainView/jspy_img_jinengkjuexing';

/** A skill of a hero, which glows once it is awakened. */
export class HeroSkillAwakeComp extends SkillItemComponent {
  private readonly awakeUi = this.parts({ spineShow: Node, awakeShow: Node });

  override get data(): HeroSkillAwakeData | undefined {
    return super.data;
  }
  override set data(value: HeroSkillAwakeData | undefined) {
    this.setData(value);
  }

  override setData(record: HeroSkillAwakeData | undefined): void {
    super.setData(record);
    // Empty if the tables don't contain the skill.
    const shown = this.data;
    const { heroCurAwakedLevel = 0, skillAwakeLevel = 0, unlock, isHandBook } = shown ?? {};
    const isAwake = skillAwakeLevel > 0 && heroCurAwakedLevel >= skillAwakeLevel;
    const glows = isAwake && unlock === true && !isHandBook;
    this.awakeUi.spineShow.active = glows;
    this.awakeUi.awakeShow.active = shown?.isShowAwakeLb === true;
    if (glows) this.ui.skillFrame.source = AWAKENED_FRAME;
    const note = this.node.find('skillNote')?.getComponent(Label);
    if (!note) return;
    note.string = (shown?.unlock === false && shown.unlockTips) || '';
    this.ui.skillName.node.active = !note.string;
  }

  protected override showDetail(): void {
    const { showSkillType: _, ...data } = this.data ?? {};
    const posInfo = NodeUtils.placeOf(this.node);
    UIMgr.Ins.open('HeroSkillAwakeDetailView', UILayerType.Tooltip, { ...data, posInfo });
  }
}
