import { PROFESSION_CONFIG } from '#core/constant/display';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import type { TabItemData } from '../ui/tabbar/TabBarItemComponent';

/** Gives a bar a tab for each profession, none chosen. A second tap on a tab shows all heroes again. */
export function setUpProfessions(bar: TabBarComponent): void {
  bar.canDisselect = true;
  bar.currentIndex = TabBarComponent.NONE;
  bar.setData(
    PROFESSION_CONFIG.slice(1).map(({ name, tabIcon }, i): TabItemData => {
      return { index: i + 1, text: name, icon: tabIcon };
    }),
  );
}

/** The chosen profession; 0: all. */
export const professionOf = ({ currentIndex }: TabBarComponent): number => Math.max(0, currentIndex);
