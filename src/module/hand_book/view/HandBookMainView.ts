import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { TabBarItemComponent } from '#component/ui/tabbar/TabBarItemComponent';
import { Widget } from '#engine/layout/Widget';
import type { Point } from '#engine/math/geometry';
import { Node } from '#engine/scene/Node';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UIUtils } from '#framework/view/UIUtils';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { NoticeType } from '#module/notice/NoticeType';
import { readJson } from '#runtime/readJson';
import { type HandBookSource, HandBookItemState as State } from '../HandBookKind';
import { type HandBook, handBookKind, shownBooks, sourcesOf } from '../handBooks';
import { HandBookUpPartComponent } from '../items/HandBookUpPartComponent';
import { StarFlight } from '../items/StarFlight';

const { NONE } = TabBarComponent;
/** Distance from the top to the grid, with and without filters. */
const [TOP_WITH_FILTERS, TOP_WITHOUT_FILTERS] = [342, 238];
/** Distance from the bottom to the panel if there is only one part, and so no tabs below the panel. */
const BOTTOM_WITHOUT_TABS = 32;

/** Everything that can be collected, and the star points that it is worth. */
export class HandBookMainView extends BaseView {
  override skinName = 'handBook/prefabs/view/handBookMainView';
  override isOpaque = true;
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    pagePanel: Node,
    upPart: HandBookUpPartComponent,
    list_filter: TabBarComponent,
    ScrollViewNew: ScrollerListComponent,
    ScrollViewNew_MainBtn: TabBarComponent,
    driftAnimContent: StarFlight,
  });
  private books: readonly HandBook[] = [];
  private book!: HandBook;

  override initRunData(): void {
    const { upPart, resourceBar, ScrollViewNew_MainBtn: types, pagePanel } = this.ui;
    HeroModule.Ins.checkAllHeroRace();
    upPart.updateReward();
    // After the last reward there is no next one.
    const [[type, code] = [1, 1]] = readJson(HeroModule.Ins.nextStarTarget?.reward);
    resourceBar.setData({ data: [[type, code, false]] });
    this.books = shownBooks();
    this.book = this.books[0];
    types.currentIndex = this.book.type;
    types.setData(
      this.books.map(({ type, name, icon, noticeType }): TabItemData => {
        return { index: type, text: name, icon, notice: noticeType };
      }),
    );
    for (const [i, { feature }] of this.books.entries()) {
      const tab = types.node.children[i];
      UIUtils.setGrey(tab, feature !== undefined && !UnlockMgr.Ins.checkPass(feature).allow);
    }
    const isAlone = this.books.length < 2;
    types.node.active = !isAlone;
    const place = pagePanel.getComponent(Widget);
    if (place && isAlone) place.bottom = BOTTOM_WITHOUT_TABS;
  }

  override updateView(): void {
    const { list_filter, ScrollViewNew } = this.ui;
    const { isSplit = false } = this.book;
    const filters = this.filters();
    list_filter.node.active = filters.length > 1;
    list_filter.canDisselect = !isSplit;
    list_filter.currentIndex = isSplit ? 0 : NONE;
    list_filter.setData(filters.map(({ name, icon }, index): TabItemData => ({ index, text: name, icon })));
    const place = ScrollViewNew.node.getComponent(Widget);
    if (place) place.top = list_filter.node.active ? TOP_WITH_FILTERS : TOP_WITHOUT_FILTERS;
    this.showList();
    this.updateFilterRedpoint();
  }

  override addEvents(): void {
    const { list_filter, ScrollViewNew_MainBtn: types } = this.ui;
    types.onItemSelectCallback = (type) => this.switchTo(type);
    list_filter.onItemSelectCallback = () => this.showList();
    this.hear(HeroModule.Ins, EHeroEventType.HeroStarHandBookReward, this.updateFilterRedpoint);
    this.hear(HeroModule.Ins, EHeroEventType.PlayHandBookRewardAnim, this.playRewardAnim);
  }

  override onClose(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.handBookEntryRedpoint);
  }

  private switchTo(type: number): void {
    const { ScrollViewNew_MainBtn: types } = this.ui;
    const nextBook = this.books.find((book) => book.type === type);
    if (!nextBook || nextBook === this.book) return;
    if (nextBook.feature && !UnlockMgr.Ins.checkPass(nextBook.feature, true).allow) {
      types.currentIndex = this.book.type;
      return;
    }
    this.book = nextBook;
    this.updateView();
  }

  /** Filters that match at least one entry. */
  private filters() {
    const sources = sourcesOf(this.book.type);
    return this.book.filters.filter(({ keeps }) => sources.some(keeps));
  }

  private showList(): void {
    const { book, ui } = this;
    const chosen = this.filters()[ui.list_filter.currentIndex];
    const entries = sourcesOf(book.type).map((source) => {
      const state = handBookKind(source.type)?.standingOf(source).state ?? State.unActive;
      return { source, state };
    });
    const matching = chosen ? entries.filter(({ source }) => chosen.keeps(source)) : entries;
    // Skins of heroes and of the summoner are counted separately.
    const counted = book.isSplit ? matching : entries;
    ui.upPart.data = {
      haveWillNum: counted.filter(({ state }) => state !== State.unActive).length,
      allWillNum: counted.length,
      text: book.isSplit && chosen ? chosen.name : book.name,
    };
    const rows = matching
      .sort((a, b) => a.state - b.state || b.source.color - a.source.color)
      .map(({ source }): HandBookSource => source);
    ui.ScrollViewNew.setData(rows);
  }

  /** Puts a red dot on each filter that has something to claim. */
  private updateFilterRedpoint(): void {
    const { list_filter } = this.ui;
    const open = sourcesOf(this.book.type).filter((source) => {
      const state = handBookKind(source.type)?.standingOf(source).state;
      return state === State.canActive || state === State.hasRedPointAndActiced;
    });
    this.filters().forEach(({ keeps }, i) => {
      const node = list_filter.node.children[i]?.getComponent(TabBarItemComponent)?.ui.noticeNode;
      if (!node) return;
      NoticeMgr.Ins.setNoticeImg(node, open.some(keeps));
    });
  }

  private playRewardAnim(from: Point, num: string): void {
    const { driftAnimContent, upPart } = this.ui;
    driftAnimContent.fly(from, upPart.goal.toWorld(), Number.parseInt(num, 10), () => upPart.pulse());
  }
}
