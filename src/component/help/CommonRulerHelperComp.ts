import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { RichText } from '#engine/text/RichText';
import { BaseComponent } from '#extension/components/BaseComponent';

/** A numbered section of rules. */
export interface RuleSection {
  /** May be empty. */
  lb_title: string;
  content: string;
  /** From 1. */
  index: number;
}

/** A section of a rules pop-up: its number, its title and its lines. */
export class CommonRulerHelperComp extends BaseComponent {
  private readonly ui = this.parts({
    gp_title: Node,
    lb_index: Label,
    lb_subtitle: Label,
    rt_item: RichText,
  });
  private section: RuleSection | undefined;

  get data(): RuleSection | undefined {
    return this.section;
  }
  set data(value: RuleSection | undefined) {
    this.section = value;
    if (!value) return;
    const { gp_title, lb_index, lb_subtitle, rt_item } = this.ui;
    gp_title.active = value.lb_title !== '';
    lb_index.string = String(value.index);
    lb_subtitle.string = value.lb_title;
    rt_item.string = value.content;
  }
}
