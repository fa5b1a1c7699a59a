import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';
import { FishingEventType } from '../FishingEventType';
import { FishingModule } from '../FishingModule';

export interface BookChapter {
  chapterId: number;
  nameStr: string;
}

/** A row in the handbook's list of chapters. A tap dispatches `FishingHandBookChapterSelected` from the store. */
export class FishingHandBookChapterItem extends BaseItemRender<BookChapter> {
  private readonly ui = this.parts({ selected_bg: Node, name_lb: Label, red_dot: Node });

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) {
      this.onTap(button, () =>
        FishingModule.Ins.dispatchEvent(FishingEventType.FishingHandBookChapterSelected, this.data),
      );
    }
    this.hear(FishingModule.Ins, FishingEventType.FishingHistoryUpdate, this.redraw);
    this.hear(FishingModule.Ins, FishingEventType.FishLookOverFishUpdate, this.redraw);
    this.redraw();
  }

  override dataChanged(): void {
    const { selected_bg, name_lb, red_dot } = this.ui;
    selected_bg.active = this.isSelect;
    name_lb.string = i18n(this.data.nameStr);
    name_lb.node.color = this.isSelect ? '#FFCD6C' : '#FFF4C2';
    const outline = name_lb.getComponent(LabelOutline);
    if (outline) outline.color = this.isSelect ? '#944022' : '#291605';
    red_dot.active = FishingModule.Ins.hasNews(this.data.chapterId);
  }
}
