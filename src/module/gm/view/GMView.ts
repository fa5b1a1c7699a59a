/*
 * Shows the tab bar of the console and opens the page for the chosen tab. Battle and Letters have
 * views of their own; the other tabs share GMCommand, which gets the tab and lists its commands.
 * The chosen tab is kept in a field, so it lasts as long as this view object.
 */
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { GMTab } from '../GMCommandVo';
import { GMModule } from '../GMModule';
import { GMBattle } from './GMBattle';
import { GMCommand } from './GMCommand';
import { GMLetters } from './GMLetters';

const tabs = [
  { index: GMTab.Favourites, text: '收藏', icon: 'icon/star' },
  { index: GMTab.Debug, text: '调试', icon: 'icon/bug' },
  { index: GMTab.Things, text: '新资源', icon: 'icon/gem-stone' },
  { index: GMTab.Battle, text: '战斗', icon: 'icon/crossed-swords' },
  { index: GMTab.Entrances, text: '入口', icon: 'icon/compass' },
  { index: GMTab.Letters, text: '字合图', icon: 'icon/memo' },
];

/** The testers' console. It opens on the tab that was used last. */
export class GMView extends BasePanel<GMTab | undefined> {
  override skinName = 'gm/prefabs/gm_view';
  private readonly ui = this.parts({ tabbar: TabBarComponent, pages: ViewStackComponent });
  private tab = GMTab.Debug;

  override updateView(tab = this.tab): void {
    const { tabbar } = this.ui;
    // Set before setIndex below, so that the first selection already finds the callback that opens
    // its page.
    tabbar.onItemSelectCallback = (index) => this.openPage(index);
    tabbar.setData(tabs.map((each) => ({ ...each })));
    tabbar.setIndex(tab);
  }

  override onClose(): void {
    // Typed texts reach the cache without being saved, so closing the console saves those of
    // commands that were never run.
    GMModule.Ins.saveCacheData();
  }

  private openPage(tab: GMTab): void {
    this.tab = tab;
    const { pages } = this.ui;
    if (tab === GMTab.Battle) pages.open(GMBattle, tab);
    else if (tab === GMTab.Letters) pages.open(GMLetters);
    else pages.open(GMCommand, tab);
  }
}
