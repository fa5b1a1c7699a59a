/*
 * Draws one row of an announcement each time `data` is assigned. The entry's type decides which of
 * the three blocks is active, and `desc` is read to match: as heading text, picture name or
 * paragraph.
 */
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';

export enum NoticeKind {
  /** Title of the whole panel. */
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
  private readonly ui = this.parts({
    gp_title: Node,
    lb_index: Label,
    lb_title: Label,
    img_title: GameSprite,
    lb_content: Label,
  });
  private entry: AnnouncementEntry | undefined;

  get data(): AnnouncementEntry | undefined {
    return this.entry;
  }
  set data(value: AnnouncementEntry | undefined) {
    this.entry = value;
    // Without an entry, `type` is undefined and equals no kind, so all three blocks are hidden.
    // `NoticeKind.Title` has no block here either.
    const { type, desc = '', point } = value ?? {};
    const { gp_title, lb_index, lb_title, img_title, lb_content } = this.ui;
    gp_title.active = type === NoticeKind.Heading;
    lb_index.string = String(point ?? '');
    lb_title.string = desc;
    img_title.node.active = type === NoticeKind.Picture;
    // A `desc` of 'a' gives 'ext_ui/announcement/a'. Other kinds clear the source, so their text
    // is never used as a path.
    img_title.source = type === NoticeKind.Picture ? FOLDER + desc : '';
    lb_content.node.active = type === NoticeKind.Text;
    lb_content.string = desc;
  }
}
