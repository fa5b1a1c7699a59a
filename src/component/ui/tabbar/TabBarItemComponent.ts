import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr, type NoticePlace } from '#framework/service/notice/NoticeMgr';
import type { TabEntry } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';

/** What a tab shows. */
export interface TabItemData extends TabEntry {
  textSize?: number;
  /** "#rrggbb", in both states. */
  fontFixedColor?: string;
  icon?: string;
  iconSelect?: string;
  background?: string;
  backgroundSelected?: string;
  /** Shown in front while selected. */
  foreground?: string;
  /** Plays while selected. */
  spineInfo?: { path: string; action: string; isLoop?: boolean };
  /** Lets the icon bob while selected. */
  needFlowEffect?: boolean;
  /** Kind of red dot, 0 for none, and where it sits. */
  notice?: number;
  noticeParams?: NoticePlace;
  notAllowTap?: boolean;
  notAllowTapTip?: string;
}

const BOB_HEIGHT = 15;
const BOB_TIME = 0.5;
const CHINESE = /^[\u2e80-\uffef]+$/;

/** One tab of a tab bar. */
export class TabBarItemComponent extends BaseComponent {
  static settings: readonly string[] = [
    'textColorSelected',
    'textColorNormal',
    'textOutlineColorSelected',
    'textOutlineColorNormal',
    'touchEnableWhenSelected',
    'upright',
  ];
  static requires = () => GameButton;

  /** The notice node carries the red dot. */
  readonly ui = this.parts({
    background: GameSprite,
    foreground: GameSprite,
    text: Label,
    noticeNode: Node,
  });
  private readonly more = this.optionalParts({ icon: GameSprite, spine: GameSpine });
  textColorSelected = '0xffffff';
  textColorNormal = '0xffffff';
  /** Empty leaves the outline as it is. */
  textOutlineColorSelected = '';
  textOutlineColorNormal = '';
  touchEnableWhenSelected = true;
  /** Whether the text is vertical: Chinese runs downwards, other languages are rotated. */
  upright = false;
  /** Set by the tab bar. */
  onClickCallbackFromTabBar: ((index: number) => void) | undefined;
  private entry: TabItemData | undefined;
  private iconY = 0;
  private bob: Tween<Node> | undefined;

  get data(): TabItemData | undefined {
    return this.entry;
  }
  set data(value: TabItemData | undefined) {
    this.setData(value);
  }

  setData(entry: TabItemData | undefined): void {
    const before = this.entry?.notice;
    if (before && before !== entry?.notice) this.dropNotice();
    this.entry = entry;
    this.addNotice();
    if (entry) this.redraw(entry);
  }

  onItemClick(): void {
    const { entry } = this;
    if (!entry) return;
    if (entry.notAllowTap) {
      if (entry.notAllowTapTip) PopMgr.Ins.show(entry.notAllowTapTip);
    } else if (!entry.isSelected || this.touchEnableWhenSelected) {
      this.onClickCallbackFromTabBar?.(entry.index);
    }
  }

  override onLoad(): void {
    super.onLoad();
    this.iconY = this.more.icon?.node.y ?? 0;
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.getComponent(GameButton) as GameButton, this.onItemClick);
    this.iconY = this.more.icon?.node.y ?? 0;
    this.addNotice();
    if (this.entry) this.bobIcon(this.entry);
  }

  override onDisable(): void {
    super.onDisable();
    this.dropNotice();
    this.restIcon();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.entry = undefined;
  }

  private addNotice(): void {
    const { entry } = this;
    if (!entry?.notice || !this.enabledInHierarchy) return;
    NoticeMgr.Ins.addNoticeListener(entry.notice, this.ui.noticeNode, entry.noticeParams);
  }

  private dropNotice(): void {
    const { entry } = this;
    if (entry?.notice) NoticeMgr.Ins.removeNoticeListener(entry.notice, this.ui.noticeNode);
  }

  private redraw(entry: TabItemData): void {
    const { foreground } = this.ui;
    const { icon, spine } = this.more;
    const { isSelected = false, spineInfo } = entry;
    if (icon) {
      const path = (isSelected && entry.iconSelect) || entry.icon || '';
      icon.source = path;
      icon.node.active = path !== '';
    }
    this.drawText(entry);
    this.drawBackground(entry);
    if (entry.foreground) foreground.source = entry.foreground;
    foreground.node.active = isSelected;
    if (spine) {
      const isShown = isSelected && spineInfo !== undefined;
      spine.node.active = isShown;
      if (isShown) {
        spine.source = spineInfo.path;
        spine.play(spineInfo.action, spineInfo.isLoop);
      }
    }
    this.bobIcon(entry);
  }

  private drawText({ text, textSize, fontFixedColor, isSelected }: TabItemData): void {
    const label = this.ui.text;
    label.node.active = Boolean(text);
    if (!text) return;
    label.string = this.upright ? turnUpright(label.node, i18n(text).trim()) : i18n(text);
    if (textSize) label.fontSize = textSize;
    const color = fontFixedColor || (isSelected ? this.textColorSelected : this.textColorNormal);
    if (color) label.node.color = color;
    const edge = isSelected ? this.textOutlineColorSelected : this.textOutlineColorNormal;
    const outline = label.getComponent(LabelOutline);
    if (outline && edge) outline.color = edge;
  }

  /** Without a background in the entry the prefab's stays; an empty one removes it. */
  private drawBackground({ isSelected, background, backgroundSelected }: TabItemData): void {
    const sprite = this.ui.background;
    if (!isSelected) {
      if (background !== undefined) sprite.source = background;
    } else if (backgroundSelected || background === '') sprite.source = backgroundSelected ?? '';
  }

  private bobIcon({ needFlowEffect, isSelected }: TabItemData): void {
    const node = this.more.icon?.node;
    if (!needFlowEffect || !isSelected) {
      this.restIcon();
      return;
    }
    if (!node?.active || this.bob || !this.enabledInHierarchy) return;
    this.bob = tween(node)
      .to(BOB_TIME, { y: this.iconY + BOB_HEIGHT })
      .to(BOB_TIME, { y: this.iconY })
      .repeatForever()
      .start();
  }

  private restIcon(): void {
    if (!this.bob) return;
    this.bob.stop();
    this.bob = undefined;
    if (this.more.icon) this.more.icon.node.y = this.iconY;
  }
}

/** Fits a narrow, high label to its text, and returns the text with the line breaks that it needs. */
function turnUpright(node: Node, words: string): string {
  const [short, long] = [node.width, node.height].sort((a, b) => a - b);
  const isChinese = CHINESE.test(words);
  node.angle = isChinese ? 0 : 90;
  if (isChinese) node.setSize(short, long);
  else node.setSize(long, short);
  return isChinese ? [...words].join('\n') : words;
}
