import { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { RankConfig } from '../RankConfig';
import { ViewTypeToTabbar, viewTypeToView } from '../RankEnumType';
import type { RankTab } from '../RankTab';

export interface RankPanelData {
  /** A key of the ranking table … */
  configName?: string;
  /** … or the opener's own tabs. */
  viewConfig?: readonly RankTab[];
  selectIndex?: number;
}

/** Where the panel stands beside its tabs. */
const BESIDE_TABS = 32;

/** Every ranking of the game, with its rewards: a tab for each entry. */
export class CommonRankAndRewardPanel extends BasePanel<RankPanelData> {
  override skinName = 'rank/prefabs/view/commonRankAndRewardPanel';
  private readonly ui = this.parts({ tabbar: TabBarComponent, gp_content: ViewStackComponent, body: Node });
  private tabs: readonly RankTab[] = [];
  private shown = -1;

  override initRunData(): void {
    this.tabs = [];
    this.shown = -1;
  }

  /** Without data it shows the present page again. */
  override updateView(data?: RankPanelData): void {
    const { tabbar, body } = this.ui;
    if (this.tabs.length || !data) {
      this.showPage(this.shown);
      return;
    }
    this.tabs = data.viewConfig ?? RankConfig[data.configName ?? ''] ?? [];
    const hasTabs = this.tabs.length > 1;
    tabbar.node.active = hasTabs;
    body.x = hasTabs ? BESIDE_TABS : 0;
    if (!hasTabs) {
      this.showPage(0);
      return;
    }
    tabbar.onItemSelectCallback = (index) => {
      if (index !== this.shown) this.showPage(index);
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
    const own = typeof tab.viewClass === 'function' ? tab.viewClass() : tab.viewClass;
    const page = own ?? viewTypeToView[tab.viewType];
    if (page) this.ui.gp_content.open(page, tab);
    else this.logError('未找到界面');
  }
}
