import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { SkillBubble, type SkillBubbleData } from './SkillBubble';

export interface SkillDetailData extends SkillBubbleData {
  /** Shows a button that calls back with the skill's code. */
  isShowBtn?: boolean;
  btnCb?: (code: number) => void;
}

/** Describes any skill. */
export class SkillDetailPanel extends SkillBubble<SkillDetailData> {
  override skinName = ResPathUtils.getPrefabPath('view/common/skillDetailView');
  private readonly ui = this.parts({
    skillItem: SkillItemComponent,
    operateBtnGp: Node,
    operateBtn: GameButton,
  });

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.operateBtn, this.onOperate);
  }

  protected override draw({ code, isShowBtn, btnCb }: SkillDetailData): void {
    this.ui.skillItem.data = { code, showSkillType: false };
    this.ui.operateBtnGp.active = isShowBtn === true && btnCb !== undefined;
  }

  private onOperate(): void {
    const { code = 0, btnCb } = this.shown ?? {};
    btnCb?.(code);
    this.close();
  }
}
