import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import type { RichText } from '#engine/text/RichText';
import { BaseComponent } from '#extension/components/BaseComponent';

/** A numbered section of rules. */
export interface RuleSection {
  /** Perhaps empty. */
  lb_title: string;
  content: string;
  /** From 1. */
  index: number;
}

/** A section of a rules pop-up: its number, its title and its lines. */
export class CommonRulerHelperComp extends BaseComponent {
  static settings: readonly string[] = ['gp_title', 'lb_index', 'lb_subtitle', 'rt_item'];

  gp_title: Node | undefined;
  lb_index: Label | undefined;
  lb_subtitle: Label | undefined;
  rt_item: RichText | undefined;
  private section: RuleSection | undefined;

  get data(): RuleSection | undefined {
    return this.section;
  }
  set data(value: RuleSection | undefined) {
    this.section = value;
    if (!value) return;
    if (this.gp_title) this.gp_title.active = value.lb_title !== '';
    if (this.lb_index) this.lb_index.string = String(value.index);
    if (this.lb_subtitle) this.lb_subtitle.string = value.lb_title;
    if (this.rt_item) this.rt_item.string = value.content;
  }
}
