import { PROFESSION_CONFIG } from '#core/constant/display';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import type { TabItemData } from '../ui/tabbar/TabBarItemComponent';

/** A tab for each profession, none of them chosen; another tap on the chosen one shows all again. */
export function setUpProfessions(bar: TabBarComponent): void {
  bar.canDisselect = true;
  bar.currentIndex = TabBarComponent.NONE;
  bar.setData(
    PROFESSION_CONFIG.slice(1).map(({ name, tabIcon }, i): TabItemData => {
      return { index: i + 1, text: name, icon: tabIcon };
    }),
  );
}

/** The chosen one; 0: all. */
export const professionOf = ({ currentIndex }: TabBarComponent): number => Math.max(0, currentIndex);
