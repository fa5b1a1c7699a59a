import { type AnnouncementEntry, NoticeKind } from '#component/announcement/AnnouncementPanelItem';
import { rememberAnnouncement } from '#component/announcement/seenAnnouncements';
import { NNoticeLO } from '#config/table/messages';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';

/** News about the game, from the tables. */
export class AnnouncementPanel extends BasePanel {
  override skinName = 'resources/prefabs/common/announcementPanel';
  override ignoreWidgetTopAdjust = true;
  private readonly ui = this.parts({ lb_allTitle: Label, list_content: ListView, scrollView: ScrollView });

  override updateView(): void {
    const rows = NNoticeLO.store.getValues();
    const title = rows.findLast(({ type }) => type === NoticeKind.Title);
    if (title) this.ui.lb_allTitle.string = title.desc;
    this.ui.list_content.setData(entriesOf(rows));
    this.ui.scrollView.contentPosition = { x: 0, y: 0 };
    rememberAnnouncement();
  }
}

/** Joins consecutive lines of text into paragraphs, and leaves out the title. */
export function entriesOf(rows: Iterable<Readonly<AnnouncementEntry>>): AnnouncementEntry[] {
  const entries: AnnouncementEntry[] = [];
  for (const { type, desc, point } of rows) {
    const last = entries.at(-1);
    if (type === NoticeKind.Title) continue;
    if (type === NoticeKind.Text && last?.type === type) last.desc += `\n${desc}`;
    else entries.push({ type, desc, point });
  }
  return entries;
}
