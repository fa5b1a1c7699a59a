import { BaseItem } from '#component/ui/item/BaseItem';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { SubView } from '#framework/view/base/SubView';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';

/** Seconds of the whole animation, and of its parts that fade in and out. */
const [TOTAL_TIME, FADE_IN, FADE_OUT] = [3, 0.3, 0.3];

export interface NewField {
  readonly name: string;
  readonly reward: EntityLike;
}

/** Presents a new field and its reward. Meanwhile the window's touches are blocked. */
export class NewFieldShow extends SubView<NewField> {
  private readonly ui = this.parts({ reward_show: BaseItem, newFieldName: Label });
  private showing: Tween<Node> | undefined;

  get isOn(): boolean {
    return this.showing !== undefined;
  }

  override updateView({ name, reward }: NewField): void {
    this.ui.newFieldName.string = name;
    this.ui.reward_show.data = reward;
    this.block(true);
    this.showing = tween(this.root)
      .set({ active: true, scale: 0.3, opacity: 255 })
      .to(FADE_IN, { scale: 1 }, { easing: 'OutBack' })
      .delay(TOTAL_TIME - FADE_IN - FADE_OUT)
      .to(FADE_OUT, { opacity: 0 })
      .call(() => this.end())
      .start();
  }

  end(): void {
    if (!this.showing) return;
    this.showing.stop();
    this.showing = undefined;
    this.root.active = false;
    this.block(false);
  }

  private block(isOn: boolean): void {
    ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.BLOCkVIEW, isOn);
    ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.BLOCkVIEW_LIST, isOn);
  }
}
