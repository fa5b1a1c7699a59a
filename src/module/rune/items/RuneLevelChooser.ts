import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';

/** Of one tab, and of the ground beyond them all. */
const [TAB, EDGE] = [70, 20];
const GROUND = 'rune/ui/fuwen_icon_lbxk2';
const ALL = 'All';
/** "All" is longer than a number. */
const size = (words: string, [all, level]: readonly [number, number]) => (words === ALL ? all : level);

/** Shows which level of runes a list holds. A tap puts the row of all levels in its place. */
export class RuneLevelChooser extends BaseComponent {
  private readonly ui = this.parts({
    btn_filter: GameButton,
    levelArea: Node,
    levelLabel: Label,
    levelBg: Node,
    levelTabs: TabBarComponent<TabItemData>,
  });
  /** Called when another tab is chosen, with its place. */
  onChoose: ((index: number) => void) | undefined;
  private chosen = 0;

  get index(): number {
    return this.chosen;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.btn_filter, BtnEventType.OnTouchTap, this.toggle);
    this.hear(this.ui.levelArea, TouchType.TOUCH_END, this.toggle);
  }

  /** Begins anew, closed: with these levels, and perhaps a last tab for all of them. */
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
        background: GROUND,
        textSize: size(text, [26, 33]),
      })),
    );
    levelBg.width = EDGE + TAB * words.length;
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
    this.ui.levelLabel.fontSize = size(words, [20, 26]);
  }
}
