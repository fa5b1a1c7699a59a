import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { GameSprite } from '#extension/game/GameSprite';

export enum NoticeKind {
  /** Of the whole panel. */
  Title = 1,
  Heading = 2,
  Picture = 3,
  Text = 4,
}

export interface AnnouncementEntry {
  type: number;
  desc: string;
  point: number;
}

const FOLDER = 'ext_ui/announcement/';

/** A part of the announcement: a numbered heading, a picture or a paragraph. */
export class AnnouncementPanelItem extends BaseComponent {
  static settings: readonly string[] = ['gp_title', 'lb_index', 'lb_title', 'img_title', 'lb_content'];

  gp_title: Node | undefined;
  lb_index: Label | undefined;
  lb_title: Label | undefined;
  img_title: GameSprite | undefined;
  lb_content: Label | undefined;
  private entry: AnnouncementEntry | undefined;

  get data(): AnnouncementEntry | undefined {
    return this.entry;
  }
  set data(value: AnnouncementEntry | undefined) {
    this.entry = value;
    const { type, desc = '', point } = value ?? {};
    if (this.gp_title) this.gp_title.active = type === NoticeKind.Heading;
    if (this.lb_index) this.lb_index.string = String(point ?? '');
    if (this.lb_title) this.lb_title.string = desc;
    if (this.img_title) {
      this.img_title.node.active = type === NoticeKind.Picture;
      this.img_title.source = type === NoticeKind.Picture ? FOLDER + desc : '';
    }
    if (this.lb_content) {
      this.lb_content.node.active = type === NoticeKind.Text;
      this.lb_content.string = desc;
    }
  }
}
