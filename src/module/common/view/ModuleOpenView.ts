import type { ModuleOpenLO } from '#config/table/guide';
import { Motions } from '#engine/motion/Motions';
import { type Tween, tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import { Mask } from '#engine/render/Mask';
import { Component } from '#engine/scene/Component';
import { Node } from '#engine/scene/Node';
import { HorizontalAlign, Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n, listed } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { CommonModule } from '../CommonModule';

export interface ModuleOpenData {
  /** The main screen on which features are announced. */
  viewName: string;
}

const ICON_WIDTH = 246;
const ICON_GAP = 38;
const COUNTDOWN = 5;
const SHOW_STEP = 0.2;
const SHOW_TIME = 0.3;
const FLY_TIME = 0.4;
/** Number of pictures that are visible without scrolling. */
const VISIBLE_PICTURES = 2;

/** Layout for a single feature: widths of the ground and of the strip, and the picture's position. */
const SINGLE_LAYOUT = { groundWidth: 595, stripWidth: 530, pictureX: 265 };
/** Layout for several features: width of the ground, and position of names that scroll. */
const MULTI_LAYOUT = { groundWidth: 720, namesX: -175 };

/** Shows newly opened features, whose pictures then fly to their buttons. */
export class ModuleOpenView extends BasePanel<ModuleOpenData> {
  override skinName = ResPathUtils.getPrefabPath('view/common/moduleOpenView');
  /** Closes the view if its own countdown never ends. */
  override stays = 12;
  override isClickMaskerToClose = false;
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  private readonly ui = this.parts({
    gp_main: GameButton,
    lb_title: Label,
    sl_content: ScrollView,
    sl_desc: ScrollView,
    mask_center: Mask,
    gp_center: Node,
    gp_fly: Node,
    img_descBg: Node,
    lb_desc: Label,
    lb_close: Label,
  });
  private viewName = '';
  private features: readonly ModuleOpenLO[] = [];
  private pictures: Node[] = [];
  /** Running animations. Taps are ignored while there are any. */
  private readonly motions = new Motions();
  private left = 0;

  override init(): void {
    this.ui.gp_fly.removeFromParent();
  }

  override initRunData(_data: ModuleOpenData): void {
    this.ui.lb_close.string = '';
    this.showWords(true);
  }

  override updateView(data?: ModuleOpenData): void {
    if (data) this.viewName = data.viewName;
  }

  override addEvents(): void {
    this.onTap(this.ui.gp_main, this.handleTap);
  }

  override removeEvents(): void {
    this.motions.stop();
  }

  override onOpenAnimationCompleted(): void {
    const rows = this.viewName ? CommonModule.Ins.getNextModuleIds(this.viewName) : undefined;
    if (!rows?.length) {
      this.close();
      return;
    }
    this.features = [...rows];
    this.layOut();
    for (const [i, { pic }] of this.features.entries()) this.addPicture(i, pic);
  }

  override onClose(): void {
    super.onClose();
    this.motions.stop();
    for (const picture of this.pictures) picture.destroy();
    this.pictures = [];
    this.features = [];
    this.viewName = '';
  }

  override destroy(): void {
    this.ui.gp_fly.destroy();
    super.destroy();
  }

  private layOut(): void {
    const { features, ui } = this;
    const isOne = features.length === 1;
    const scrolls = features.length > VISIBLE_PICTURES;
    ui.sl_content.horizontal = scrolls;
    ui.sl_desc.horizontal = scrolls;
    ui.img_descBg.width = (isOne ? SINGLE_LAYOUT : MULTI_LAYOUT).groundWidth;
    ui.gp_center.width = isOne
      ? SINGLE_LAYOUT.stripWidth
      : features.length * (ICON_WIDTH + ICON_GAP) - ICON_GAP;
    ui.lb_desc.string = listed(features.map(({ name }) => name));
    ui.lb_desc.horizontalAlign = scrolls ? HorizontalAlign.Left : HorizontalAlign.Center;
    ui.lb_desc.node.setAnchor(scrolls ? 0 : 0.5, 0.5);
    ui.lb_desc.node.x = scrolls ? MULTI_LAYOUT.namesX : 0;
  }

  private addPicture(i: number, path: string): void {
    const picture = copyNode(this.ui.gp_fly);
    const image = picture.children[1]?.getComponent(GameSprite);
    if (image) image.source = path;
    const x =
      this.features.length === 1 ? SINGLE_LAYOUT.pictureX : ICON_WIDTH / 2 + i * (ICON_WIDTH + ICON_GAP);
    picture.setPosition(x, 0);
    picture.setScale(0);
    picture.active = true;
    this.ui.gp_center.addChild(picture);
    this.pictures.push(picture);
    const motion = tween(picture)
      .delay(i * SHOW_STEP)
      .to(SHOW_TIME, { scale: 1 }, { easing: 'OutBack' });
    this.run(motion, () => this.onAllShown());
  }

  /** Marks the features as announced, even if the panel closes before its countdown ends. */
  private onAllShown(): void {
    for (const { id } of this.features) CommonModule.Ins.addHasShowModule(id);
    this.startCountdown();
  }

  /** Starts an animation. Calls `allDone` if no other one is running when it ends. */
  private run(motion: Tween<Node>, allDone: () => void): void {
    this.motions.run(motion, () => this.motions.isRunning || allDone());
  }

  private startCountdown(): void {
    this.left = COUNTDOWN;
    this.showCountdown();
    this.timers.every(1, this.countDown);
  }

  private countDown(): void {
    this.left--;
    if (this.left > 0) this.showCountdown();
    else this.handleTap();
  }

  private showCountdown(): void {
    this.ui.lb_close.string = i18n('点击空白处关闭(${0})s', this.left);
  }

  private handleTap(): void {
    if (this.motions.isRunning || !this.pictures.length) return;
    this.timers.stop(this.countDown);
    this.ui.lb_close.string = '';
    this.showWords(false);
    for (const [i, row] of this.features.entries()) this.fly(this.pictures[i], row);
    // No feature has a button to fly to.
    if (!this.motions.isRunning) this.close();
  }

  private fly(picture: Node, row: ModuleOpenLO): void {
    const place = readJson(row.flyView).indexOf(this.viewName);
    const target = findTarget(readJson(row.flyPos)[place]);
    if (!target) {
      this.logWarning('模块开启未找到飞往的目的地', row.id);
      picture.active = false;
      return;
    }
    const { x, y } = this.ui.gp_center.toLocal(target.toWorld());
    this.run(tween(picture).to(FLY_TIME, { x, y, scale: 0 }, { easing: 'OutCirc' }), () => this.close());
  }

  private showWords(on: boolean): void {
    const { lb_title, img_descBg, lb_desc, mask_center } = this.ui;
    lb_title.node.active = on;
    img_descBg.active = on;
    lb_desc.node.active = on;
    // The mask would cut off the pictures when they fly out of their window.
    mask_center.enabled = on;
  }
}

/** Finds the node that a picture flies to by its text "view#part#mode#child". */
function findTarget(text = ''): Node | undefined {
  const [viewName, partName, mode = '', child = ''] = text.split('#');
  const view = UIMgr.Ins.getView(viewName) as unknown as Record<string, unknown> | undefined;
  if (!view || !partName) return undefined;
  const part = view[partName] ?? (view as unknown as { getNode(name: string): Node }).getNode(partName);
  const node = part instanceof Component ? part.node : part;
  if (!(node instanceof Node)) return undefined;
  if (mode === '' || mode === '1' || mode === '2') return node;
  return mode === '3' ? node.children[Number(child)] : undefined;
}
