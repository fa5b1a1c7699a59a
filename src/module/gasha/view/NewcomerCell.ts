import { COLOR_2_FONT_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';

/** A hero that has just joined: it jumps for joy in the light of its quality. */
export class NewcomerCell extends BaseItemRender<BaseEntityDataLoader> {
  private readonly ui = this.parts({
    newcomerModel: HeroDynamicModel,
    newcomerName: Label,
    newcomerGlow: Node,
  });

  override dataChanged(): void {
    const { newcomerModel, newcomerName, newcomerGlow } = this.ui;
    const { model = '', color, name } = this.data as BaseEntityDataLoader & { model?: string };
    newcomerName.string = name;
    newcomerGlow.color = COLOR_2_FONT_COLOR[color];
    newcomerModel.model = model;
    const { spine } = newcomerModel;
    spine.play('shengli');
    spine.setCompleteListener(() => {
      spine.setCompleteListener(undefined);
      spine.play(ROLE_ACTION.DJ, true);
    });
  }
}
