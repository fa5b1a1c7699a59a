import { Mask } from '#engine/render/Mask';
import { Node } from '#engine/scene/Node';
import { type BTN_ID, MainBtnConfig } from '#module/main/MainBtnConfig';
import { MainToolsButton } from '#module/main/MainToolsButton';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { type ButtonGroup, HANDUP_BTN_GROUP_CONFIG } from '../../HangUpToolsBtnConfig';
import { ButtonBubble } from './ButtonBubble';
import { Drawer } from './Drawer';
import { FoldPanel } from './FoldPanel';
import { HomePart } from './HomePart';

/** Width for the buttons of the lower bar (`LEFT_BOTTOM`), and for those of the drawer above it (`LEFT`). */
const BAR_WIDTH = 440;

const names = Object.keys(HANDUP_BTN_GROUP_CONFIG) as ButtonGroup[];

/** Groups of buttons around the battlefield. Visible buttons keep their nodes when the groups are updated. */
export class ButtonGroups extends HomePart {
  private readonly ui = this.parts({
    TOP: Node,
    RIGHT: Node,
    RIGHT2: Node,
    LEFT_FIX: Node,
    LEFT_TOP: Node,
    LEFT: Node,
    LEFT_BOTTOM: Node,
    CENTER_BOTTOM: Node,
    RIGHT_BOTTOM: Node,
    LEFT_BOTTOM_BG: Node,
    sl_festivals: Mask,
  });
  private readonly buttons = new Map<BTN_ID, MainToolsButton>();
  private readonly drawer = new Drawer();
  private panels!: Partial<Record<ButtonGroup, FoldPanel>>;
  private readonly bubble = new ButtonBubble();

  override init(node: Node): void {
    super.init(node);
    const { RIGHT, LEFT_TOP } = this.ui;
    this.panels = {
      RIGHT: new FoldPanel(node, 'right', RIGHT, () => this.shownIn('RIGHT')),
      LEFT_TOP: new FoldPanel(node, 'left', LEFT_TOP, () => this.shownIn('LEFT_TOP')),
    };
    this.drawer.init(node);
  }

  override addEvents(): void {
    this.hear(HangUpModule.Ins, HangUpModuleEventType.UpdateBtns, this.updateButtons);
    for (const part of [this.drawer, this.panels.RIGHT, this.panels.LEFT_TOP]) part?.open();
  }

  override removeEvents(): void {
    for (const part of [this.drawer, this.panels.RIGHT, this.panels.LEFT_TOP]) part?.close();
    this.bubble.hide();
  }

  updateButtons(): void {
    for (const name of names) this.updateGroup(name);
    this.showBubble();
  }

  /** Node of a button, for the guide. */
  getEntryIcon(id: BTN_ID): Node | null {
    return this.buttons.get(id)?.root ?? null;
  }

  clear(): void {
    for (const button of this.buttons.values()) button.destroy();
    this.buttons.clear();
    this.panels.RIGHT?.stop();
    this.panels.LEFT_TOP?.stop();
  }

  private updateGroup(name: ButtonGroup): void {
    const panel = this.panels[name];
    let place = 0;
    for (const id of HANDUP_BTN_GROUP_CONFIG[name]) {
      const row = MainBtnConfig.BTN_CONFIG.get(id);
      if (!row || !MainBtnConfig.isShown(id)) {
        this.remove(id);
        continue;
      }
      const button = this.buttons.get(id) ?? new MainToolsButton(() => this.drawer.putAway());
      this.buttons.set(id, button);
      button.data = row;
      if (panel) panel.place(button, place);
      else if (this.ui[name].children[place] !== button.root) this.ui[name].addChild(button.root, place);
      place++;
    }
    panel?.resize();
    if (name === 'LEFT' || name === 'LEFT_BOTTOM') this.limitWidths(name);
    if (name === 'LEFT') this.drawer.update();
    if (name === 'LEFT_BOTTOM') this.ui.LEFT_BOTTOM_BG.active = place > 0;
    if (name === 'RIGHT2') this.clipFestivals();
  }

  /** Divides the available width among the buttons of a group. */
  private limitWidths(name: ButtonGroup): void {
    const buttons = this.shownIn(name);
    for (const button of buttons) button.maxWidth = BAR_WIDTH / buttons.length;
  }

  /** Enables the mask only if the buttons don't fit, as it costs time in each frame. */
  private clipFestivals(): void {
    const { sl_festivals: mask } = this.ui;
    const height = this.shownIn('RIGHT2').reduce((sum, { rootHeight }) => sum + rootHeight, 0);
    mask.enabled = height > mask.node.height;
  }

  private remove(id: BTN_ID): void {
    this.buttons.get(id)?.destroy();
    this.buttons.delete(id);
  }

  private shownIn(name: ButtonGroup): MainToolsButton[] {
    return HANDUP_BTN_GROUP_CONFIG[name].flatMap((id) => this.buttons.get(id) ?? []);
  }

  private showBubble(): void {
    for (const [, button] of this.buttons) {
      const words = button.get()?.tipFunc?.();
      if (!words) continue;
      this.bubble.show(words, button.root);
      return;
    }
    this.bubble.hide();
  }
}
