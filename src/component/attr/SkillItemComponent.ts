import { SkillBaseLO } from '#config/table/skills';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { NodeUtils } from '#framework/view/NodeUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { SkillActionType } from '#proxy/proto/BattleProto';

export interface SkillItemData {
  code?: number;
  /** False for a skill that is still locked. */
  unlock?: boolean;
  /** Whether a badge shows if the skill is active or passive. */
  showSkillType?: boolean;
  /** Passed to the skill's detail panel, as is the next field. */
  unlockTips?: string;
  decorateDescFunc?: (desc: string) => string;
}

const LOCKED_BADGE = 'jspy_img_zbdkhui';
const EMPTY_FRAME = 'kit/cell_0';

/** A skill: its frame tells active, passive and locked apart, and a tap shows what it does. */
export class SkillItemComponent extends BaseComponent {
  static settings: readonly string[] = ['blockTouch'];

  protected readonly ui = this.parts({
    skillFrame: GameSprite,
    skillPicture: GameSprite,
    skillName: Label,
    activeSkill: GameSprite,
    activeSkillLb: Node,
    passiveSkill: GameSprite,
    passiveSkillLb: Node,
  });
  blockTouch = false;
  private record: SkillItemData | undefined;

  get data(): SkillItemData | undefined {
    return this.record;
  }
  set data(value: SkillItemData | undefined) {
    this.setData(value);
  }

  setData(record: SkillItemData | undefined): void {
    this.record = record;
    const code = record?.code;
    const row = code ? SkillBaseLO.get(code) : undefined;
    if (code && !row) this.logError(`code=${code}技能在配置中不存在，策划自行检查`);
    if (!record || !row) {
      this.reset();
      return;
    }
    const isLocked = record.unlock === false;
    const isActive = row.action === SkillActionType.Action;
    const frame = isActive ? 'jspy_img_jinengk1' : 'jspy_img_jinengk2';
    const { skillFrame, skillPicture, skillName } = this.ui;
    skillFrame.source = skillPath(isLocked ? 'jspy_img_jinengkhui' : frame);
    skillPicture.source = ResPathUtils.getShuzhiPath(row.iconName);
    UIUtils.setGrey(skillPicture.node, isLocked);
    skillName.string = row.name;
    const showsType = record.showSkillType !== false;
    const { activeSkill, activeSkillLb, passiveSkill, passiveSkillLb } = this.ui;
    drawBadge(
      activeSkill,
      activeSkillLb,
      showsType && isActive,
      isLocked ? LOCKED_BADGE : 'jspy_img_zbdkhong',
    );
    drawBadge(
      passiveSkill,
      passiveSkillLb,
      showsType && !isActive,
      isLocked ? LOCKED_BADGE : 'jspy_img_zbdkh',
    );
  }

  /** Shows an empty place. */
  reset(): void {
    const { ui } = this;
    ui.skillFrame.source = EMPTY_FRAME;
    ui.skillName.string = '';
    ui.skillPicture.source = '';
    drawBadge(ui.activeSkill, ui.activeSkillLb, false);
    drawBadge(ui.passiveSkill, ui.passiveSkillLb, false);
    this.record = undefined;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, this.handleTap);
  }

  private handleTap(): void {
    if (!this.blockTouch && this.record?.code) this.showDetail();
  }

  protected showDetail(): void {
    const { code, unlock, unlockTips, decorateDescFunc } = this.record ?? {};
    const posInfo = NodeUtils.placeOf(this.node);
    const data = { code, unlock, unlockTips, decorateDescFunc, posInfo };
    UIMgr.Ins.open('SkillDetailPanel', UILayerType.Tooltip, data);
  }
}

const skillPath = (name: string) => ResPathUtils.getTexturePath(`skill/${name}`);

function drawBadge(badge: GameSprite, label: Node, on: boolean, picture = ''): void {
  badge.node.active = on;
  label.active = on;
  if (on) badge.source = skillPath(picture);
}
