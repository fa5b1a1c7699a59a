import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR } from '#core/constant/gameCodes';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { EntityType } from '#proxy/proto/CommonProto';
import { MAX_EATEN_AT_ONCE } from '#rules/activities/eating';
import { i18n } from '#runtime/i18n';

const type = EntityType.EEntityTypeItem;

export const foodOf = (code: number): BaseEntityDataLoader | undefined =>
  EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code);

/** Number of pieces eaten with one tap: `MAX_EATEN_AT_ONCE`, or all that are left. */
export const mouthfulOf = (code: number): number => Math.min(MAX_EATEN_AT_ONCE, foodOf(code)?.hasNum ?? 0);

export interface Food {
  readonly code: number;
  onEat(code: number): void;
}

/** A dish, how much of it there is, and the button to eat some. */
export class FoodRow extends BaseItemRender<Food> {
  private readonly ui = this.parts({
    foodCell: BaseItem,
    foodName: Label,
    lb_num: Label,
    ColorBtn: CommonButtonComponent,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.ColorBtn, () => this.data.onEat(this.data.code));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { code } = this.data;
    const mouthful = mouthfulOf(code);
    ui.foodCell.isShowNumLabel = false;
    ui.foodCell.data = { type, code };
    ui.foodName.string = foodOf(code)?.name ?? '';
    ui.lb_num.string = i18n('拥有：${0}', NumberFormatUtils.formatNumStyle1(foodOf(code)?.hasNum ?? 0));
    ui.ColorBtn.string = i18n('吃${0}个', mouthful || 1);
    ui.ColorBtn.color = mouthful ? BTN_COLOR.GREEN : BTN_COLOR.GRAY;
  }
}
