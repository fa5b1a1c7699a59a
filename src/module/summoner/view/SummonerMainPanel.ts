import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { Widget } from '#engine/layout/Widget';
import { Label } from '#engine/text/Label';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { findViewRef } from '#framework/view/viewRef';
import { hearHeld } from '#module/bag/hearHeld';
import { setTabDots } from '#module/hero/items/tabDots';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { showsBattleSkills } from '../battleSkills';
import { SummonerModule, SummonerModuleEventType } from '../SummonerModule';

export enum SummonerSubViewType {
  UpLevel = 0,
  Destiny = 1,
}

/** Heights of the whole panel, and of the tab bar and the battle skills, either of which can be hidden. */
const [PANEL_HEIGHT, TAB_BAR_HEIGHT, SKILLS_HEIGHT] = [1120, 96, 206];
const PAGE_TOP = 72;
const TAB_PICTURE = 'tab/common_yq_0';
const pages = [
  { text: '培养', title: '培 养', view: 'SummonerUpLevelSubView' },
  { text: '训练手册', title: '训练手册', view: 'SummonerDestinySubView' },
];

/** Training of the summoner, the player's own fighter. */
export class SummonerMainPanel extends BasePanel<{ viewType?: SummonerSubViewType } | undefined> {
  override skinName = 'summoner/prefabs/summonerMainPanel';
  private readonly ui = this.parts({
    title: Label,
    tabbar: TabBarComponent,
    subViewContent: ViewStackComponent,
  });
  private page: SummonerSubViewType | undefined;

  override initRunData(data?: { viewType?: SummonerSubViewType }): void {
    const { tabbar } = this.ui;
    const background = ResPathUtils.getCommonTexturePath(TAB_PICTURE);
    const shown = [SummonerSubViewType.UpLevel];
    const isOpen = UnlockMgr.Ins.checkPass(Feature.SummonerDestiny).allow;
    if (isOpen && findViewRef(pages[SummonerSubViewType.Destiny].view))
      shown.push(SummonerSubViewType.Destiny);
    tabbar.onItemSelectCallback = (index) => this.openPage(index);
    tabbar.setData(shown.map((index): TabItemData => ({ index, text: pages[index].text, background })));
    const wanted = data?.viewType ?? SummonerSubViewType.UpLevel;
    tabbar.setIndex(shown.includes(wanted) ? wanted : SummonerSubViewType.UpLevel);
    this.fit(shown.length > 1);
    this.drawDots();
  }

  override addEvents(): void {
    hearHeld(this, this.drawDots);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.drawDots);
  }

  override onClose(): void {
    this.page = undefined;
  }

  private openPage(page: SummonerSubViewType): void {
    if (page === this.page && !this.ui.subViewContent.isEmpty) return;
    this.page = page;
    const { title, view } = pages[page];
    this.ui.title.string = i18n(title);
    const ref = findViewRef(view);
    if (ref) this.ui.subViewContent.open(ref);
  }

  /** Adapts the panel's height: a single tab and locked battle skills are hidden. */
  private fit(hasTabs: boolean): void {
    const { tabbar, subViewContent } = this.ui;
    const widget = subViewContent.getComponent(Widget);
    tabbar.node.active = hasTabs;
    if (widget) widget.top = PAGE_TOP + (hasTabs ? TAB_BAR_HEIGHT : 0);
    this.root.height =
      PANEL_HEIGHT - (hasTabs ? 0 : TAB_BAR_HEIGHT) - (showsBattleSkills() ? 0 : SKILLS_HEIGHT);
  }

  private drawDots(): void {
    const { Ins } = SummonerModule;
    setTabDots(this.ui.tabbar, [Ins.checkCanUpLevelOrUpSection(), Ins.checkDestinyActive()]);
  }
}
