import { Mask } from '#engine/render/Mask';
import { Node } from '#engine/scene/Node';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { type BTN_ID, MainBtnConfig } from '#module/main/MainBtnConfig';
import { MainToolsButton } from '#module/main/MainToolsButton';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { type ButtonGroup, HANDUP_BTN_GROUP_CONFIG } from '../../HangUpToolsBtnConfig';
import { ButtonBubble } from './ButtonBubble';
import { Drawer } from './Drawer';
import { FoldPanel } from './FoldPanel';
import { HomePart } from './HomePart';

/** Room on the shelf, and in the drawer over it. */
const SHELF = 440;

const names = Object.keys(HANDUP_BTN_GROUP_CONFIG) as ButtonGroup[];

/** The buttons around the battle. What shows keeps its node when the groups are built anew. */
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
  /** What stood first in its group when that was folded. */
  private readonly calling = new Set<BTN_ID>();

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

  /** Where the guide points. */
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
    if (panel?.isFolded) this.findCalling(name);
    let place = 0;
    for (const id of this.inOrder(name)) {
      const row = MainBtnConfig.BTN_CONFIG.get(id);
      if (!row || !MainBtnConfig.isShown(id)) {
        this.drop(id);
        continue;
      }
      const button = this.buttons.get(id) ?? new MainToolsButton();
      this.buttons.set(id, button);
      button.data = row;
      if (panel) panel.place(button, place);
      else if (this.ui[name].children[place] !== button.root) this.ui[name].addChild(button.root, place);
      place++;
    }
    panel?.lay();
    if (name === 'LEFT' || name === 'LEFT_BOTTOM') this.narrow(name);
    if (name === 'LEFT') this.drawer.update();
    if (name === 'LEFT_BOTTOM') this.ui.LEFT_BOTTOM_BG.active = place > 0;
    if (name === 'RIGHT2') this.clipFestivals();
  }

  /** Between the drawer's button and the pot there is room for four; more of them stand closer. */
  private narrow(name: ButtonGroup): void {
    const buttons = this.shownIn(name);
    for (const button of buttons) button.widest = SHELF / buttons.length;
  }

  /** A mask costs something in each picture, and few festivals need none. */
  private clipFestivals(): void {
    const { sl_festivals: mask } = this.ui;
    const height = this.shownIn('RIGHT2').reduce((sum, { rootHeight }) => sum + rootHeight, 0);
    mask.enabled = height > mask.node.height;
  }

  private drop(id: BTN_ID): void {
    this.buttons.get(id)?.destroy();
    this.buttons.delete(id);
  }

  private shownIn(name: ButtonGroup): MainToolsButton[] {
    return this.inOrder(name).flatMap((id) => this.buttons.get(id) ?? []);
  }

  /** Of a folded group only the first button shows: one that has a dot. Once it is open, nothing moves under the finger. */
  private findCalling(name: ButtonGroup): void {
    for (const id of HANDUP_BTN_GROUP_CONFIG[name]) {
      const { noticeType } = MainBtnConfig.BTN_CONFIG.get(id) ?? {};
      if (noticeType && NoticeMgr.Ins.isNoticeShow(noticeType)) this.calling.add(id);
      else this.calling.delete(id);
    }
  }

  private inOrder(name: ButtonGroup): readonly BTN_ID[] {
    const ids = HANDUP_BTN_GROUP_CONFIG[name];
    if (!this.panels[name]) return ids;
    return [...ids.filter((id) => this.calling.has(id)), ...ids.filter((id) => !this.calling.has(id))];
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
