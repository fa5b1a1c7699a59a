import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import type { TabBarComponent } from '#framework/view/list/TabBarComponent';

/** Switches the red dots of a bar's tabs, in their order. */
export function setTabDots(bar: TabBarComponent, isLit: readonly boolean[]): void {
  const tabs = bar.node.children.filter((tab) => tab.active);
  for (const [i, tab] of tabs.entries()) {
    const place = tab.find('noticeNode') ?? tab;
    NoticeMgr.Ins.setNoticeImg(place, isLit[i]);
  }
}
