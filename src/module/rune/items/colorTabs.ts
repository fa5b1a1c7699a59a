import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { RuneModule } from '../RuneModule';

const pictures = ['all', 'hong', 'lv', 'lan'].map((name) => `rune/ui/fuwen_btn_${name}`);
const words = ['全部', '红色', '绿色', '蓝色'];

/** Tabs for all runes, and for those of each colour. */
export function colorTabs(): TabItemData[] {
  const types = RuneModule.Ins.getAllRuneType();
  types.insert(0, 0);
  return [...types].map((type) => ({ index: type, icon: pictures[type], text: words[type] }));
}
