import { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { RankConfig } from '../RankConfig';
import { ViewTypeToTabbar, viewTypeToView } from '../RankEnumType';
import type { RankTab } from '../RankTab';

export interface RankPanelData {
  /** Name of a ranking in `RankConfig`. */
  configName?: string;
  /** The opener's own tabs, in place of `configName`. */
  viewConfig?: readonly RankTab[];
  selectIndex?: number;
}

/** Horizontal offset of the panel if it has tabs beside it. */
const TABS_OFFSET = 32;

/** Window for all rankings of the game and their rewards, with a tab for each page. */
export class CommonRankAndRewardPanel extends BasePanel<RankPanelData> {
  override skinName = 'rank/prefabs/view/commonRankAndRewardPanel';
  private readonly ui = this.parts({ tabbar: TabBarComponent, gp_content: ViewStackComponent, body: Node });
  private tabs: readonly RankTab[] = [];
  private shown = -1;

  override initRunData(): void {
    this.tabs = [];
    this.shown = -1;
  }

  /** Without data, the panel shows its present page again. */
  override updateView(data?: RankPanelData): void {
    const { tabbar, body } = this.ui;
    if (this.tabs.length || !data) {
      this.showPage(this.shown);
      return;
    }
    this.tabs = data.viewConfig ?? RankConfig[data.configName ?? ''] ?? [];
    const hasTabs = this.tabs.length > 1;
    tabbar.node.active = hasTabs;
    body.x = hasTabs ? TABS_OFFSET : 0;
    if (!hasTabs) {
      this.showPage(0);
      return;
    }
    tabbar.onItemSelectCallback = (index) => {
      if (index !== this.shown || this.ui.gp_content.isEmpty) this.showPage(index);
    };
    tabbar.setData(
      this.tabs.map(({ tabbarData, viewType, tabTxt }, index) => {
        const item = tabbarData ?? ViewTypeToTabbar[viewType];
        return { ...item, text: tabbarData ? item.text : (tabTxt ?? item.text), index };
      }),
    );
    tabbar.setIndex(data.selectIndex ?? 0);
  }

  private showPage(index: number): void {
    const tab = this.tabs[index];
    if (!tab) return;
    this.shown = index;
    const customPage = typeof tab.viewClass === 'function' ? tab.viewClass() : tab.viewClass;
    const page = customPage ?? viewTypeToView[tab.viewType];
    if (page) this.ui.gp_content.open(page, tab);
    else this.logError('未找到界面');
  }
}
