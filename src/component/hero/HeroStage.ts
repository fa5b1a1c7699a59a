import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import type { StarInfo } from '../ui/item/BaseItemRenderData';
import { HeroStarComponent } from '../ui/star/HeroStarComponent';

export interface HeroStageData {
  /** Path of the model, from the hero's loader. */
  model: string;
  name: string;
  /** Quality, 0 to 8. Only qualities that heroes can have are shown. */
  quality?: number;
  stars?: StarInfo;
  /** A word on a green tag, such as "已上阵". */
  tag?: string;
  /** Fight capacity. */
  power?: number;
}

/** A figure on its platform, with its name, its stars and its strength. */
export class HeroStage extends BaseComponent {
  private readonly ui = this.parts({
    stageModel: HeroDynamicModel,
    stageQuality: HeroColorItem,
    stageName: Label,
    stageStars: HeroStarComponent,
    stageTag: Node,
    stageTagWords: Label,
    stagePower: Node,
    stagePowerNum: Label,
  });
  private shown: HeroStageData | undefined;

  get data(): HeroStageData | undefined {
    return this.shown;
  }
  set data(value: HeroStageData | undefined) {
    this.shown = value;
    if (value) this.draw(value);
  }

  /** The figure, for its voice and its motions. */
  get model(): HeroDynamicModel {
    return this.ui.stageModel;
  }

  private draw({ model, name, quality = 0, stars, tag = '', power }: HeroStageData): void {
    const { ui } = this;
    if (ui.stageModel.model !== model) ui.stageModel.model = model;
    ui.stageQuality.quality = quality;
    ui.stageName.string = name;
    ui.stageStars.data = stars ?? { starLevel: 0 };
    ui.stageTag.active = tag !== '';
    ui.stageTagWords.string = tag;
    ui.stagePower.active = power !== undefined;
    ui.stagePowerNum.string = NumberFormatUtils.formatNumStyle1(power ?? 0);
  }
}
