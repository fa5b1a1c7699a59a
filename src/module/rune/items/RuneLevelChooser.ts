import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';

/** Widths of one tab, and of the background beyond all tabs. */
const [TAB_WIDTH, EDGE_WIDTH] = [70, 20];
const TAB_BACKGROUND = 'rune/ui/fuwen_icon_lbxk2';
const ALL = 'All';
/** Picks a font size: "All" is longer than a level and needs a smaller one. */
const fontSizeFor = (words: string, [all, level]: readonly [number, number]) => (words === ALL ? all : level);

/** Filter for the level of runes in a list. It shows the chosen level; a tap opens the row of all levels. */
export class RuneLevelChooser extends BaseComponent {
  private readonly ui = this.parts({
    btn_filter: GameButton,
    levelArea: Node,
    levelLabel: Label,
    levelBg: Node,
    levelTabs: TabBarComponent<TabItemData>,
  });
  /** Called with the tab's index when another tab is chosen. */
  onChoose: ((index: number) => void) | undefined;
  private chosen = 0;

  get index(): number {
    return this.chosen;
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_filter, this.toggle);
    this.hear(this.ui.levelArea, TouchType.TOUCH_END, this.toggle);
  }

  /** Sets the levels, and closes the row. With `hasAll`, a last tab stands for all levels. */
  begin(levels: readonly number[], index: number, hasAll = false): void {
    const { levelTabs, levelBg } = this.ui;
    const words = [...levels.map(String), ...(hasAll ? [ALL] : [])];
    this.chosen = index;
    levelTabs.currentIndex = index;
    levelTabs.onItemSelectCallback = (next, tab) => this.choose(next, tab?.text ?? '');
    levelTabs.setData(
      words.map((text, place) => ({
        index: place,
        text,
        background: TAB_BACKGROUND,
        textSize: fontSizeFor(text, [26, 33]),
      })),
    );
    levelBg.width = EDGE_WIDTH + TAB_WIDTH * words.length;
    this.write(words[index] ?? String(index + 1));
    this.hide();
  }

  toggle(): void {
    this.open(!this.ui.levelBg.active);
  }

  hide(): void {
    this.open(false);
  }

  private open(isOpen: boolean): void {
    this.ui.levelBg.active = isOpen;
    this.ui.levelArea.active = !isOpen;
  }

  private choose(index: number, words: string): void {
    if (index === this.chosen) return;
    this.chosen = index;
    this.write(words);
    this.onChoose?.(index);
  }

  private write(words: string): void {
    this.ui.levelLabel.string = words;
    this.ui.levelLabel.fontSize = fontSizeFor(words, [20, 26]);
  }
}
