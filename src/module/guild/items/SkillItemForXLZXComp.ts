import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { GuildModule } from '../GuildModule';
import { GuildModuleEventType, type TrainedSkill } from '../GuildModuleEventType';

/** Frames in different colours, used in turn. */
const FRAMES = ['cell_5', 'cell_4', 'cell_3', 'cell_2'] as const;

/** A skill of the training centre: its level, or whether it can be learned. */
export class SkillItemForXLZXComp extends BaseItemRender<TrainedSkill> {
  private readonly ui = this.parts({
    frame: GameSprite,
    icon: GameSprite,
    lock: Node,
    level_lb: Label,
    active_lb: Node,
    name_lb: Label,
    ring: Node,
  });

  get select(): boolean {
    return this.isSelect;
  }
  set select(value: boolean) {
    this.isSelect = value;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () =>
      GuildModule.Ins.dispatchEvent(GuildModuleEventType.SelectSkillItemForXLZX, this),
    );
  }

  override dataChanged(): void {
    const { ui } = this;
    const { iconPath, maxLevel, curLevel, canActive, skillCfg } = this.data;
    const isLocked = !curLevel && !canActive;
    ui.frame.source = `kit/${isLocked ? 'cell_0' : FRAMES[skillCfg.type % FRAMES.length]}`;
    ui.icon.source = iconPath;
    UIUtils.setGrey(ui.icon.node, !curLevel);
    ui.lock.active = isLocked;
    ui.active_lb.active = !curLevel && canActive;
    ui.level_lb.string = curLevel ? `${curLevel}/${maxLevel}` : '';
    ui.name_lb.string = i18n(skillCfg.name);
    ui.ring.active = this.isSelect;
  }
}
